using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

/// <summary>Marks the initial tutorials as completed in saves from before there were tutorials.</summary>
internal sealed class TutorialMigrator : IGameMigrator
{
    public int Step => 0;

    public void Migrate(Dictionary<string, object?> storage)
    {
        if (!storage.ContainsKey("IslandsManager"))
            return;
        var root = new StorageDictionary(storage);
        root.GetStorageDict("TutorialIntermediary").Set(TutorialIntermediary.InitialTutorialFinishedKey, true);
        var tutorials = root.GetStorageDict(TutorialManager.StorageKey).GetStorageDict("Tutorials");
        foreach (var type in TutorialSequence.All[0].TutorialTypes)
            tutorials.GetStorageDict(TutorialManager.GetTutorialStorageKey(type)).Set("IsCompleted", true);
    }
}
