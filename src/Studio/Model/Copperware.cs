using System.Numerics;

namespace Harborside.Studio;

/// <summary>Copper pipes and lava slabs for the buildings of the volcanic island.</summary>
public static class Copperware
{
    public static readonly Material Copper = Paint.Metal(0xE08A50);

    /// <summary>A plot paved with slabs of lava.</summary>
    public static Plot Yard(float size) => new(size, size, Paint.Tiles(0xB8AEB4, 0.16f), Paint.Plaster(0x8A8494));

    /// <summary>Adds a pipe along a polyline, with a flange on both sides of every bend.</summary>
    public static void Pipe(this Mesh mesh, float radius, float bend, params ReadOnlySpan<Vector3> way)
    {
        var from = way[0];
        for (var i = 1; i < way.Length; i++)
        {
            var (corner, along) = (way[i], Vector3.Normalize(way[i] - way[i - 1]));
            var to = i + 1 < way.Length ? corner - along * bend : corner;
            mesh.Turn(from, along, [new(radius, 0), new(radius, (to - from).Length())], Copper, 16);
            if (i + 1 == way.Length) return;
            var on = Vector3.Normalize(way[i + 1] - corner);
            from = corner + on * bend;
            mesh.Tube(Shaping.Bow(to, to + along * bend * 0.55f, from - on * bend * 0.55f, from), radius, Copper, 10, 16);
            foreach (var (place, axis) in new[] { (to, along), (from, on) })
                mesh.Turn(place - axis * radius * 0.2f, axis, [new(radius, 0), new(radius * 1.26f, 0), new(radius * 1.26f, radius * 0.4f),
                    new(radius, radius * 0.4f)], Copper, 16, sharp: true);
        }
    }
}
