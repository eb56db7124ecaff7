using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>Lets the player choose which of two towns to keep. Asks for confirmation, and warns if the chosen one has the lower level.</summary>
internal sealed class CloudStorageConflictPopup : ToggleableInteractionPopup<CloudStorageConflictPopupRequest>
{
    private readonly GameStage _stage;
    private readonly CloudStorageConflictGroupView _local = new("computer", "two_towns_here"), _remote = new("laptop", "two_towns_there");

    public CloudStorageConflictPopup(GameStage stage)
    {
        _stage = stage;
        KeepLocal.Clicked += () => Keep(isLocal: true);
        LoadCloud.Clicked += () => Keep(isLocal: false);
        var window = Build.PopupFrame(
            "two_towns_title",
            Tone.Blue,
            Build.Row(Build.Far, Build.Column(Build.Near, _local.View, KeepLocal).Grow(), Build.Column(Build.Near, _remote.View, LoadCloud).Grow()),
            canClose: false);
        window.Object.Add(CanvasGroup);
        this.In(window);
    }

    public QVBButton KeepLocal { get; } = Build.Button("two_towns_keep");

    public QVBButton LoadCloud { get; } = Build.Button("two_towns_keep");

    public override string AnalyticsScreenName => "cloud_storage_conflict";

    protected override void OnPopupOpen(CloudStorageConflictPopupRequest request)
    {
        base.OnPopupOpen(request);
        var (cloud, account) = (request.RemoteGameState, _stage.Game.GameServer.TavrinServer.CachedMasterAccountUserData);
        var pushed = cloud.PushedDateTime.UtcDateTime;
        _local.Show(account?.DisplayName ?? "", _stage.Game.XPLevel.Level, request.UTCSaveTime, isLast: request.UTCSaveTime >= pushed);
        _remote.Show(cloud.DisplayName, cloud.PlayerLevel, pushed, isLast: pushed > request.UTCSaveTime);
    }

    private void Keep(bool isLocal)
    {
        Interactable = false;
        var (request, here) = (Request!, _stage.Game.XPLevel.Level);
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
            Localization.Join(
                Localization.LiteralNewLineString,
                Localization.Format(
                    Localization.Key(isLocal ? "conflict.keep_local_warning" : "conflict.load_remote_warning"),
                    Localization.Integer(kept),
                    Localization.Integer(other)),
                Localization.Literal(""),
                Localization.Key("cannot_be_undone")),
            Confirm);

        void Confirm()
        {
            AnalyticsEvents.CloudConflictAction(isLocal ? "local" : "remote", kept, saveTime);
            Ask(
                "cloudstorage_conflict_confirm",
                Localization.Join(
                    Localization.LiteralNewLineString, Localization.Key("confirmspend.sure"), Localization.Key("conflict.warning")),
                () => action(ClosePopup));
        }
    }

    private void Ask(string name, ILocalizedString question, Action onYes) => _stage.Game.PopupManager.RequestInActiveSequence(
        new GenericPopupRequest(name)
            .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key("conflict_title"), question)
            .SetLeftOkButton(onYes)
            .SetRightCancelButton(() => Interactable = true));
}

/// <summary>Shows one of the two towns: where it is, the name of its player, its level, and when it was saved.</summary>
internal sealed class CloudStorageConflictGroupView
{
    private readonly QVBText _name = Build.Strong().Middle(), _date = Build.Body().Middle();
    private readonly IconLabel _level = Build.Star(size: 110);

    // Marks the town that was saved last.
    private readonly TextBadge _last = Build.Flag("two_towns_last_played");

    /// <param name="icon">The picture of the device.</param>
    /// <param name="place">Where the town is.</param>
    public CloudStorageConflictGroupView(string icon, UIText place) => View = Build.Well(Build.Column(
        Build.Near,
        Build.Row(Build.Tight, Build.Icon(icon, 60), Build.Heading(place).Wrapped()),
        _level.Centred(),
        _name,
        _date,
        Build.Row(0, _last).High(48).Centred()));

    public Component View { get; }

    public void Show(string displayName, int level, DateTime utcSaveTime, bool isLast)
    {
        _name.LocalizedString = Localization.Literal(displayName);
        _level.Words!.LocalizedString = Localization.Integer(level);
        _date.LocalizedString = Localization.LongDateTime(utcSaveTime.ToLocalTime());
        _last.Object.IsActive = isLast;
    }
}
