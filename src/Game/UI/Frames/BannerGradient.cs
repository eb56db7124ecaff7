namespace Harborside.Game.UI;

/// <summary>An area that runs from one colour at its top to another at its foot.</summary>
public sealed class BannerGradient : ShapeGraphic
{
    public FrameGradientSettings Gradient
    {
        get;
        set => Set(ref field, value);
    } = BannerGradientAssetCollection.GetAsset(BannerGradientType.Default_Blue);

    public void ApplyStyle(BannerGradientType type)
    {
        if (type != BannerGradientType.None)
            Gradient = BannerGradientAssetCollection.GetAsset(type);
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        var (top, foot, offset) = Gradient;
        var plain = area.Height * offset;
        brush.Fill(area with { Y = area.Top - plain, Height = plain }, 0, top);
        brush.Fill(area with { Height = area.Height - plain }, 0, top, Colour.Lerp(foot, top, offset));
    }
}
