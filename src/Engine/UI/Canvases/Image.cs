using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// A sprite in a UI rectangle, stretched except for its <see cref="Sprite.Border"/>. Without a sprite it is an area of plain colour.
/// </summary>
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
        if (Sprite is { } sprite && sprite.Border != default)
        {
            AddSlices(mesh, sprite, area with { Height = area.Height * FillAmount });
            return;
        }
        var uv = Sprite?.Uv ?? new Rect(0, 0, 1, 1);
        mesh.AddRect(
            Sprite?.Texture ?? Texture.White, area with { Height = area.Height * FillAmount }, uv with { Height = uv.Height * FillAmount }, Colour);
    }

    // Nine parts: the corners keep their size, unless the area is too small for them.
    private void AddSlices(UIMesh mesh, Sprite sprite, Rect area)
    {
        var (border, uv) = (sprite.Border, sprite.Uv);
        var columns = GetStops(border.Left, border.Right, area.Width * sprite.PixelsPerUnit, sprite.Rectangle.Width);
        var rows = GetStops(border.Bottom, border.Top, area.Height * sprite.PixelsPerUnit, sprite.Rectangle.Height);
        for (var part = 0; part < 9; part++)
        {
            var ((left, uvLeft), (right, uvRight)) = (columns[part % 3], columns[(part % 3) + 1]);
            var ((bottom, uvBottom), (top, uvTop)) = (rows[part / 3], rows[(part / 3) + 1]);
            mesh.AddRect(
                sprite.Texture,
                Rect.Between(area.Min + (area.Size * new Vector2(left, bottom)), area.Min + (area.Size * new Vector2(right, top))),
                Rect.Between(uv.Min + (uv.Size * new Vector2(uvLeft, uvBottom)), uv.Min + (uv.Size * new Vector2(uvRight, uvTop))),
                Colour);
        }
    }

    // The edges of the three parts along one side, as fractions of the area and of the sprite. All arguments are in pixels.
    private static (float Area, float Sprite)[] GetStops(float first, float last, float length, float spriteLength)
    {
        var scale = Math.Min(1, length / Math.Max(1, first + last)) / Math.Max(1, length);
        return [(0, 0), (first * scale, first / spriteLength), (1 - (last * scale), 1 - (last / spriteLength)), (1, 1)];
    }

    private static Rect Fit(Rect area, Vector2 size)
    {
        size *= Math.Min(area.Width / size.X, area.Height / size.Y);
        return new Rect(area.Centre.X - (size.X / 2), area.Centre.Y - (size.Y / 2), size.X, size.Y);
    }
}
