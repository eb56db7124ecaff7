using System.Numerics;

namespace Harborside.Engine;

/// <summary>Lets pointers hit an object of the world. Of colliders that overlap, the one drawn in front is hit.</summary>
public abstract class Collider : Component
{
    /// <summary>
    /// The renderer whose drawing order decides which collider is in front. By default the first on the object or its children.
    /// </summary>
    public Renderer? Renderer { get; set; }

    /// <summary>The bounding box, in local coordinates.</summary>
    public abstract Rect Bounds { get; }

    internal SortKey SortKey => (Renderer ??= Object.GetInChildren<Renderer>().FirstOrDefault())?.FindKey() ?? default;

    public bool IsHit(Vector2 world)
    {
        var point = Transform.ToLocal(world);
        return Bounds.Contains(point) && Contains(point);
    }

    protected abstract bool Contains(Vector2 point);

    protected internal override void OnCreated() => Application.Current.Events.HitTester.Add(this);

    protected internal override void OnDestroyed() => Application.Current.Events.HitTester.Remove(this);
}

public sealed class BoxCollider : Collider
{
    public required Rect Area { get; set; }

    public override Rect Bounds => Area;

    protected override bool Contains(Vector2 point) => true;
}

/// <summary>One or more polygons, combined by the even-odd rule: one inside another is a hole.</summary>
public sealed class PolygonCollider : Collider
{
    private Rect _bounds;

    public required IReadOnlyList<Vector2[]> Paths
    {
        get;
        set
        {
            field = value;
            _bounds = FindBounds(value);
        }
    }

    public override Rect Bounds => _bounds;

    protected override bool Contains(Vector2 point)
    {
        var isInside = false;
        for (var number = 0; number < Paths.Count; number++)
        {
            if (IsInside(Paths[number], point))
                isInside = !isInside;
        }
        return isInside;
    }

    private static Rect FindBounds(IReadOnlyList<Vector2[]> paths)
    {
        Vector2? least = null, most = null;
        foreach (var path in paths)
        {
            foreach (var point in path)
                (least, most) = (Vector2.Min(least ?? point, point), Vector2.Max(most ?? point, point));
        }
        return Rect.Between(least ?? default, most ?? default);
    }

    private static bool IsInside(ReadOnlySpan<Vector2> path, Vector2 point)
    {
        var isInside = false;
        for (int index = 0, last = path.Length - 1; index < path.Length; last = index++)
        {
            var (a, b) = (path[index], path[last]);
            if (a.Y > point.Y != b.Y > point.Y && point.X < ((b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y)) + a.X)
                isInside = !isInside;
        }
        return isInside;
    }
}
