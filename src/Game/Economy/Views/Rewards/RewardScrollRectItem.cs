using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>An item of a reward that slides in with a sound.</summary>
public sealed class RewardScrollRectItem : RewardScrollRectItemBase
{
    private const float Seconds = 0.3f;

    private static readonly Vector2 Below = new(0, -140);

    private readonly Tweener _slideIn;

    public RewardScrollRectItem(float size)
    {
        View = new RewardView(size);
        var place = Build.Row(0, View).Object;
        _slideIn = place.Add(new Tweener(
            Tween.Shift(Below, Vector2.Zero).Over(Seconds, Ease.BackOut), Tween.Fade(0, 1).Over(Seconds / 2),
            Tween.Scale(0.6f, 1).Over(Seconds, Ease.BackOut)));
        place.Add(this);
    }

    public RewardView View { get; }

    public override bool IsAnimating => _slideIn.IsPlaying;

    public override void AnimateIn()
    {
        _slideIn.PlayFromStart();
        AudioManager.PlayClip(Clip.ShowReward);
    }

    /// <summary>Scales the picture, whatever the animation does.</summary>
    public void SetScale(float scale) => View.Transform.Scale = new Vector2(scale);

    public override void ResetAnimation(bool resetToEnd) => _slideIn.StopAndReset(resetToEnd);
}
