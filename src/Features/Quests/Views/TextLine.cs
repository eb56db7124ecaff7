using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>One line of a longer text. The text of a quest has two: the first says what to do, the second is a remark.</summary>
public sealed record TextLine(ILocalizedString Text, int Index) : ILocalizedString
{
    public string Translate() => Text.Translate().Split('\n').ElementAtOrDefault(Index) ?? "";
}
