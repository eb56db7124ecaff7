namespace Harborside.Game.UI;

/// <summary>A text key with its parameters, as data. The text is created when it is first needed.</summary>
public sealed class SerializedLocalizationKey(string key, params IReadOnlyList<SerializedLocalizationKey.Parameter> parameters)
{
    private ILocalizedString? _localizedString;

    public enum ParameterType
    {
        Literal = 0,
        Key = 1,
        Hours = 2,
    }

    public ILocalizedString Translate() => _localizedString ??= parameters.Count == 0
        ? Localization.Key(key)
        : Localization.Format(Localization.Key(key), [.. parameters.Select(parameter => parameter.Translate())]);

    /// <param name="Text">The text or its key.</param>
    /// <param name="Hours">The number for <see cref="ParameterType.Hours"/>.</param>
    public sealed record Parameter(ParameterType Type, string Text = "", int Hours = 0)
    {
        public ILocalizedString Translate() => Type switch
        {
            ParameterType.Literal => Localization.Literal(Text),
            ParameterType.Key => Localization.Key(Text),
            ParameterType.Hours => Localization.Format(Localization.Key("hour_symbol"), Localization.Integer(Hours)),
            _ => Localization.EmptyLocalizedString,
        };
    }
}
