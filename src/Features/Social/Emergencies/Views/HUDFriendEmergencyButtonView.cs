using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using static Harborside.Game.Social.FriendEmergenciesManager;

namespace Harborside.Game.Social;

/// <summary>
/// HUD button for an offered emergency: the avatar of the player who needs help, the remaining time, and for some seconds a text. A click
/// on the avatar or the text visits the player.
/// </summary>
public sealed class HUDFriendEmergencyButtonView : HUDButton, IHUDPart
{
    private const float SecondsToRead = 10;

    private readonly HUDRegionHideRequest _hideRequest = new(HUDRegionHideRequestSource.FriendEmergency, HUDRegionType.HUDFriendEmergencyButton);
    private readonly GameStage _stage;
    private readonly FriendEmergenciesManager _manager;
    private readonly AvatarView _avatar = new(78);
    private readonly QVBText _help = Build.Strong().White();
    private readonly Tweener _helpTweener;
    private readonly DateTimeTimerView _timer;

    public HUDFriendEmergencyButtonView(GameStage stage)
        : base("", tone: Tone.Red)
    {
        (_stage, _manager) = (stage, stage.Game.FriendEmergenciesManager);
        var help = Build.Framed(Surfaces.Glass, Build.Row(Build.Near, _help, IgnoreButton), new Insets(24, 0, 6, 0)).High(56);
        Placement.Of(help).IgnoresLayout = true;
        help.Object.Add(new Pin(new Vector2(1, 0.62f)) { Hold = new Vector2(0, 0.5f), Offset = new Vector2(14, 0) });
        help.Object.SetParent(Button.Object);
        help.Object.Get<Surface>()!.CatchesPointer = true;
        _helpTweener = help.Object.Add(new Tweener(
            Tween.Shift(new Vector2(-30, 0), Vector2.Zero).Over(0.3f, Ease.BackOut),
            Tween.Fade(0, 1).Over(0.2f),
            Tween.Fade(1, 0).Over(0.4f).After(SecondsToRead)));

        // Deactivates the text when it has faded out, so that its invisible button can't be clicked.
        _helpTweener.FinishedPlaying += _ => HideHelpText();
        IgnoreButton.Clicked += HideHelpText;
        Button.With(_avatar, 0.5f, 0.45f);
        _timer = AddTimer();
        Button.Clicked += _manager.VisitPreparedIsland;
    }

    public static HUDPlacement Place => new(HUDCorner.Offers, 800, HUDRegionType.HUDFriendEmergencyButton);

    /// <summary>Hides the text. The emergency stays available.</summary>
    public QVBButton IgnoreButton { get; } = Build.RoundButton("close", Tone.Red, 44);

    protected override void OnCreated()
    {
        Listen(
            OnStateChanged,
            on => _manager.FriendEmergenciesManagerStateChangedEvent += on,
            on => _manager.FriendEmergenciesManagerStateChangedEvent -= on);
        OnStateChanged();
    }

    private void OnStateChanged()
    {
        if (_manager is not { ManagerState: State.Prepared, PreparedVisitingData.Profile: { } profile })
        {
            _timer.StopTimer();
            HideHelpText();
            _stage.HUDRegionUpdater.RequestHide(_hideRequest, hideInstant: true);
            return;
        }
        _avatar.UpdateVisuals(profile);
        _help.LocalizedString = Localization.Format(Localization.Key("x_needs_help_city_emergency"), Localization.Literal(profile.DisplayName));
        _timer.StartTimer(_manager.EngagementTimerEndTime);
        _stage.HUDRegionUpdater.RequestShow(_hideRequest, showInstant: false);
        _helpTweener.Object.IsActive = true;
        _helpTweener.PlayFromStart();
    }

    private void HideHelpText()
    {
        _helpTweener.StopAndReset();
        _helpTweener.Object.IsActive = false;
    }
}
