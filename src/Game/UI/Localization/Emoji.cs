namespace Harborside.Game.UI;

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
