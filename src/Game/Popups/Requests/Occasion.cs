namespace Harborside.Game.Popups;

/// <summary>Why somebody speaks unasked. Whoever stands further up goes first.</summary>
public enum Occasion
{
    /// <summary>What became of something that he had begun. It also comes with his town, whatever else waits there for him.</summary>
    Result = 0,

    Lesson = 1,
    News = 2,

    /// <summary>To something that has a button on the HUD, too.</summary>
    Invitation = 3,

    Offer = 4,

    /// <summary>Wants something from him, so it comes with his town, before he has anything in hand.</summary>
    Question = 5,
}
