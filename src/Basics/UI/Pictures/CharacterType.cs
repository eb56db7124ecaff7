namespace Harborside.Game.UI;

/// <summary>The characters who speak to the player. The advisor Jane has several moods.</summary>
public enum CharacterType
{
    Jane = 0,
    WheelOfFortune = 1,
    PresentsEvent = 2,
    WeeklyChallengesEvent = 3,
    CurrencyTrader = 4,
    ProudJane = 5,
    WorriedJane = 6,
    ThrilledJane = 7,
}
