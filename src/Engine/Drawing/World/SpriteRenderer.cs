using System.Numerics;

namespace Harborside.Engine;

/// <summary>Draws a sprite at its object's position.</summary>
public sealed class SpriteRenderer : Renderer
{
    // Colours have their alpha in the highest byte.
    private const uint Opaque = 0xFF000000;

    private PlacedSprite _shown;

    // Drawn instead while the next picture is being loaded. Otherwise people would disappear for some frames when they turn.
    private PlacedSprite _former;
    private uint _colour = uint.MaxValue;

    public Sprite? Sprite
    {
        get;
        set => Set(ref field, value);
    }

    public Colour Colour
    {
        get;
        set
        {
            field = value;
            _colour = value.ToRgba();
        }
    } = Colour.White;

    /// <summary>
    /// If this is a shadow: the renderer of the object that casts it. The part of the shadow behind that object isn't drawn.
    /// </summary>
    public SpriteRenderer? Caster { get; set; }

    // Whether the opaque parts of its picture really hide everything behind them.
    private bool IsOpaque => _shown.IsUpright && Material == Material.Plain && _colour >= Opaque;

    protected internal override void Draw(DrawList list)
    {
        if (_shown.Sprite == null)
            return;
        Draw(list, _shown);
        if (_former.Sprite == null)
            return;
        if (_shown.Sprite.Texture.IsUploaded)
            _former = default;
        else
            Draw(list, _former);
    }

    // An object that reappears with another sprite must not begin with the old picture.
    protected internal override void OnDisabled()
    {
        (_shown, _former) = (default, default);
        Change();
    }

    protected override Rect Build()
    {
        if (_shown.Sprite is { Texture.IsUploaded: true } && _shown.Sprite.Texture != Sprite?.Texture)
            _former = _shown;
        ref readonly var world = ref Transform.World;
        var corner = world.Translation;
        if (Sprite == null)
        {
            _shown = default;
            return new Rect(corner.X, corner.Y, 0, 0);
        }

        var sprite = Sprite;
        var right = new Vector2(world.M11, world.M12);
        var up = new Vector2(world.M21, world.M22);
        if (sprite.Mirrored != null && (right.X * up.Y) - (right.Y * up.X) < 0)
            (sprite, right) = (sprite.Mirrored, -right);

        var bounds = sprite.Bounds;
        corner += (right * bounds.X) + (up * bounds.Y);
        right *= bounds.Width;
        up *= bounds.Height;
        _shown = new PlacedSprite(sprite, corner, right, up);
        return Rect.Around(corner, right, up);
    }

    private void Draw(DrawList list, in PlacedSprite placed)
    {
        var (sprite, texture) = (placed.Sprite!, placed.Sprite!.Texture);
        var corners = !placed.IsUpright ? sprite.WholeMesh : Caster?.Hides(sprite, Key) == true ? sprite.VisibleMeshBesideCaster : sprite.Mesh;
        var mesh = list.AddQuads(Key, texture, Material, corners.Length, placed.PixelsPerUnit);
        for (var index = 0; index < mesh.Length; index++)
        {
            ref readonly var corner = ref corners[index];
            ref var vertex = ref mesh[index];
            vertex.Position = new Vector3(placed.Corner + (placed.Right * corner.Place.X) + (placed.Up * corner.Place.Y), Depth);
            vertex.Uv = texture.ToAtlasUv(corner.Uv);
            vertex.Colour = _colour;
            vertex.Layer = texture.Layer;
        }
        if (texture.Opaque is { } opaque && !mesh.IsEmpty && IsOpaque)
            list.AddOccluder(Key, opaque, new Vector3(placed.Corner, Depth), placed.Right + placed.Up);
    }

    // Whether this sprite is drawn over its shadow. It may show another sprite than the one that casts the shadow, and a picture that isn't
    // loaded yet hides nothing.
    private bool Hides(Sprite shadow, SortKey key) =>
        IsLive && FindKey().CompareTo(key) > 0 && IsOpaque
        && _shown.Sprite?.Texture is { IsSharp: true, Origin: { } origin } && origin.Source == shadow.Caster?.Texture.Origin?.Source;

    /// <summary>A sprite at its position in the world.</summary>
    /// <param name="Corner">The lower left corner.</param>
    /// <param name="Right">From there to the lower right corner.</param>
    /// <param name="Up">From there to the upper left corner.</param>
    private readonly record struct PlacedSprite(Sprite? Sprite, Vector2 Corner, Vector2 Right, Vector2 Up)
    {
        public bool IsUpright { get; } = Right.Y == 0 && Up.X == 0 && Sprite!.IsWhole;

        public float PixelsPerUnit { get; } = Sprite!.Rectangle.Width / MathF.Max(Right.Length(), 0.001f);
    }
}
