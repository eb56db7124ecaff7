using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

/// <summary>Players who had a town before there were tutorials are past the beginning.</summary>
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
