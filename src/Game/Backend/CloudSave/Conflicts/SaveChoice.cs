using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Lets the player choose between the town here and another one of his. What he gives up goes into the drawer first.</summary>
internal static class SaveChoice
{
    /// <summary>Both were played on, on two computers.</summary>
    /// <param name="keepLocal">The town here counts from now on.</param>
    public static void AskAboutServer(GameStage stage, TavrinCloudSaveData town, Action keepLocal) => Ask(
        stage,
        town,
        isFromArchive: false,
        (close, fail) => GetCloudStorage(stage).Archive.Add(
            town,
            () =>
            {
                keepLocal();
                close();
            },
            fail));

    /// <summary>The other town was given up before.</summary>
    public static void AskAboutArchive(GameStage stage, TavrinCloudSaveData town) => Ask(stage, town, isFromArchive: true, (close, _) => close());

    public static GenericPopupRequest NewerGameNotice() => new GenericPopupRequest("cloudstorage_conflict_game_version")
        .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
        .SetDismissable(PopupDismissableType.None)
        .SetTexts(Localization.Key("conflict_gameversion_title"), Localization.Key("conflict_gameversion_body"))
        .SetLeftOkButton();

    private static CloudStorage GetCloudStorage(GameStage stage) => stage.Model.Forever.GameServer.TavrinServer.CloudStorage;

    private static void Ask(
        GameStage stage, TavrinCloudSaveData town, bool isFromArchive, CloudStorageConflictPopupRequest.ConflictResolutionCallback keepLocal) =>
        stage.Game.PopupManager.RequestInActiveSequence(new CloudStorageConflictPopupRequest
        {
            LocalAction = keepLocal,
            RemoteAction = (close, fail) => LoadOther(stage, town, isFromArchive, close, fail),
            UTCSaveTime = GetCloudStorage(stage).UTCSaveTime,
            RemoteGameState = town,
            IsFromArchive = isFromArchive,
        });

    private static void LoadOther(GameStage stage, TavrinCloudSaveData town, bool isFromArchive, Action close, Action fail)
    {
        stage.Model.StorageController.Save();
        GetCloudStorage(stage).Archive.AddLocal(
            () =>
            {
                close();
                GetCloudStorage(stage).PickCloud(town, isFromArchive);
                stage.SceneLoader.LoadScene(new GameSceneRequest(stage.Model));
            },
            fail);
    }
}
