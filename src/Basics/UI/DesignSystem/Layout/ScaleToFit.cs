using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Centres a view, and scales it down if it doesn't fit.</summary>
public sealed class ScaleToFit : LayoutGroup
{
    protected override LayoutSize Measure(Axis axis)
    {
        var wanted = LaidOut.Count > 0 ? LaidOut[0].GetLayoutSize(axis).Preferred : 0;
        return new LayoutSize(0, wanted);
    }

    protected override void Place(Axis axis)
    {
        foreach (var view in LaidOut)
        {
            var wanted = view.GetLayoutSize(axis).Preferred;
            PlaceChild(view, axis, (GetRoom(axis) - wanted) / 2, wanted);
            if (axis == Axis.Horizontal)
                continue;
            var share = Object.Rect.Size / Vector2.Max(view.Rect.Size, Vector2.One);
            view.Rect.Scale = new Vector2(MathF.Min(1, MathF.Min(share.X, share.Y)));
        }
    }
}
