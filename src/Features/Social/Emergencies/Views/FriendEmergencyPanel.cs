using Harborside.Game.Backend;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>
/// Shown in place of the HUD during an emergency, over the cinematic bars: the remaining time, the score, a button to leave, and the owner
/// of the island.
/// </summary>
public sealed class FriendEmergencyPanel : Component
{
    // Kept free for the task in the middle of the lower bar.
    private const float TaskWidth = 540;

    private readonly QVBText _owner = Build.Strong().White();
    private readonly Tweener _showTweener;
    private bool _isShowing;

    /// <param name="clockIcon">The icon in the middle of the clock.</param>
    public FriendEmergencyPanel(SceneObject screen, string clockIcon)
    {
        Clock = new EmergencyClock(clockIcon);
        var root = new SceneObject("Emergency", new UIRect(), screen) { IsActive = false };
        root.Rect.Fill();
        var area = new SceneObject("Safe area", new UIRect(), root).Add(new SafeAreaRect { MaxAspect = SafeAreaRect.MaxHUDAspect });
        var earned = Build.Framed(Surfaces.Glass, Score, new Insets(22, 0, 34, 0)).High(72);
        var owner = Build.Row(
            TaskWidth, Build.Row(0, Build.Spring()).Grow(),
            Build.Row(Build.Near, Build.Spring(), new ScrollingText(_owner), Avatar).Grow()).High(CinematicHUD.BarHeight);
        area.Lay(Build.Column(0, Build.Spring(), owner), new Insets(Build.Far, 0, Build.Far, 0))
            .Over(Build.Row(Build.Near, earned, LeaveButton).High(CinematicHUD.BarHeight), 1, 0, -Build.Far)
            .Over(Clock, 0.5f, 0, 0, 14);
        HomeButtonMarker.Mark(LeaveButton);
        _showTweener = root.Add(new Tweener(Tween.Fade(0, 1).Over(0.25f, Ease.Out)));
        _showTweener.FinishedPlaying += _ => Object.IsActive = _isShowing;
        root.Add(this);
    }

    public AvatarView Avatar { get; } = new(72);

    public EmergencyClock Clock { get; }

    /// <summary>The row to which each kind of emergency adds its score.</summary>
    public Stack Score { get; } = Build.Row(0);

    public QVBButton LeaveButton { get; } = Build.RoundButton("close", Tone.Red, 72);

    public void Show(ProfileData profile)
    {
        Avatar.UpdateVisuals(profile);
        _owner.LocalizedString = Localization.Format(Localization.Key("friend_emergency_town"), Localization.Literal(profile.DisplayName));
        (_isShowing, Object.IsActive) = (true, true);
        _showTweener.PlayFromStart();
    }

    public void Hide()
    {
        if (!_isShowing)
            return;
        _isShowing = false;
        _showTweener.PlayReverseFromEnd();
    }
}
