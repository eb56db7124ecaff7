using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Backend;

/// <summary>Lets the player choose which of two towns to keep. Asks for confirmation, and warns if the chosen one has the lower level.</summary>
internal sealed class CloudStorageConflictPopup : ToggleableInteractionPopup<CloudStorageConflictPopupRequest>
{
    private readonly GameStage _stage;
    private readonly CloudStorageConflictGroupView _local = new("computer"), _remote = new("laptop");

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
        var (cloud, owner) = (request.RemoteGameState, _stage.Game.GameServer.TavrinServer.CloudStorage.OwnerName);
        var isFromHere = ServerAddresses.Current.HasOwnBackend || cloud.LastPushedDeviceId == _stage.Model.Device.Id;
        _local.Show("two_towns_here", owner, _stage.Game.XPLevel.Level, request.UTCSaveTime);
        _remote.Show(isFromHere ? "two_towns_there" : "link_device", cloud.DisplayName, cloud.PlayerLevel, cloud.PushedDateTime.UtcDateTime);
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
            Analytics.CloudConflictAction(isLocal ? "local" : "remote", kept, saveTime);
            Ask(
                "cloudstorage_conflict_confirm",
                Localization.Join(
                    Localization.LiteralNewLineString, Localization.Key("confirmspend.sure"), Localization.Key("conflict.warning")),
                () => action(() => _stage.Game.PopupManager.ClosePopup(request)));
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
    private readonly QVBText _place = Build.Heading().Wrapped(), _name = Build.Strong().Middle(), _date = Build.Body().Middle();
    private readonly IconLabel _level = Build.Star(size: 110);

    /// <param name="icon">The picture of the device.</param>
    public CloudStorageConflictGroupView(string icon) =>
        View = Build.Well(Build.Column(Build.Near, Build.Row(Build.Tight, Build.Icon(icon, 60), _place), _level.Centred(), _name, _date));

    public Component View { get; }

    /// <param name="place">The key of the text that says where the town is.</param>
    public void Show(string place, string displayName, int level, DateTime utcSaveTime)
    {
        _place.LocalizedString = Localization.Key(place);

        // A space keeps both towns at the same height.
        _name.LocalizedString = Localization.Literal(displayName == "" ? " " : displayName);
        _level.Words!.LocalizedString = Localization.Integer(level);
        _date.LocalizedString = Localization.LongDateTime(utcSaveTime.ToLocalTime());
    }
}
