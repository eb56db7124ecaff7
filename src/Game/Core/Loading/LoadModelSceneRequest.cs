using System.Collections;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>Builds the model, or a new game in the model that there is, behind the splash screen.</summary>
public abstract class LoadModelSceneRequest(Model? model) : SceneRequest, IModelSceneRequest
{
    private const int Processes = 3;
    private const double LongestWaitForClock = 2;

    public override string LoaderSceneName => SceneNames.Splash;

    /// <summary>None when the start failed: the welcome scene tells the player.</summary>
    public Model? Model { get; private set; } = model;

    protected override IEnumerator LoadDuringSceneSwitch()
    {
        Model?.StorageController.Save();
        Model?.StopGame();
        UpdateProgress(1, Processes);
        yield return null;

        if (Model == null || !TryStart(Model))
            yield return StartNewestTown();
        if (Model != null)
            yield return SyncWithServers(Model.Forever);
        if (Model == null)
        {
            AudioManager.Initialize(null);
            yield break;
        }
        UpdateProgress(2, Processes);
        yield return WaitForTrustedClock();
        UpdateProgress(Processes, Processes);
    }

    protected virtual void OnGameStarted(Model model)
    {
    }

    // The newest town that can be played: a save may be damaged, or hold what this version can't read. Each gets a second try without what
    // servers have changed in the game data, because their mistakes aren't worth a day of the town.
    private IEnumerator StartNewestTown()
    {
        for (var attempt = 0; !TryStart(attempt / 2, refusesOverrides: attempt % 2 == 1, out var isLast) && !isLast; attempt++)
            yield return null;
    }

    private bool TryStart(int skippedSaves, bool refusesOverrides, out bool isLast)
    {
        isLast = false;
        try
        {
            var model = new Model(skippedSaves);
            if (!refusesOverrides || model.Forever.GameServer.PropertyOverrideProviders.TryRefuse())
                return TryStart(model);
            model.Release();
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            isLast = exception is NoSaveLeftException or FileLockedException;
        }
        return false;
    }

    private bool TryStart(Model model)
    {
        try
        {
            AudioManager.Initialize(model.Device.Settings);
            model.StartGame();
            OnGameStarted(model);
            Model = model;
            return true;
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            model.Release();
            Model = null;
            return false;
        }
    }

    // What a server changes in the game data has to be there from the beginning.
    private IEnumerator SyncWithServers(Forever forever)
    {
        var overrides = forever.GameServer.PropertyOverrideProviders;
        var known = overrides.GetAllPropertyOverrides();
        yield return forever.GameServer.SyncBeforeStart(forever.ForeverRoutineRunner);
        if (known.SequenceEqual(overrides.GetAllPropertyOverrides()) || TryStart(Model!))
            yield break;
        yield return StartNewestTown();

        // What the servers change now counts from the next start on.
        if (Model is { Forever: var next })
            yield return next.GameServer.SyncBeforeStart(next.ForeverRoutineRunner);
    }

    private static IEnumerator WaitForTrustedClock()
    {
        var end = Application.Current.Clock.RealTime + LongestWaitForClock;
        while (AntiCheatDateTime.IsAskingServer && Application.Current.Clock.RealTime < end)
            yield return null;
    }
}
