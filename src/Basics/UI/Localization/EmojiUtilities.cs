namespace Harborside.Game.UI;

public static class EmojiUtilities
{
    private static readonly Dictionary<Emoji, string> EmojiLookup = new()
    {
        [Emoji.Calendar] = "\U0001F4C5",
        [Emoji.Present] = "\U0001F381",
        [Emoji.Clock] = "\U0001F551",
        [Emoji.ChequeredFlag] = "\U0001F3C1",
        [Emoji.MoneyBag] = "\U0001F4B0",
        [Emoji.Construction] = "\U0001F3D7\uFE0F",
    };

    /// <summary>The emoji in notifications of the operating system.</summary>
    public enum Emoji
    {
        Calendar = 0,
        Present = 1,
        Clock = 2,
        ChequeredFlag = 3,
        MoneyBag = 4,
        Construction = 5,
    }

    /// <summary>Returns an emoji as a text. Unknown ones are logged and empty.</summary>
    public static ILocalizedString GetEmojiLocalization(Emoji emoji)
    {
        if (EmojiLookup.TryGetValue(emoji, out var text))
            return Localization.Literal(text);
        Log.Error($"Missing {nameof(Emoji)} mapping: {emoji}");
        return Localization.EmptyLocalizedString;
    }
}
