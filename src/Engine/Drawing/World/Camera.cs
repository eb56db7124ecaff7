using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Shows what stands on its own stage: on the screen or in a texture. It looks straight ahead, to where z grows. Points on the screen
/// are pixels from the lower left corner.
/// </summary>
public sealed class Camera : Component
{
    // Where there is depth, some things are nearer than the ground.
    private const float Nearest = 1.2f;

    /// <summary>Later cameras draw over earlier ones.</summary>
    public int SortingOrder { get; set; }

    /// <summary>Half of the height that a flat camera shows, in units of the world.</summary>
    public float HalfHeight { get; set; } = 540;

    /// <summary>The degrees between the upper and the lower edge of a camera that sees far things smaller; 0 for a flat one.</summary>
    public float FieldOfView { get; set; }

    /// <summary>Which part of the screen or texture it fills, in shares.</summary>
    public Rect Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>What lies behind everything; without one the camera draws over what is there.</summary>
    public Colour? Background { get; set; }

    /// <summary>Where it draws instead of the screen.</summary>
    public Texture? Target { get; set; }

    /// <summary>The part that it fills, in pixels.</summary>
    public Rect PixelArea
    {
        get
        {
            var size = Target == null ? Application.Current.Screen.Size : new Vector2(Target.Width, Target.Height);
            return Rect.Between(Viewport.Min * size, Viewport.Max * size);
        }
    }

    /// <summary>Width divided by height.</summary>
    public float Aspect => PixelArea.Width / PixelArea.Height;

    /// <summary>Whether nothing can be seen of what earlier cameras draw on the screen.</summary>
    internal bool HidesOthers { get; set; }

    /// <summary>What it saw last.</summary>
    internal DrawList List { get; private set; } = new();

    /// <summary>What it saw the time before.</summary>
    internal DrawList LastList { get; private set; } = new();

    /// <summary>The part of the world that it sees at a depth.</summary>
    public Rect GetView(float depth = 0)
    {
        var position = Transform.WorldPosition;
        var half = HalfSizeAt(depth - position.Z);
        return new Rect(position.X - half.X, position.Y - half.Y, half.X * 2, half.Y * 2);
    }

    /// <summary>How many pixels show a unit of the world at a depth, in length, and of what stands a little before it.</summary>
    public float GetPixelsPerUnit(float depth = 0) => PixelArea.Height / GetView(depth).Height * (FieldOfView > 0 ? Nearest : 1);

    public Vector2 WorldToScreen(Vector3 point)
    {
        var view = GetView(point.Z);
        var area = PixelArea;
        return area.Min + ((new Vector2(point.X, point.Y) - view.Min) / view.Size * area.Size);
    }

    public Rect WorldToScreen(Rect area) =>
        Rect.Between(WorldToScreen(new Vector3(area.Min, 0)), WorldToScreen(new Vector3(area.Max, 0)));

    /// <summary>The point of the world that lies at a depth behind a point of the screen.</summary>
    public Vector2 ScreenToWorld(Vector2 point, float depth = 0)
    {
        var view = GetView(depth);
        var area = PixelArea;
        return view.Min + ((point - area.Min) / area.Size * view.Size);
    }

    /// <summary>Draws one picture now, whether the camera is enabled or not.</summary>
    public void Draw() => Application.Current.Drawing.Draw(this);

    internal Matrix4x4 GetMatrix()
    {
        var position = Transform.WorldPosition;
        var half = HalfSizeAt(1);
        var matrix = new Matrix4x4(1 / half.X, 0, 0, 0, 0, 1 / half.Y, 0, 0, 0, 0, 0, 0, -position.X / half.X, -position.Y / half.Y, 0, 1);
        if (FieldOfView > 0)
            (matrix.M34, matrix.M44) = (1, -position.Z);
        return matrix;
    }

    internal DrawList BeginList()
    {
        (List, LastList) = (LastList, List);
        List.GrowLike(LastList);
        return List;
    }

    protected internal override void OnCreated() => Application.Current.Drawing.Add(this);

    protected internal override void OnDestroyed() => Application.Current.Drawing.Remove(this);

    private Vector2 HalfSizeAt(float distance)
    {
        var height = FieldOfView > 0 ? MathF.Tan(FieldOfView * MathF.PI / 360) * MathF.Max(distance, 0) : HalfHeight;
        return new Vector2(height * Aspect, height);
    }
}
