namespace Harborside.Game.UI;

/// <summary>Makes the texts that the player reads.</summary>
public static class Localization
{
    /// <summary>The translation of a key; the key itself while there is none.</summary>
    public static ILocalizedString Key(string key) => new RawKeyString(key);

    private sealed record RawKeyString(string Key) : ILocalizedString
    {
        public string Translate() => Key;
    }
}
