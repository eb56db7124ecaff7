using System.Numerics;

namespace Harborside.Engine;

public enum ImageType
{
    /// <summary>The whole sprite, stretched over the rectangle.</summary>
    Simple,

    /// <summary>The sprite's borders keep their width, what lies between them is stretched.</summary>
    Sliced,

    /// <summary>Only the share that <see cref="Image.FillAmount"/> says.</summary>
    Filled,
}

public enum FillDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,

    /// <summary>Around the middle, from the top.</summary>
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

    /// <summary>Shown in place of <see cref="Sprite"/> while it is set; the layout doesn't notice.</summary>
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

    /// <summary>Whether a sliced image shows what lies between its borders.</summary>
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

    /// <summary>Whether a simple image keeps the sprite's shape and stands in the middle of its rectangle.</summary>
    public bool KeepsAspect
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Pixels of the sprite for each unit, above its own; for borders that should look finer.</summary>
    public float BorderScale
    {
        get;
        set => Set(ref field, value);
    } = 1;

    /// <summary>Around the part that can be hit, in shares of the rectangle from the lower left. Without it all can.</summary>
    public Vector2[]? Outline { get; set; }

    /// <summary>
    /// How many units of its canvas show a pixel of the sprite, in length; for soft ones as many as count. Until the layout has found a place for it,
    /// a picture that doesn't keep to its size is taken to be at least as large as it was made.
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

    public override bool IsHit(Vector2 point)
    {
        var area = Object.Rect.Rect;
        return area.Contains(point) && (Outline == null || PolygonCollider.IsInside(Outline, (point - area.Min) / area.Size));
    }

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
