using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>
/// Handles the results of comparing the local save with the cloud save. On the title screen, only results that need no question are handled. The
/// others wait for <see cref="GameSceneCloudSaveResolver"/>.
/// </summary>
internal class SceneCloudSaveResolver(Model model) : Component
{
    protected CloudStorage CloudStorage => model.Forever.GameServer.TavrinServer.CloudStorage;

    /// <summary>Also handles a result from before this component existed.</summary>
    protected override void OnCreated()
    {
        Listen<Action<ConflictSolution>>(
            OnConflictResolutionComplete,
            on => CloudStorage.ConflictResolutionCompleteEvent += on,
            on => CloudStorage.ConflictResolutionCompleteEvent -= on);
        if (CloudStorage.LastResolutionResult is not ConflictSolution.None)
            OnConflictResolutionComplete(CloudStorage.LastResolutionResult);
    }

    /// <summary>Keeps the local town. Saving it also pushes it.</summary>
    protected void KeepLocal()
    {
        CloudStorage.ConflictResolved();
        StartRoutine(model.StorageController.SaveInBackground());
    }

    protected virtual void OnConflictAskPlayer()
    {
    }

    protected virtual void OnConflictPickCloud()
    {
    }

    protected virtual void OnConflictResultInvalidGameVersion()
    {
    }

    private void OnConflictResolutionComplete(ConflictSolution solution)
    {
        switch (solution)
        {
            case ConflictSolution.AskPlayer:
                OnConflictAskPlayer();
                break;
            case ConflictSolution.PickCloud:
                OnConflictPickCloud();
                break;
            case ConflictSolution.InvalidGameVersion:
                OnConflictResultInvalidGameVersion();
                break;
            case ConflictSolution.PickLocal:
                KeepLocal();
                break;
        }
    }
}

/// <summary>
/// Restarts the game with the cloud save if that one counts, and asks the player if both saves have changes. While another device plays the town, a
/// popup blocks this game until the player returns.
/// </summary>
internal sealed class GameSceneCloudSaveResolver(GameStage stage) : SceneCloudSaveResolver(stage.Model), IGameView
{
    private const int SecondsBeforeSave = 4;

    private bool _isLeaving;

    public static int Order => 900;

    public GameStage Stage => stage;

    public static void Add(GameStage stage) => stage.Screen.Add(new GameSceneCloudSaveResolver(stage));

    protected override void OnCreated()
    {
        CloudStorage.OnGameShown();
        base.OnCreated();
        Listen(OnPlayedElsewhere, on => CloudStorage.PlayedElsewhereEvent += on, on => CloudStorage.PlayedElsewhereEvent -= on);
        if (CloudStorage.IsPlayedElsewhere)
            OnPlayedElsewhere();
        if (!ServerAddresses.Current.HasOwnBackend)
            StartRoutine(WatchInput());
    }

    protected override void OnConflictPickCloud()
    {
        // After signing out, the next player can sign in on the title screen.
        if (!_isLeaving)
            stage.SceneLoader.LoadScene(CloudStorage.HasOwnerSignedOut ? new WelcomeSceneRequest(stage.Model) : new GameSceneRequest(stage.Model));
        _isLeaving = true;
    }

    protected override void OnConflictAskPlayer()
    {
        var popupManager = stage.Game.PopupManager;
        if (CloudStorage.LastCloudGameState is { } save && !popupManager.IsPopupRequested<CloudStorageConflictPopupRequest>())
            SaveChoice.AskAboutServer(stage, save, KeepLocal);
        else if (CloudStorage.LastCloudGameState == null && !popupManager.IsPopupRequested<GenericPopupRequest>(SaveChoice.IsAboutOpenTown))
            SaveChoice.AskAboutOpenTown(stage, ContinueOpenTown);
    }

    private void ContinueOpenTown()
    {
        if (CloudStorage.TryShareOpenTown())
            KeepLocal();
    }

    protected override void OnConflictResultInvalidGameVersion() => stage.Game.PopupManager.RequestInActiveSequence(SaveChoice.NewerGameNotice());

    // Saves when the player pauses, so that the latest changes are there if the player continues on another device.
    private IEnumerator WatchInput()
    {
        var (events, clock) = (Application.Current.Events, Application.Current.Clock);
        var (lastPosition, lastUse, saveTime) = (events.Pointers[0].Position, events.LastUse, double.PositiveInfinity);
        while (true)
        {
            yield return null;
            CloudStorage.CheckForOtherDevices();
            if (events.Pointers is not [{ IsDown: false, Position: var position }] || position != lastPosition || events.LastUse != lastUse)
            {
                (lastPosition, lastUse, saveTime) = (events.Pointers[0].Position, events.LastUse, clock.RealTime + SecondsBeforeSave);
                CloudStorage.OnInput();
            }

            // If the response with the cloud save got lost, saving requests it again.
            if (clock.RealTime < saveTime || !stage.Model.Forever.GameServer.TavrinServer.IsAuthenticated)
                continue;
            saveTime = double.PositiveInfinity;
            stage.Model.StorageController.SaveSoon();
        }
    }

    private void OnPlayedElsewhere() => stage.Game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("played_elsewhere")
        .SetDismissable(PopupDismissableType.None)
        .SetTexts(Localization.Key("played_elsewhere_title"), Localization.Key("played_elsewhere_body"))
        .SetIcon(Resources.Pictures["icon-laptop"])
        .SetLeftButton(Localization.Key("played_elsewhere_return"), ReturnHere));

    private void ReturnHere()
    {
        _isLeaving = true;
        CloudStorage.ReturnHere();
        stage.SceneLoader.LoadScene(new SessionRestartSceneRequest(stage.Model, isSaved: true));
    }
}
