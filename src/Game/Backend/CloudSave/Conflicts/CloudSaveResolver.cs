using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>
/// Acts on what a comparison of the two towns says. On the title screen only what needs no question is settled; the rest waits for the
/// game.
/// </summary>
internal class CloudSaveResolver : Component
{
    private Model _model = null!;

    protected CloudStorage CloudStorage => _model.Forever.GameServer.TavrinServer.CloudStorage;

    /// <summary>Also acts on what was found before.</summary>
    public void Initialize(Model model)
    {
        _model = model;
        CloudStorage.ConflictResolutionCompleteEvent += OnConflictResolutionComplete;
        if (CloudStorage.LastResolutionResult is not ConflictSolution.None)
            OnConflictResolutionComplete(CloudStorage.LastResolutionResult);
    }

    protected override void OnDestroyed()
    {
        if (_model != null)
            CloudStorage.ConflictResolutionCompleteEvent -= OnConflictResolutionComplete;
    }

    /// <summary>From here on the town of this device counts; saving it pushes it.</summary>
    protected void KeepLocal()
    {
        CloudStorage.ConflictResolved();
        StartRoutine(_model.StorageController.SaveInBackground());
    }

    protected virtual void OnConflictAskPlayer()
    {
    }

    protected virtual void OnConflictResultInvalidGameVersion()
    {
    }

    private void OnConflictResolutionComplete(ConflictSolution solution)
    {
        switch (solution)
        {
            case ConflictSolution.AskPlayer or ConflictSolution.Unknown:
                OnConflictAskPlayer();
                break;
            case ConflictSolution.InvalidGameVersion:
                OnConflictResultInvalidGameVersion();
                break;
            default:
                KeepLocal();
                break;
        }
    }
}

/// <summary>Asks the player which town he wants to keep. The other one goes into the archive of the server first.</summary>
internal sealed class GameSceneCloudSaveResolver : CloudSaveResolver, IGameView
{
    public static int Order => 900;

    public required GameStage Stage { get; init; }

    public static void Add(GameStage stage) => stage.Screen.Add(new GameSceneCloudSaveResolver { Stage = stage }).Initialize(stage.Model);

    protected override void OnConflictAskPlayer()
    {
        if (Stage.Game.PopupManager.IsPopupRequested<CloudStorageConflictPopupRequest>())
            return;
        Stage.Game.PopupManager.RequestInActiveSequence(new CloudStorageConflictPopupRequest
        {
            LocalAction = KeepLocal,
            RemoteAction = LoadCloud,
            UTCSaveTime = CloudStorage.UTCSaveTime,
            RemoteGameState = CloudStorage.LastCloudGameState!,
            IsFromArchive = CloudStorage.IsFromArchive,
        });
    }

    protected override void OnConflictResultInvalidGameVersion() => Stage.Game.PopupManager.RequestInActiveSequence(
        new GenericPopupRequest("cloudstorage_conflict_game_version")
            .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key("conflict_gameversion_title"), Localization.Key("conflict_gameversion_body"))
            .SetLeftOkButton());

    private void KeepLocal(Action close, Action fail) => CloudStorage.ArchiveCloud(
        () =>
        {
            KeepLocal();
            close();
        },
        fail);

    private void LoadCloud(Action close, Action fail)
    {
        Stage.Model.StorageController.Save();
        CloudStorage.ArchiveLocal(
            Stage.Game.XPLevel.Level,
            () =>
            {
                close();
                Stage.SceneLoader.LoadScene(new CloudTownSceneRequest(Stage.Model));
            },
            fail);
    }
}
