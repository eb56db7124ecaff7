using System.Diagnostics.CodeAnalysis;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>The colours in which a type of vehicle appears.</summary>
public sealed record RoadAgentColorSchemeSettings(params IReadOnlyList<ColorScheme> ColorSchemes)
{
    public static readonly RoadAgentColorSchemeSettings Cars = new(
        [.. new uint[] { 0xE9432F, 0x2F86E0, 0xF4F6FA, 0x3FAE49, 0x8D5BD8, 0xF57F20 }.Select(static paint => new ColorScheme { One = Colour.Hex(paint) })]);
}

/// <summary>The animations of one type of walker, while moving and in each resting state, and its colours.</summary>
public sealed class RoadAgentAssetSettings(WalkerProperties walker)
{
    private readonly RoadAgentAnimationDefinition _moving = new(walker.BaseKey);

    private readonly Dictionary<RoadAgentBehaviourSettings.State, RoadAgentAnimationDefinition> _resting = walker.Behaviour.States
        .Where(static state => state.IsResting).ToDictionary(static state => state, state => new RoadAgentAnimationDefinition(walker.BaseKey, state));

    private readonly RoadAgentColorSchemeSettings? _colorSchemes = walker.IsColorable ? RoadAgentColorSchemeSettings.Cars : null;

    public RoadAgentAnimationDefinition GetAnimationDefinition(RoadAgentBehaviourSettings.State? state) =>
        state is { IsResting: true } ? _resting[state] : _moving;

    /// <summary>Returns false if the walker has no such colours.</summary>
    public bool GetColorScheme(int index, [NotNullWhen(true)] out ColorScheme? scheme) =>
        (scheme = _colorSchemes?.ColorSchemes.ElementAtOrDefault(index)) != null;

    public bool GetRandomColorScheme([NotNullWhen(true)] out ColorScheme? scheme) =>
        GetColorScheme(GameRandom.Shared.Next(0, _colorSchemes?.ColorSchemes.Count ?? 1), out scheme);
}
