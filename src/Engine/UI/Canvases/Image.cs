using System.Numerics;

namespace Harborside.Engine;

public enum ImageType
{
    /// <summary>The whole sprite, stretched over the rectangle.</summary>
    Simple,

    /// <summary>The borders of the sprite keep their width, and only the part between them is stretched.</summary>
    Sliced,

    /// <summary>Only the fraction that <see cref="Image.FillAmount"/> states is visible.</summary>
    Filled,
}

public enum FillDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,

    /// <summary>Around the centre, beginning at the top.</summary>
    Clockwise,
}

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

    /// <summary>Replaces <see cref="Sprite"/> while it is set, without a change of the layout.</summary>
    public Sprite? OverrideSprite
    {
        get;
        set => Set(ref field, value);
    }

    public ImageType Type
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether a sliced image shows the part between its borders.</summary>
    public bool FillsCentre
    {
        get;
        set => Set(ref field, value);
    } = true;

    public float FillAmount
    {
        get;
        set => Set(ref field, Math.Clamp(value, 0, 1));
    } = 1;

    public FillDirection FillDirection
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether a simple image keeps the proportions of its sprite, in the centre of its rectangle.</summary>
    public bool KeepsAspect
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Makes the borders of a sliced image narrower by this factor.</summary>
    public float BorderScale
    {
        get;
        set => Set(ref field, value);
    } = 1;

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

    LayoutSize ILayoutElement.Width => Preferred(Sprite?.Size.X);

    LayoutSize ILayoutElement.Height => Preferred(Sprite?.Size.Y);

    private LayoutSize Preferred(float? size) => new(0, Type is ImageType.Simple or ImageType.Filled ? size ?? 0 : 0, 0);

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        var area = Object.Rect.Rect;
        var sprite = OverrideSprite ?? Sprite;
        if (sprite == null)
        {
            mesh.AddRect(Texture.White, Filled(area, out _), new Rect(0, 0, 1, 1), Colour);
            return;
        }
        switch (Type)
        {
            case ImageType.Sliced when sprite.Border != default:
                ImageMesh.AddSliced(mesh, sprite, area, Colour, BorderScale, FillsCentre);
                break;
            case ImageType.Filled when FillDirection == FillDirection.Clockwise:
                ImageMesh.AddSector(mesh, sprite, area, Colour, FillAmount);
                break;
            default:
                if (KeepsAspect)
                    area = Fit(area, sprite.Size);
                var shown = Type == ImageType.Filled ? Filled(area, out var share) : All(area, out share);
                var uv = sprite.Uv;
                uv = new Rect(uv.X + (share.X * uv.Width), uv.Y + (share.Y * uv.Height), share.Width * uv.Width, share.Height * uv.Height);
                mesh.AddRect(sprite.Texture, shown, uv, Colour);
                break;
        }
    }

    private static Rect All(Rect area, out Rect share)
    {
        share = new Rect(0, 0, 1, 1);
        return area;
    }

    private static Rect Fit(Rect area, Vector2 size)
    {
        var scale = Math.Min(area.Width / size.X, area.Height / size.Y);
        size *= scale;
        return new Rect(area.Centre.X - (size.X / 2), area.Centre.Y - (size.Y / 2), size.X, size.Y);
    }

    private Rect Filled(Rect area, out Rect share)
    {
        var amount = Type == ImageType.Filled ? FillAmount : 1;
        share = FillDirection switch
        {
            FillDirection.RightToLeft => new Rect(1 - amount, 0, amount, 1),
            FillDirection.BottomToTop => new Rect(0, 0, 1, amount),
            FillDirection.TopToBottom => new Rect(0, 1 - amount, 1, amount),
            _ => new Rect(0, 0, amount, 1),
        };
        return new Rect(area.X + (share.X * area.Width), area.Y + (share.Y * area.Height), share.Width * area.Width, share.Height * area.Height);
    }
}
