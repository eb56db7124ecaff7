using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>
/// A track that moves a view in from beyond an edge of the screen. If the view stays away from the edge because of the
/// <see cref="SafeAreaRect"/> around it, it comes from that much further away.
/// </summary>
/// <param name="offset">Where the view comes from, relative to its normal position.</param>
public sealed class EdgeTweener(Vector2 offset) : TweenerTrackBase
{
    private Vector2 _start;

    protected override void ReadStart(SceneObject node)
    {
        var margins = node.GetInParents<SafeAreaRect>()?.AdjustedSafeAreaMargins ?? default;
        var nearest = new Vector2(offset.X < 0 ? margins.Left : margins.Right, offset.Y < 0 ? margins.Bottom : margins.Top);
        _start = offset + (nearest * new Vector2(MathF.Sign(offset.X), MathF.Sign(offset.Y)));
    }

    protected override void Show(SceneObject node, float way) => node.Transform.Shift = _start * (1 - way);
}
