using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>
/// Handles the results of comparing the town on this device with the cloud save. On the title screen, only results that need no question are handled. The
/// others wait for <see cref="GameSceneCloudSaveResolver"/>.
/// </summary>
internal abstract class SceneCloudSaveResolver(Model model) : Component
{
    protected CloudStorage CloudStorage => model.Forever.GameServer.TavrinServer.CloudStorage;

    /// <summary>Also handles a result from before this component existed.</summary>
    protected override void OnCreated()
    {
        Listen<Action<ConflictSolution>>(
            OnConflictResolutionComplete,
            on => CloudStorage.ConflictResolutionCompleteEvent += on,
            on => CloudStorage.ConflictResolutionCompleteEvent -= on);
        OnConflictResolutionComplete(CloudStorage.LastResolutionResult);
    }

    protected virtual void OnConflictAskPlayer()
    {
    }

    protected virtual void OnConflictResultInvalidGameVersion()
    {
    }

    private void OnConflictResolutionComplete(ConflictSolution solution)
    {
        Log.Info($"[SceneCloudSaveResolver] OnConflictResolutionComplete: {solution}");
        switch (solution)
        {
            case ConflictSolution.AskPlayer or ConflictSolution.Unknown:
                OnConflictAskPlayer();
                break;
            case ConflictSolution.PickLocal:
                CloudStorage.ConflictResolved();
                break;
            case ConflictSolution.InvalidGameVersion:
                OnConflictResultInvalidGameVersion();
                break;
            case not (ConflictSolution.None or ConflictSolution.PickCloud):
                Log.Error($"Conflict solution `{solution}` isn't handled");
                break;
        }
    }
}

internal sealed class WelcomeSceneCloudSaveResolver(Model model) : SceneCloudSaveResolver(model);

/// <summary>Asks the player which town to keep, and tells them if the cloud save is from a newer game.</summary>
internal sealed class GameSceneCloudSaveResolver(GameStage stage) : SceneCloudSaveResolver(stage.Model), IGameView
{
    public static int Order => 900;

    public static void Add(GameStage stage) => stage.Screen.Add(new GameSceneCloudSaveResolver(stage));

    protected override void OnConflictAskPlayer()
    {
        var cloud = CloudStorage.LastCloudGameState!;
        stage.Game.PopupManager.CloseOpenPopupsOfType<CloudStorageConflictPopupRequest>();
        stage.Game.PopupManager.RequestInActiveSequence(new CloudStorageConflictPopupRequest
        {
            LocalAction = close => Answer(close, CloudStorage.ConflictResolved),
            RemoteAction = close => Answer(close, OnConflictResultPickCloud),
            UTCSaveTime = CloudStorage.UTCSaveTime,
            RemoteGameState = cloud,
        });

        void Answer(Action close, Action action)
        {
            close();

            // Another player may have signed in since the question, or the server may have lost the session. Then the next comparison asks again.
            if (CloudStorage.LastCloudGameState == cloud)
                action();
        }
    }

    protected override void OnConflictResultInvalidGameVersion() => stage.Game.PopupManager.RequestInActiveSequence(
        new GenericPopupRequest("cloudstorage_conflict_game_version")
            .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key("conflict_gameversion_title"), Localization.Key("conflict_gameversion_body"))
            .SetLeftOkButton());

    private void OnConflictResultPickCloud()
    {
        CloudStorage.PickCloud();
        stage.SceneLoader.LoadScene(new GameSceneRequest(stage.Model));
    }
}
