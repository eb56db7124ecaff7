using System.Collections;
using Harborside.Game.Backend;
using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Core;

/// <summary>
/// Creates the model, or a new game in the existing model, behind the splash screen. Before that, it asks for the player's consent,
/// and synchronises with the servers, because the game is created with their overrides of the game data and with the player's cloud save.
/// </summary>
/// <param name="isSaved">Whether the current state of the game has already been saved.</param>
public abstract class LoadModelSceneRequest(Model? model, bool isSaved = false) : SceneRequest, IModelSceneRequest
{
    // Consent, the end of the old game, five servers, and the new game.
    private const int Processes = 8;

    private const double MaxSecondsToWaitForClock = 2;

    private int _completedProcesses;

    public override string LoaderSceneName => SceneNames.Splash;

    /// <summary>Null if the start has failed. The welcome scene then tells the player.</summary>
    public Model? Model { get; private set; } = model;

    protected override IEnumerator LoadDuringSceneSwitch()
    {
        yield return new TessaroConsentManager(QVBGameConstants.TermsOfUseUrl).RequestConsentRoutine(Application.Current.Scenes.Find<Loader>()!.Object);
        CompleteProcess();
        if (!isSaved)
            Model?.StorageController.Save();
        Model?.StopGame();
        CompleteProcess();
        yield return null;

        // Tries one save after the other, from the newest to the oldest, until a game can be created: a save may be damaged, or contain
        // something that this version can't read.
        for (var skippedSaves = Model == null ? 0 : -1; ; skippedSaves++)
        {
            var isLast = false;
            if (Model != null || TryCreateModel(skippedSaves, out isLast))
            {
                yield return Model!.Forever.GameServer.SyncBeforeStart(Model.Forever.ForeverRoutineRunner, CompleteProcess);
                if (TryStart(Model))
                    break;
            }
            if (isLast)
            {
                AudioManager.Initialize(new FallbackAudioPlayerSettings());
                yield break;
            }
            yield return null;
        }
        yield return WaitForTrustedClock();
        if (Model.Game!.GameStats.NumberOfTimesPlayed.Value == 1)
            Model.Forever.ForeverRoutineRunner.BeginRoutine(ReportFirstSync(Model.Forever.GameServer));
    }

    protected virtual void OnGameStarted(Model model)
    {
    }

    private void CompleteProcess() => UpdateProgress(++_completedProcesses, Processes);

    private bool TryCreateModel(int skippedSaves, out bool isLast)
    {
        try
        {
            Model = new Model(skippedSaves);
            AudioManager.Initialize(new SettingsAudioPlayerSettings(Model.Device.Settings));
            isLast = false;
            return true;
        }
        catch (Exception exception)
        {
            ExceptionReporter.ReportExceptionWithoutExit(exception);
            // Without access to the files, older saves don't help either.
            isLast = exception is NoSaveLeftException or NewerVersionException or IOException or UnauthorizedAccessException;
            return false;
        }
    }

    // If the game can't be created, tries again without the servers' overrides of the game data, before an older save is used. A mistake on
    // a server mustn't cost the player a day of progress.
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
                ExceptionReporter.ReportExceptionWithoutExit(exception);
            }
        }
        while (model.Forever.GameServer.PropertyOverrideProviders.TryIgnore());
        model.Release();
        Model = null;
        return false;
    }

    private static IEnumerator ReportFirstSync(GameServer server)
    {
        yield return new WaitUntil(() => !server.IsSyncingBeforeStart);
        Analytics.LogFirstSessionDataSync(server.RemoteConfig.DidConnectWithServer, server.WebService.LastSyncSuccess);
    }

    private static IEnumerator WaitForTrustedClock()
    {
        var end = Application.Current.Clock.RealTime + MaxSecondsToWaitForClock;
        while (AntiCheatDateTime.IsAskingServer && Application.Current.Clock.RealTime < end)
            yield return null;
    }
}
