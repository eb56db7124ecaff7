using System.Collections;
using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Lets the player choose which of two towns to keep. Asks for confirmation, and warns if the chosen one has the lower level.</summary>
internal sealed class CloudStorageConflictPopup : ToggleableInteractionPopup<CloudStorageConflictPopupRequest>
{
    private readonly GameStage _stage;
    private readonly QVBText _explanation = Build.Strong();

    public CloudStorageConflictPopup(GameStage stage)
    {
        _stage = stage;
        KeepHere.Clicked += () => Keep(isLocal: true);
        KeepThere.Clicked += () => Keep(isLocal: false);
        var line = SavePostcards.Create(_explanation, (Here, KeepHere), (There, KeepThere));
        line.Object.Add(CanvasGroup);
        this.In(line, Here, There);
    }

    public TownPostcard Here { get; } = new("computer", "two_towns_here", "lighthouse");

    public TownPostcard There { get; } = new("laptop", default, "cottage");

    public QVBButton KeepHere { get; } = Build.Button("two_towns_keep");

    public QVBButton KeepThere { get; } = Build.Button("two_towns_keep");

    public override string AnalyticsScreenName => "cloud_storage_conflict";

    protected override void OnPopupOpen(CloudStorageConflictPopupRequest request)
    {
        base.OnPopupOpen(request);
        _explanation.LocalizedString = Localization.Key(request.IsFromArchive ? "two_towns_fact_drawer" : "two_towns_fact");
        There.Origin.LocalizedString = Localization.Key(request.IsFromArchive ? "two_towns_from_drawer" : "two_towns_there");
        StartRoutine(ShowTowns(request));
    }

    private IEnumerator ShowTowns(CloudStorageConflictPopupRequest request)
    {
        yield return _stage.Model.StorageController.SaveInBackground();
        var (level, getSave) = (_stage.Game.XPLevel.Level, _stage.Model.StorageController.GetSavedCloudStorage());
        var reading = Task.Run(() => (
            SavedTown.Read(getSave(), level, request.UTCSaveTime), ReadRemote(request.RemoteGameState)));
        yield return new WaitForAsyncTask(reading);
        var (here, there) = reading.Result;
        Here.Show(here, here.SaveTime >= there.SaveTime, _stage.Game.IslandsManager);
        There.Show(there, there.SaveTime > here.SaveTime, _stage.Game.IslandsManager);
    }

    private static SavedTown ReadRemote(TavrinCloudSaveData save)
    {
        try
        {
            StorageController.StringToStorage(TavrinStringCompression.Unpack(save.GamePayloadBase64), out var root);
            return SavedTown.Read(root, save.PlayerLevel, save.PushedDateTime.UtcDateTime);
        }
        catch (Exception exception) when (exception is FormatException or InvalidDataException)
        {
            return SavedTown.Read(new StorageDictionary(), save.PlayerLevel, save.PushedDateTime.UtcDateTime);
        }
    }

    private void Keep(bool isLocal)
    {
        Interactable = false;
        var (request, here) = (Request!, _stage.Game.XPLevel.Level);
        if (isLocal && request.IsFromArchive)
        {
            request.LocalAction(ClosePopup, OnFailed);
            return;
        }
        var there = request.RemoteGameState.PlayerLevel;
        var (kept, other, action, saveTime) = isLocal
            ? (here, there, request.LocalAction, request.UTCSaveTime)
            : (there, here, request.RemoteAction, request.RemoteGameState.PushedDateTime.UtcDateTime);
        if (kept >= other)
        {
            Confirm();
            return;
        }
        Ask(
            "cloudstorage_conflict_level_warning",
            Localization.Format(
                Localization.Key(isLocal ? "conflict.keep_local_warning" : "conflict.load_remote_warning"),
                Localization.Integer(kept),
                Localization.Integer(other)),
            Confirm);

        void Confirm()
        {
            AnalyticsEvents.CloudConflictAction(isLocal ? "local" : "remote", kept, saveTime);
            Ask(
                "cloudstorage_conflict_confirm",
                Localization.Join(
                    Localization.LiteralNewLineString, Localization.Key("confirmspend.sure"), Localization.Key("conflict.warning")),
                () => action(ClosePopup, OnFailed));
        }
    }

    private void Ask(string name, ILocalizedString question, Action onYes) => _stage.Game.PopupManager.RequestInActiveSequence(
        new GenericPopupRequest(name)
            .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key("conflict_title"), question)
            .SetLeftOkButton(onYes)
            .SetRightCancelButton(() => Interactable = true));

    // The other town couldn't be archived, and without that nothing is replaced. The player keeps the local town for now, and is asked again later.
    private void OnFailed()
    {
        ClosePopup();
        _stage.Game.PopupManager.RequestInActiveSequence(GenericPopupRequest.TavrinErrorPopup(Localization.Key("two_towns_later")));
    }
}
