using System.Collections;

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

        if (!Try(CreateModel))
        {
            AudioManager.Initialize(null);
            yield break;
        }
        UpdateProgress(2, Processes);
        yield return null;

        if (!Try(StartGame))
            yield break;
        yield return WaitForTrustedClock();
        UpdateProgress(Processes, Processes);
    }

    protected virtual void OnGameStarted(Model model)
    {
    }

    private void CreateModel()
    {
        if (Model != null)
            return;
        Model = new Model();
        AudioManager.Initialize(Model.Device.Settings);
    }

    private void StartGame()
    {
        Model!.StartGame();
        OnGameStarted(Model);
    }

    private bool Try(Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            Model?.Release();
            Model = null;
            return false;
        }
    }

    private static IEnumerator WaitForTrustedClock()
    {
        var end = Application.Current.Clock.RealTime + LongestWaitForClock;
        while (AntiCheatDateTime.IsAskingServer && Application.Current.Clock.RealTime < end)
            yield return null;
    }
}
