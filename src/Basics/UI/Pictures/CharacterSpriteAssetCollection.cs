namespace Harborside.Game.UI;

/// <summary>The pictures and names of the characters who speak to the player. Events can replace them.</summary>
public sealed class CharacterSpriteAssetCollection : AssetCollection<CharacterSpriteAssetCollection, CharacterType, Sprite>
{
    protected override Sprite FindAsset(CharacterType type) => Resources.Pictures[type switch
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
}
