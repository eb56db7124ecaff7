using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>The background of a celebration: a radial gradient, bright in the centre of the light and dark at the edges.</summary>
public sealed class CelebrationBackground : Graphic
{
    private const float Reach = 1250;

    private readonly Vector2 _light;

    /// <param name="bright">The colour of the centre.</param>
    /// <param name="deep">The colour of the edges.</param>
    /// <param name="light">The centre of the light, from (0, 0) in the upper left to (1, 1).</param>
    public CelebrationBackground(Colour bright, Colour deep, Vector2 light)
    {
        Bright = bright;
        Deep = deep;
        _light = light;
        CatchesPointer = true;
        CoversCanvas = true;
    }

    public Colour Bright
    {
        get;
        set => Set(ref field, value);
    }

    public Colour Deep
    {
        get;
        set => Set(ref field, value);
    }

    public Tone Tone
    {
        set => (Bright, Deep) = Palette.OfCelebration(value);
    }

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        var area = Object.Rect.Rect;
        var middle = area.Min + (area.Size * new Vector2(TextDirection.IsRightToLeft ? 1 - _light.X : _light.X, 1 - _light.Y));
        Glow.Paint(mesh, area, middle, Reach, [Bright.Light(0.35f), Bright, Colour.Lerp(Bright, Deep, 0.5f), Deep]);
    }
}
