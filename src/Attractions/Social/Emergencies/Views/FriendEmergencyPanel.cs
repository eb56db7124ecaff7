using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>What one kind of emergency calls things. All texts are keys.</summary>
/// <param name="Title">The name of the game.</param>
/// <param name="Hint">What to do, in three words.</param>
/// <param name="HintIcon">What to look for.</param>
/// <param name="ClockIcon">What tells the time.</param>
public sealed record FriendEmergencyLook(string Title, string Hint, string HintIcon, string ClockIcon);

/// <summary>What lies over the island during play: whose it is, the time, what has been done, the way out, and what to do.</summary>
public sealed class FriendEmergencyPanel : Component
{
    private const float ClockWidth = 232;

    private readonly QVBText _owner = Build.Body().White();
    private readonly Tweener _showTweener;
    private bool _isShowing;

    public FriendEmergencyPanel(SceneObject screen, FriendEmergencyLook look)
    {
        Clock = new EmergencyClock(look.ClockIcon);
        var root = new SceneObject(look.Title, new UIRect(), screen) { IsActive = false };
        root.Rect.Fill();
        var area = new SceneObject("Safe area", new UIRect(), root).Add(new SafeAreaRect { WidestAspect = SafeAreaRect.WidestHUD });
        var friend = Build.Framed(
            Surfaces.Glass,
            Build.Row(Build.Near, Avatar, Build.Column(-2, Build.Strong(look.Title).White(), _owner)),
            new Insets(16, 6, 44, 6)).High(96);
        var earned = Build.Framed(Surfaces.Glass, Score, new Insets(22, 0, 34, 0)).High(72);
        var hint = Build.Framed(
            Surfaces.Glass, Build.Row(Build.Near, Build.Icon(look.HintIcon, 54), Build.Heading(look.Hint).White()), new Insets(28, 4, 36, 4)).High(72);

        // Each side has the room beside the clock, however narrow the window is.
        var sides = Build.Row(
            ClockWidth,
            Build.Row(0, friend.ToStart(), Build.Spring()).Grow(),
            Build.Row(Build.Near, Build.Spring(), earned.ToStart(), LeaveButton.ToStart()).Grow());
        area.Lay(Build.Column(0, sides, Build.Spring()), Insets.All(Build.Far)).Over(Clock, 0.5f, 0, 0, 14).Over(hint, 0.5f, 1, 0, -26);
        _showTweener = root.Add(new Tweener(Tween.Fade(0, 1).Over(0.25f, Ease.Out)));
        _showTweener.FinishedPlaying += _ => Object.IsActive = _isShowing;
        root.Add(this);
    }

    public AvatarView Avatar { get; } = new(80);

    public EmergencyClock Clock { get; }

    /// <summary>Each kind puts here what it counts.</summary>
    public Stack Score { get; } = Build.Row(0);

    public QVBButton LeaveButton { get; } = Build.Round("close", Tone.Red, 72);

    public void Show(ProfileData profile)
    {
        Avatar.Show(profile);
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
