using System.Numerics;

namespace Harborside.Engine;

/// <summary>A sprite in a UI rectangle. Without a sprite it is an area of plain colour.</summary>
public sealed class Image : Graphic, ILayoutElement
{
    public Sprite? Sprite
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Change();
            if (IsLive)
                Application.Current.Canvases.Layout.Change(Object);
        }
    }

    /// <summary>The fraction of the image that is visible, from the bottom upwards.</summary>
    public float FillAmount
    {
        get;
        set => Set(ref field, Math.Clamp(value, 0, 1));
    } = 1;

    /// <summary>Whether the image keeps the proportions of its sprite, in the centre of its rectangle.</summary>
    public bool KeepsAspect
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// Returns how many units of the canvas show one pixel of the sprite, along one side; half as many for soft images. An image that
    /// doesn't keep its proportions counts as at least as large as its sprite, because the layout may not have set its size yet.
    /// </summary>
    public float GetPixelSize()
    {
        if (Sprite is not { } sprite)
            return 0;
        var fit = Object.Rect.Size / sprite.Size;
        var scale = KeepsAspect ? MathF.Min(fit.X, fit.Y) : MathF.Max(1, MathF.Max(fit.X, fit.Y));
        return scale / sprite.PixelsPerUnit * Transform.WorldScale * Sharpness;
    }

    LayoutSize ILayoutElement.Width => new(0, Sprite?.Size.X ?? 0);

    LayoutSize ILayoutElement.Height => new(0, Sprite?.Size.Y ?? 0);

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        var area = Object.Rect.Rect;
        if (KeepsAspect && Sprite != null)
            area = Fit(area, Sprite.Size);
        var uv = Sprite?.Uv ?? new Rect(0, 0, 1, 1);
        mesh.AddRect(
            Sprite?.Texture ?? Texture.White, area with { Height = area.Height * FillAmount }, uv with { Height = uv.Height * FillAmount }, Colour);
    }

    private static Rect Fit(Rect area, Vector2 size)
    {
        size *= Math.Min(area.Width / size.X, area.Height / size.Y);
        return new Rect(area.Centre.X - (size.X / 2), area.Centre.Y - (size.Y / 2), size.X, size.Y);
    }
}
