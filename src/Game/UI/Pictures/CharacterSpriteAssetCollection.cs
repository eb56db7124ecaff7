using Harborside.Game.Tutorial;

namespace Harborside.Game.UI;

/// <summary>The people who speak to the player. An event may bring its own.</summary>
public static class CharacterSpriteAssetCollection
{
    // Every running game has a thread, and events, of its own.
    [ThreadStatic]
    private static Dictionary<CharacterType, Sprite>? _replaced;

    public static Sprite GetAsset(CharacterType type) => _replaced?.GetValueOrDefault(type) ?? Resources.Pictures[type switch
    {
        CharacterType.WheelOfFortune => "tada-thrilled",
        CharacterType.PresentsEvent => "suvi-laugh",
        CharacterType.WeeklyChallengesEvent => "juna-welcome",
        CharacterType.CurrencyTrader => "marlo-sly",
        CharacterType.Forewoman => "hetty-proud",
        _ => "dot-welcome",
    }];

    public static void UpdateAsset(CharacterType type, Sprite sprite) => (_replaced ??= [])[type] = sprite;
}
