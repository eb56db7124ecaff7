namespace Harborside.Game.Quests;

public enum QuestState
{
    InProgress = 0,

    /// <summary>Its reward waits to be collected.</summary>
    Achieved = 1,

    /// <summary>Over for good.</summary>
    Completed = 2,
}
