using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Position, rotation and scale of a scene object. x points to the right, y up. Everything is flat and faces the camera, so z is only a
/// depth, and objects only rotate about the z axis. Objects with a smaller z are nearer. A negative scale mirrors.
/// </summary>
public class Transform
{
    private Vector3 _position;
    private float _rotation;
    private Vector2 _scale = Vector2.One;
    private Vector2 _shift;
    private Matrix3x2 _world;
    private float _worldDepth;
    private SceneObject? _renderRoot;
    private bool _isStale = true;

    /// <summary>Null until the transform belongs to an object.</summary>
    public SceneObject Object { get; internal set; } = null!;

    public Transform? Parent { get; internal set; }

    /// <summary>Whether the object has ever had children. Without any, moving it takes less time.</summary>
    internal bool HasChildren { get; set; }

    /// <summary>Increases whenever the position in the world may have changed, so that other code only updates after that.</summary>
    public int Version { get; private set; }

    /// <summary>The position relative to the parent.</summary>
    public virtual Vector3 Position
    {
        get => _position;
        set
        {
            if (_position == value)
                return;
            _position = value;
            Invalidate();
        }
    }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation
    {
        get => _rotation;
        set
        {
            if (_rotation == value)
                return;
            _rotation = value;
            Invalidate();
        }
    }

    public Vector2 Scale
    {
        get => _scale;
        set
        {
            if (_scale == value)
                return;
            _scale = value;
            Invalidate();
        }
    }

    /// <summary>
    /// An additional offset for animations, in the parent's coordinates. Layouts and other code that sets <see cref="Position"/> don't
    /// affect it.
    /// </summary>
    public Vector2 Shift
    {
        get => _shift;
        set
        {
            if (_shift == value)
                return;
            _shift = value;
            Invalidate();
        }
    }

    /// <summary>The matrix from this object's own coordinates to those of the world.</summary>
    public ref readonly Matrix3x2 World
    {
        get
        {
            if (_isStale)
                Update();
            return ref _world;
        }
    }

    /// <summary>How much larger the object is in the world than in its own coordinates, along one side.</summary>
    public float WorldScale => MathF.Sqrt(MathF.Abs(World.GetDeterminant()));

    public float WorldDepth
    {
        get
        {
            if (_isStale)
                Update();
            return _worldDepth;
        }
    }

    /// <summary>The nearest render root, upwards from this object, see <see cref="SceneObject.IsRenderRoot"/>.</summary>
    internal SceneObject? RenderRoot
    {
        get
        {
            if (_isStale)
                Update();
            return _renderRoot;
        }
    }

    public Vector3 WorldPosition
    {
        get => new(World.M31, World.M32, WorldDepth);
        set
        {
            if (Parent is { } parent)
            {
                var local = parent.ToLocal(new Vector2(value.X, value.Y));
                Position = new Vector3(local - _shift, value.Z - parent.WorldDepth);
            }
            else
            {
                Position = value - new Vector3(_shift, 0);
            }
        }
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, World);

    public Vector2 ToLocal(Vector2 world) =>
        Matrix3x2.Invert(World, out var inverse) ? Vector2.Transform(world, inverse) : Vector2.Zero;

    internal virtual void OnParentChanged() => Invalidate();

    /// <summary>Marks the world position of this object, and of everything below it, as outdated.</summary>
    protected internal void Invalidate()
    {
        Version++;
        if (_isStale || Object == null)
            return;
        _isStale = true;
        if (!HasChildren)
            return;
        foreach (var child in Object.ChildObjects)
            child.Transform.Invalidate();
    }

    private void Update()
    {
        var position = Position + new Vector3(_shift, 0);
        if (_rotation == 0)
        {
            _world = new Matrix3x2(_scale.X, 0, 0, _scale.Y, position.X, position.Y);
        }
        else
        {
            var (sin, cos) = MathF.SinCos(_rotation * (MathF.PI / 180));
            _world = new Matrix3x2(cos * _scale.X, sin * _scale.X, -sin * _scale.Y, cos * _scale.Y, position.X, position.Y);
        }
        _worldDepth = position.Z;
        _renderRoot = Object.IsRenderRoot ? Object : null;
        if (Parent is { } parent)
        {
            if (parent._isStale)
                parent.Update();
            _world *= parent._world;
            _worldDepth += parent._worldDepth;
            _renderRoot ??= parent._renderRoot;
        }
        _isStale = false;
    }
}
