using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Draws the objects below its own render root on the screen. It looks along the z axis. Points on the screen are in pixels from the lower
/// left corner.
/// </summary>
public sealed class Camera : Component
{
    // With perspective, objects in front of the ground are drawn larger, up to this factor.
    private const float ForegroundScale = 1.2f;

    /// <summary>Later cameras draw over earlier ones.</summary>
    public int SortingOrder { get; set; }

    /// <summary>Half of the visible height in world units, for a camera without perspective.</summary>
    public float HalfHeight { get; set; } = 540;

    /// <summary>The vertical angle of view in degrees; 0 for a camera without perspective.</summary>
    public float FieldOfView { get; set; }

    /// <summary>The colour behind everything. Without one, the camera draws over the pictures of earlier cameras.</summary>
    public Colour? Background { get; set; }

    /// <summary>The area that the camera fills, in pixels: the whole screen.</summary>
    public Rect PixelArea => Rect.Between(Vector2.Zero, Application.Current.Screen.Size);

    /// <summary>Width divided by height.</summary>
    public float Aspect => PixelArea.Width / PixelArea.Height;

    /// <summary>Whether the camera covers everything that earlier cameras draw on the screen.</summary>
    internal bool HidesOthers { get; set; }

    /// <summary>The draw list of the current frame.</summary>
    internal DrawList List { get; private set; } = new();

    /// <summary>The draw list of the frame before.</summary>
    internal DrawList LastList { get; private set; } = new();

    /// <summary>The part of the world that is visible at a depth.</summary>
    public Rect GetView(float depth = 0)
    {
        var position = Transform.WorldPosition;
        var half = HalfSizeAt(depth - position.Z);
        return new Rect(position.X - half.X, position.Y - half.Y, half.X * 2, half.Y * 2);
    }

    /// <summary>
    /// How many pixels show one world unit at a depth, along one side. With perspective, for objects that are a little nearer.
    /// </summary>
    public float GetPixelsPerUnit(float depth = 0) => PixelArea.Height / GetView(depth).Height * (FieldOfView > 0 ? ForegroundScale : 1);

    public Vector2 WorldToScreen(Vector3 point)
    {
        var view = GetView(point.Z);
        var area = PixelArea;
        return area.Min + ((new Vector2(point.X, point.Y) - view.Min) / view.Size * area.Size);
    }

    public Rect WorldToScreen(Rect area) =>
        Rect.Between(WorldToScreen(new Vector3(area.Min, 0)), WorldToScreen(new Vector3(area.Max, 0)));

    /// <summary>The point of the world at a depth that is seen at a point of the screen.</summary>
    public Vector2 ScreenToWorld(Vector2 point, float depth = 0)
    {
        var view = GetView(depth);
        var area = PixelArea;
        return view.Min + ((point - area.Min) / area.Size * view.Size);
    }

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
        List.ReserveLike(LastList);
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
