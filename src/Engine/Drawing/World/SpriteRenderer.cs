using System.Numerics;

namespace Harborside.Engine;

/// <summary>Draws a sprite at its object's position.</summary>
public sealed class SpriteRenderer : Renderer
{
    // Colours have their alpha in the highest byte.
    private const uint Opaque = 0xFF000000;

    private Sprite? _shown;
    private Vector2 _corner;
    private Vector2 _right;
    private Vector2 _up;
    private float _pixelsPerUnit;
    private uint _colour = uint.MaxValue;
    private bool _isUpright;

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
    private bool IsOpaque => _isUpright && Material == Material.Plain && _colour >= Opaque;

    protected internal override void Draw(DrawList list)
    {
        if (_shown == null)
            return;
        var corners = !_isUpright ? _shown.WholeMesh : Caster?.Hides(_shown, Key) == true ? _shown.VisibleMeshBesideCaster : _shown.Mesh;
        var texture = _shown.Texture;
        var mesh = list.AddQuads(Key, texture, Material, corners.Length, _pixelsPerUnit);
        for (var index = 0; index < mesh.Length; index++)
        {
            ref readonly var corner = ref corners[index];
            ref var vertex = ref mesh[index];
            vertex.Position = new Vector3(_corner + (_right * corner.Place.X) + (_up * corner.Place.Y), Depth);
            vertex.Uv = texture.ToAtlasUv(corner.Uv);
            vertex.Colour = _colour;
            vertex.Layer = texture.Layer;
        }
        if (texture.Opaque is { } opaque && !mesh.IsEmpty && IsOpaque)
            list.AddOccluder(Key, opaque, new Vector3(_corner, Depth), _right + _up);
    }

    protected override Rect Build()
    {
        _shown = Sprite;
        ref readonly var world = ref Transform.World;
        _corner = world.Translation;
        if (_shown == null)
            return new Rect(_corner.X, _corner.Y, 0, 0);

        _right = new Vector2(world.M11, world.M12);
        _up = new Vector2(world.M21, world.M22);
        if (_shown.Mirrored != null && (_right.X * _up.Y) - (_right.Y * _up.X) < 0)
        {
            _shown = _shown.Mirrored;
            _right = -_right;
        }

        var bounds = _shown.Bounds;
        _corner += (_right * bounds.X) + (_up * bounds.Y);
        _right *= bounds.Width;
        _up *= bounds.Height;
        _isUpright = _right.Y == 0 && _up.X == 0 && _shown.IsWhole;
        _pixelsPerUnit = _shown.Rectangle.Width / MathF.Max(_right.Length(), 0.001f);
        return Rect.Around(_corner, _right, _up);
    }

    // Whether this sprite is drawn over its shadow. It may show another sprite than the one that casts the shadow, and a picture that isn't
    // loaded yet hides nothing.
    private bool Hides(Sprite shadow, SortKey key) =>
        IsLive && FindKey().CompareTo(key) > 0 && IsOpaque
        && _shown?.Texture is { IsSharp: true, Origin: { } origin } && origin.Source == shadow.Caster?.Texture.Origin?.Source;
}
