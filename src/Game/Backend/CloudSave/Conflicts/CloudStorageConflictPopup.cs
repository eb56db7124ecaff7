using System.Collections;
using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The player has built on two computers and says which town he keeps. He is asked twice, and warned when it is the smaller one.</summary>
internal sealed class CloudStorageConflictPopup : ToggleableInteractionPopup<CloudStorageConflictPopupRequest>, IPopupTemplate
{
    private GameStage _stage = null!;

    public required QVBText Fact { get; init; }

    public required TownPostcard Here { get; init; }

    public required TownPostcard There { get; init; }

    public required QVBButton KeepHere { get; init; }

    public required QVBButton KeepThere { get; init; }

    public override string AnalyticsScreenName => "cloud_storage_conflict";

    public static Popup Create()
    {
        var (here, there) = (
            TownPostcard.Create("computer", "two_towns_here", "lighthouse"), TownPostcard.Create("laptop", default, "cottage"));
        var (keepHere, keepThere) = (Build.Button("two_towns_keep"), Build.Button("two_towns_keep"));
        var fact = Build.Strong();
        var line = WashingLine.Create(fact, (here, keepHere), (there, keepThere));
        var popup = new CloudStorageConflictPopup
        {
            CanvasGroup = line.Object.Add(new CanvasGroup()),
            Fact = fact,
            Here = here,
            There = there,
            KeepHere = keepHere,
            KeepThere = keepThere,
        };
        keepHere.Clicked += () => popup.Keep(isLocal: true);
        keepThere.Clicked += () => popup.Keep(isLocal: false);
        return popup.In(line, here, there);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _stage = stage;
    }

    protected override void OnPopupOpen(CloudStorageConflictPopupRequest request)
    {
        base.OnPopupOpen(request);
        Fact.LocalizedString = Localization.Key(request.IsFromArchive ? "two_towns_fact_drawer" : "two_towns_fact");
        There.Origin.LocalizedString = Localization.Key(request.IsFromArchive ? "two_towns_from_drawer" : "two_towns_there");
        StartRoutine(ShowTowns(request));
    }

    private IEnumerator ShowTowns(CloudStorageConflictPopupRequest request)
    {
        yield return _stage.Model.StorageController.SaveInBackground();
        var (level, getTown) = (_stage.Game.XPLevel.Level, _stage.Model.StorageController.GetSavedCloudStorage());
        var reading = Task.Run(() => (
            SavedTown.Read(getTown(), level, request.UTCSaveTime), ReadRemote(request.RemoteGameState)));
        yield return new WaitForWork(reading);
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

    // The other town can't be laid aside now, and nothing is given up before it is. The player goes on here, and is asked again another time.
    private void OnFailed()
    {
        ClosePopup();
        _stage.Game.PopupManager.RequestInActiveSequence(GenericPopupRequest.TavrinErrorPopup(Localization.Key("two_towns_later")));
    }
}
