namespace Harborside.Game.Quests;

public enum QuestState
{
    InProgress = 0,

    /// <summary>The reward can be collected.</summary>
    Achieved = 1,

    /// <summary>The reward has been collected, and no other target follows.</summary>
    Completed = 2,
}
