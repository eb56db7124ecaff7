using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Shows a milestone of a <see cref="RewardTrackView"/>: the required amount, and a balloon with the reward.</summary>
public sealed class RewardTrackMilestoneView : Component
{
    private const float RewardSize = 84, StripeWidth = 6, SelectedScale = 1.12f;

    private static readonly SurfaceStyle Achieved = (in brush, area) => brush.Fill(area, StripeWidth / 2, Palette.Gold);
    private static readonly SurfaceStyle NotAchieved = (in brush, area) => brush.Fill(area, StripeWidth / 2, Palette.Quiet);

    private readonly Action<RewardTrackMilestone>? _onClick;
    private readonly IconLabel _threshold = Build.Chip();
    private readonly Surface _stripe = Build.New("Stripe").Add(new Surface(NotAchieved)).Wide(StripeWidth).Align(CrossAlignment.Fill);
    private readonly Image _tick = Build.Icon("done", RewardSize);
    private readonly Tweener _hover = new(Tween.Shift(Vector2.Zero, new Vector2(0, -10)).Over(0.9f, Ease.ThereAndBack)) { Loop = true };
    private readonly Tweener _scaleUp = new(Tween.Scale(null, SelectedScale).Over(0.18f, Ease.BackOut));
    private readonly Tweener _scaleDown = new(Tween.Scale(null, 1).Over(0.12f));

    /// <param name="onClick">If null, the balloon can't be clicked.</param>
    /// <param name="barHeight">The height of the bar on which the view lies.</param>
    public RewardTrackMilestoneView(
        RewardTrackMilestone milestone, Action<RewardTrackMilestone>? onClick, bool isLast, TextStyleType textStyle, float barHeight)
    {
        (Milestone, _onClick) = (milestone, onClick);
        var count = milestone.Reward.Buildings.Count + milestone.Reward.Roads.Count + milestone.Reward.Currencies.KeyCount;
        var rewards = Enumerable.Range(0, count).Select(index =>
        {
            var reward = new RewardView(RewardSize);
            reward.Initialize(milestone.Reward, index);
            return reward;
        });
        BalloonButton = Build.Pressable(Tone.Blue, Build.Row(Build.Tight, [.. rewards]), Build.Near, RewardSize + Build.Edge);
        BalloonButton.SetUninteractableStyle(ButtonStyleType.RectangleLarge_Blue);
        BalloonButton.Clicked += () => _onClick?.Invoke(Milestone);
        Balloon = Build.Column(0, BalloonButton, _tick);
        foreach (var tweener in (ReadOnlySpan<Tweener>)[_hover, _scaleUp, _scaleDown])
            Balloon.Object.Add(tweener);

        _threshold.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(
            milestone.TrackedCurrency.ToCurrencyType(), CurrencySpriteType.Default);
        _threshold.Words!.ApplyStyle(textStyle);
        _stripe.Object.IsActive = !isLast;
        Listen(UpdateVisuals, on => milestone.ProgressChangedEvent += on, on => milestone.ProgressChangedEvent -= on);
        Listen<Action<RewardTrackMilestone>>(_ => UpdateVisuals(), on => milestone.CollectedEvent += on, on => milestone.CollectedEvent -= on);
        UpdateVisuals();
        Build.Column(Build.Tight, Build.Row(0, Build.Spring(), _stripe).High(barHeight), _threshold, Balloon).Object.Add(this);
    }

    public RewardTrackMilestone Milestone { get; }

    public Component Balloon { get; }

    public QVBButton BalloonButton { get; }

    public void SetSelected(bool isSelected, bool playTweener)
    {
        var (coming, going) = isSelected ? (_scaleUp, _scaleDown) : (_scaleDown, _scaleUp);
        if (isSelected)
            _hover.PlayIfStopped();
        else
            _hover.StopAndReset();
        going.StopIfPlaying();
        if (!playTweener)
        {
            coming.StopAndReset(resetToEnd: true);
            return;
        }
        coming.PlayIfStopped();
        if (isSelected)
            AudioManager.PlayClip(Clip.ChestAppear);
    }

    public void ShowBalloon() => Balloon.Object.IsActive = true;

    public void HideBalloonIfInProgress()
    {
        if (!Milestone.IsAchieved)
            Balloon.Object.IsActive = false;
    }

    private void UpdateVisuals()
    {
        BalloonButton.Object.IsActive = !Milestone.IsCollected;
        _tick.Object.IsActive = Milestone.IsCollected;
        BalloonButton.IsInteractable = !Milestone.IsCollected && _onClick != null;
        _stripe.Style = Milestone.IsAchieved ? Achieved : NotAchieved;
        _threshold.Words!.LocalizedString = Localization.Integer(Milestone.Milestone);
    }
}
