using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>The ground of a feast: bright where the light comes from, deep at the edges.</summary>
public sealed class FeastSky : Graphic
{
    private const float Reach = 1250;

    public FeastSky() => CatchesPointer = true;

    public required Colour Bright
    {
        get;
        set => Set(ref field, value);
    }

    public required Colour Deep
    {
        get;
        set => Set(ref field, value);
    }

    public override bool CoversCanvas => true;

    public Tone Tone
    {
        set => (Bright, Deep) = Tints.OfFeast(value);
    }

    /// <summary>Where the light comes from, in shares from the upper left.</summary>
    public required Vector2 Light { get; init; }

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        var area = Object.Rect.Rect;
        var middle = area.Min + (area.Size * new Vector2(Reading.IsRightToLeft ? 1 - Light.X : Light.X, 1 - Light.Y));
        Glow.Paint(mesh, area, middle, Reach, [Bright.Light(0.35f), Bright, Colour.Lerp(Bright, Deep, 0.5f), Deep]);
    }
}
