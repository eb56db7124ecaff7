using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>One line of a longer text. The first line of a quest says what to do, the second what people say about it.</summary>
public sealed record TextLine(ILocalizedString Text, int Index) : ILocalizedString
{
    public string Translate() => Text.Translate().Split('\n').ElementAtOrDefault(Index) ?? "";
}
