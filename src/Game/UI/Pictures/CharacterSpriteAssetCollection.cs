namespace Harborside.Game.UI;

/// <summary>The pictures and names of the characters who speak to the player. Events can replace them.</summary>
public static class CharacterSpriteAssetCollection
{
    private static Dictionary<CharacterType, Sprite> Replaced => Application.Current.GetSingleton<Dictionary<CharacterType, Sprite>>();

    public static Sprite GetAsset(CharacterType type) => Replaced.GetValueOrDefault(type) ?? Resources.Pictures[type switch
    {
        CharacterType.WheelOfFortune => "tada-thrilled",
        CharacterType.PresentsEvent => "suvi-laugh",
        CharacterType.WeeklyChallengesEvent => "juna-welcome",
        CharacterType.CurrencyTrader => "marlo-sly",
        CharacterType.ProudJane => "dot-proud",
        CharacterType.WorriedJane => "dot-worried",
        CharacterType.ThrilledJane => "dot-thrilled",
        _ => "dot-welcome",
    }];

    public static ILocalizedString GetName(CharacterType type) => Localization.Key(type switch
    {
        CharacterType.WheelOfFortune => "character_tada",
        CharacterType.PresentsEvent => "character_suvi",
        CharacterType.WeeklyChallengesEvent => "character_juna",
        CharacterType.CurrencyTrader => "currenciesTrader",
        _ => "reporter_alice",
    });

    /// <summary>Replaces the picture of a character by that of an event.</summary>
    public static void UpdateAsset(CharacterType type, Sprite sprite) => Replaced[type] = sprite;

    /// <summary>Restores the usual picture after an event.</summary>
    public static void ResetAsset(CharacterType type) => Replaced.Remove(type);
}
