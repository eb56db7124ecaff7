using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Scaffolding for one storey along one side of a tile, in three stages: posts, then diagonal braces, then the planks below the next
/// storey.
/// </summary>
public sealed class Scaffolding : ICatalogue
{
    private const float Storey = 0.41f, Inset = 0.075f, Pole = 0.030f;
    private static readonly Material Tube = Paint.Metal(0xD3DDE8), Clamp = Paint.Plaster(0xF2683A), Board = Paint.Planks(0xE0A660);

    /// <summary>For each side: its start, its direction, and the direction into the tile.</summary>
    private static readonly (string Name, Vector3 Start, Vector3 Along, Vector3 Inwards)[] TileSides =
    [
        ("ne", new(0, Inset, 0), Vector3.UnitX, Vector3.UnitY),
        ("se", new(1 - Inset, 0, 0), Vector3.UnitY, -Vector3.UnitX),
        ("sw", new(0, 1 - Inset, 0), Vector3.UnitX, -Vector3.UnitY),
        ("nw", new(Inset, 0, 0), Vector3.UnitY, Vector3.UnitX),
    ];

    public IEnumerable<IStudioWork> Works =>
        from side in TileSides
        from stage in Enumerable.Range(0, 3)
        select new SolidPicture(
            Category.Site, $"scaffold-{side.Name}-{stage + 1}", new(1, 1, 0), () => [Build(side.Start, side.Along, side.Inwards, stage)]);

    private static Mesh Build(Vector3 start, Vector3 along, Vector3 inwards, int stage)
    {
        var mesh = new Mesh();
        foreach (var place in new[] { 0.25f, 0.75f })
        {
            var foot = start + along * place;
            mesh.Beam(foot, foot + Vector3.UnitZ * (Storey + 0.01f), Pole, Tube);
            if (stage > 0) mesh.Beam(foot + Vector3.UnitZ * 0.18f, foot + Vector3.UnitZ * 0.23f, Pole * 1.6f, Clamp);
        }
        if (stage > 0) mesh.Beam(start + Vector3.UnitZ * 0.205f, start + along + Vector3.UnitZ * 0.205f, Pole * 0.8f, Tube);
        if (stage == 1) mesh.Beam(start + along * 0.25f, start + along * 0.75f + Vector3.UnitZ * Storey, Pole * 0.8f, Tube);
        if (stage > 1)
            mesh.Box(start - inwards * 0.03f + Vector3.UnitZ * (Storey - 0.028f), along, inwards * 0.11f, Vector3.UnitZ * 0.028f, Board);
        return mesh;
    }
}
