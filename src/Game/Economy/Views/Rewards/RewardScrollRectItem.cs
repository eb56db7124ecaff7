using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>An item of a reward that slides in with a sound.</summary>
public sealed class RewardScrollRectItem : RewardScrollRectItemBase
{
    /// <summary>How long a list waits until its popup has opened, and then between two items.</summary>
    public const float StartDelay = 0.25f, Interval = 0.2f;

    private const float Seconds = 0.3f, SmallScale = 0.6f;

    private static readonly Vector2 Below = new(0, -140);

    private readonly TweenerTrack<Vector2> _growth = Tween.Scale(SmallScale, 1).Over(Seconds, Ease.BackOut);
    private readonly Tweener _slideIn;

    public RewardScrollRectItem(SceneObject item)
    {
        _slideIn = item.Add(new Tweener(
            Tween.Shift(Below, Vector2.Zero).Over(Seconds, Ease.BackOut), Tween.Fade(0, 1).Over(Seconds / 2), _growth));
        item.Add(this);
    }

    public override bool IsAnimating => _slideIn.IsPlaying;

    public override void AnimateIn()
    {
        _slideIn.PlayFromStart();
        AudioManager.PlayClip(Clip.ShowReward);
    }

    public void SetScale(float scale)
    {
        (_growth.From, _growth.To) = (new Vector2(SmallScale * scale), new Vector2(scale));
        Object.Transform.Scale = _growth.To;
    }

    public override void ResetAnimation(bool resetToEnd) => _slideIn.StopAndReset(resetToEnd);
}
