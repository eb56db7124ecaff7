using System.Collections;
using Harborside.Game.Analytics;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>
/// Builds the model, or a new game in the model that there is, behind the splash screen. The servers are asked before: what they change in the
/// game data, and the player's town from another computer, have to be there from the beginning.
/// </summary>
/// <param name="isSaved">What the player left is saved already, and nothing has happened since.</param>
public abstract class LoadModelSceneRequest(Model? model, bool isSaved = false) : SceneRequest, IModelSceneRequest
{
    private const int Processes = 4;
    private const double LongestWaitForClock = 2;

    public override string LoaderSceneName => SceneNames.Splash;

    /// <summary>None when the start failed: the welcome scene tells the player.</summary>
    public Model? Model { get; private set; } = model;

    protected override IEnumerator LoadDuringSceneSwitch()
    {
        if (!isSaved)
            Model?.StorageController.Save();
        Model?.StopGame();
        UpdateProgress(1, Processes);
        yield return null;

        // The newest town that can be played: a save may be damaged, or hold what this version can't read.
        for (var skippedSaves = Model == null ? 0 : -1; ; skippedSaves++)
        {
            var isLast = false;
            if (Model != null || TryCreateModel(skippedSaves, out isLast))
            {
                yield return Model!.Forever.GameServer.SyncBeforeStart(Model.Forever.ForeverRoutineRunner);
                UpdateProgress(2, Processes);
                if (TryStart(Model))
                    break;
            }
            if (isLast)
            {
                AudioManager.Initialize(null);
                yield break;
            }
            yield return null;
        }
        UpdateProgress(3, Processes);
        yield return WaitForTrustedClock();
        if (Model.Game!.GameStats.NumberOfTimesPlayed.Value == 1)
        {
            var server = Model.Forever.GameServer;
            AnalyticsEvents.FirstSessionDataSync(server.RemoteConfig.LastSyncSuccess, server.WebService.LastSyncSuccess);
        }
        UpdateProgress(Processes, Processes);
    }

    protected virtual void OnGameStarted(Model model)
    {
    }

    private bool TryCreateModel(int skippedSaves, out bool isLast)
    {
        try
        {
            Model = new Model(skippedSaves);
            AudioManager.Initialize(Model.Device.Settings);
            isLast = false;
            return true;
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            isLast = exception is NoSaveLeftException or FileLockedException or NewerVersionException;
            return false;
        }
    }

    // Without what servers have changed in the game data, if it must be: their mistakes aren't worth a day of the town.
    private bool TryStart(Model model)
    {
        do
        {
            try
            {
                model.StartGame();
                OnGameStarted(model);
                return true;
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
        while (model.Forever.GameServer.PropertyOverrideProviders.TryRefuse());
        model.Release();
        Model = null;
        return false;
    }

    private static IEnumerator WaitForTrustedClock()
    {
        var end = Application.Current.Clock.RealTime + LongestWaitForClock;
        while (AntiCheatDateTime.IsAskingServer && Application.Current.Clock.RealTime < end)
            yield return null;
    }
}
