using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Lets the player choose between the local town and another save. The one that isn't chosen is archived.</summary>
internal static class SaveChoice
{
    private const string OpenTownName = "open_town";

    /// <summary>Asks about the cloud save, if the town was changed on two devices.</summary>
    /// <param name="keepLocal">Called if the player keeps the local town, after the cloud save was archived.</param>
    public static void AskAboutServer(GameStage stage, TavrinCloudSaveData save, Action keepLocal) => Ask(
        stage,
        save,
        isFromArchive: false,
        (close, fail) => GetCloudStorage(stage).Archive.Add(
            save,
            () =>
            {
                GetCloudStorage(stage).KeepInsteadOf(save);
                keepLocal();
                close();
            },
            fail));

    /// <summary>Asks about an archived save.</summary>
    public static void AskAboutArchive(GameStage stage, TavrinCloudSaveData save) => Ask(stage, save, isFromArchive: true, (close, _) => close());

    /// <summary>Asks whether to continue the open town, because it may be that of somebody else who uses this computer.</summary>
    public static void AskAboutOpenTown(GameStage stage, Action keep) => stage.Game.PopupManager.RequestInActiveSequence(
        new GenericPopupRequest(OpenTownName)
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key("open_town_title"), Localization.Key("open_town_body"))
            .SetLeftButton(Localization.Key("open_town_continue"), keep)
            .SetRightButton(
                Localization.Key(GetCloudStorage(stage).OtherGuestTown == null ? "open_town_new" : "open_town_other"),
                GetCloudStorage(stage).LeaveOpenTown,
                ButtonStyleType.RectangleLarge_Blue));

    public static bool IsAboutOpenTown(GenericPopupRequest request) => request.AnalyticsScreenName == OpenTownName;

    public static GenericPopupRequest NewerGameNotice() => new GenericPopupRequest("cloudstorage_conflict_game_version")
        .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
        .SetDismissable(PopupDismissableType.None)
        .SetTexts(Localization.Key("conflict_gameversion_title"), Localization.Key("conflict_gameversion_body"))
        .SetLeftOkButton();

    private static CloudStorage GetCloudStorage(GameStage stage) => stage.Model.Forever.GameServer.TavrinServer.CloudStorage;

    private static string? GetAccountId(GameStage stage) =>
        stage.Model.Forever.GameServer.TavrinServer.API.AuthenticationAPI.CurrentAuthenticationData?.MasterAccountId;

    private static void Ask(
        GameStage stage, TavrinCloudSaveData save, bool isFromArchive, CloudStorageConflictPopupRequest.ConflictResolutionCallback keepLocal)
    {
        var accountId = GetAccountId(stage);
        stage.Game.PopupManager.RequestInActiveSequence(new CloudStorageConflictPopupRequest
        {
            LocalAction = keepLocal,
            RemoteAction = (close, fail) =>
            {
                // Another player of this computer may have signed in since the question. That player's archive must not receive the town.
                if (GetAccountId(stage) == accountId)
                    LoadOther(stage, save, isFromArchive, close, fail);
                else
                    fail();
            },
            UTCSaveTime = GetCloudStorage(stage).UTCSaveTime,
            RemoteGameState = save,
            IsFromArchive = isFromArchive,
        });
    }

    private static void LoadOther(GameStage stage, TavrinCloudSaveData save, bool isFromArchive, Action close, Action fail)
    {
        stage.Model.StorageController.Save();
        GetCloudStorage(stage).Archive.AddLocal(
            () =>
            {
                close();
                GetCloudStorage(stage).PickCloud(save, isFromArchive);
                stage.SceneLoader.LoadScene(new GameSceneRequest(stage.Model));
            },
            fail);
    }
}
