namespace Harborside.Game.UI;

/// <summary>The characters who speak to the player.</summary>
public enum CharacterType
{
    Jane = 0,
    WheelOfFortune = 1,
    PresentsEvent = 2,
    WeeklyChallengesEvent = 3,
    CurrencyTrader = 4,
    Forewoman = 5,
}
