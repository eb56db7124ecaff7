using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A vertical or horizontal gradient of any number of colours.</summary>
public class BackgroundGradient(GradientDirection direction) : Graphic
{
    private IReadOnlyList<(float Time, Colour Colour)> _gradient = [];

    /// <param name="gradient">
    /// The colours with their positions from 0 to 1. The area before the first and after the last position stays empty.
    /// </param>
    public void ApplyGradient(params IReadOnlyList<(float Time, Colour Colour)> gradient) => Set(ref _gradient, gradient);

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        var area = Object.Rect.Rect;
        var isUpright = direction is GradientDirection.TopToBottom or GradientDirection.BottomToTop;
        var (start, way, across) = isUpright
            ? (new Vector2(area.X, area.Top), new Vector2(0, -area.Height), new Vector2(area.Width, 0))
            : (area.Min, new Vector2(area.Width, 0), new Vector2(0, area.Height));
        for (var index = 1; index < _gradient.Count; index++)
        {
            var (from, to) = (_gradient[index - 1], _gradient[index]);
            var near = start + (way * from.Time);
            var far = start + (way * to.Time);
            var colour = from.Colour.ToRgba();
            var next = to.Colour.ToRgba();
            mesh.Add(Texture.White,
            [
                new Vertex(near, Vector2.Zero, colour),
                new Vertex(near + across, Vector2.Zero, colour),
                new Vertex(far + across, Vector2.Zero, next),
                new Vertex(far, Vector2.Zero, next),
            ]);
        }
    }
}
