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

    public required AvatarView Avatar { get; init; }

    public required QVBText Owner { get; init; }

    public required EmergencyClock Clock { get; init; }

    /// <summary>Each kind puts here what it counts.</summary>
    public required Stack Score { get; init; }

    public required QVBButton LeaveButton { get; init; }

    public required Tweener ShowTweener { get; init; }

    private bool IsShowing { get; set; }

    public static FriendEmergencyPanel Create(SceneObject screen, FriendEmergencyLook look)
    {
        var root = new SceneObject(look.Title, new UIRect(), screen);
        root.Rect.Fill();
        var area = new SceneObject("Safe area", new UIRect(), root).Add(new SafeAreaRect { WidestAspect = SafeAreaRect.WidestHUD });
        var (avatar, owner, clock) = (AvatarView.Create(80), Build.Body().White(), EmergencyClock.Create(look.ClockIcon));
        var (score, leave) = (Build.Row(0), Build.Round("close", Tone.Red, 72));
        var friend = Build.Framed(
            Surfaces.Glass,
            Build.Row(Build.Near, avatar, Build.Column(-2, Build.Strong(look.Title).White(), owner)),
            new Insets(16, 6, 44, 6)).High(96);
        var earned = Build.Framed(Surfaces.Glass, score, new Insets(22, 0, 34, 0)).High(72);
        var hint = Build.Framed(
            Surfaces.Glass, Build.Row(Build.Near, Build.Icon(look.HintIcon, 54), Build.Heading(look.Hint).White()), new Insets(28, 4, 36, 4)).High(72);

        // Each side has the room beside the clock, however narrow the window is.
        var sides = Build.Row(
            ClockWidth,
            Build.Row(0, friend.ToStart(), Build.Spring()).Grow(),
            Build.Row(Build.Near, Build.Spring(), earned.ToStart(), leave.ToStart()).Grow());
        area.Lay(Build.Column(0, sides, Build.Spring()), Insets.All(Build.Far)).Over(clock, 0.5f, 0, 0, 14).Over(hint, 0.5f, 1, 0, -26);
        return root.Add(new FriendEmergencyPanel
        {
            Avatar = avatar,
            Owner = owner,
            Clock = clock,
            Score = score,
            LeaveButton = leave,
            ShowTweener = root.Add(new Tweener(Tween.Fade(0, 1).Over(0.25f, Ease.Out))),
        });
    }

    public void Show(ProfileData profile)
    {
        Avatar.Show(profile);
        Owner.LocalizedString = Localization.Format(Localization.Key("friend_emergency_town"), Localization.Literal(profile.DisplayName));
        (IsShowing, Object.IsActive) = (true, true);
        ShowTweener.PlayFromStart();
    }

    public void Hide()
    {
        if (!IsShowing)
            return;
        IsShowing = false;
        ShowTweener.PlayReverseFromEnd();
    }

    protected override void OnCreated()
    {
        ShowTweener.FinishedPlaying += _ => Object.IsActive = IsShowing;
        Object.IsActive = false;
    }
}
