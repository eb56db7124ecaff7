namespace Harborside.Game.Quests;

/// <summary>Which progress counts for a quest.</summary>
public enum QuestProgressOriginType
{
    /// <summary>All since the start of the game.</summary>
    Zero = 0,

    /// <summary>Only what the player does from now on.</summary>
    Current = 1,
}
