namespace Harborside.Game.Popups;

/// <summary>Why somebody speaks unasked. Whoever stands further up goes first.</summary>
public enum Occasion
{
    Lesson = 0,
    News = 1,

    /// <summary>To something that has a button on the HUD, too.</summary>
    Invitation = 2,

    Offer = 3,

    /// <summary>Wants something from him, so it comes with his town, before he has anything in hand.</summary>
    Question = 4,
}
