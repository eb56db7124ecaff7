using System.Numerics;
using Harborside.Engine;

namespace Harborside.Studio;

/// <summary>A rendered mesh, or the frames of an animated one. The pivot is a position in tiles.</summary>
public sealed record SolidPicture(Category Category, string Name, Vector3 Pivot, Func<IReadOnlyList<Mesh>> Build)
    : PictureRecipe(Category, Name)
{
    /// <summary>If set, it adds what the meshes are built from to the fingerprint, because building them takes long.</summary>
    public Action<Fingerprint>? Source { get; init; }

    protected override void Describe(Fingerprint fingerprint)
    {
        fingerprint.Add(SpriteRenderer.Version).Add(SpriteRenderer.Samples).Add(SpriteRenderer.ScatterRays).Add(Pivot);
        if (Source is not null) Source(fingerprint);
        else foreach (var mesh in Build()) mesh.Describe(fingerprint);
        foreach (var mark in FindMarks() ?? []) fingerprint.Add(mark.Kind).Add(mark.X).Add(mark.Y).Add(mark.Colour);
    }

    protected override PictureMark[]? FindMarks()
    {
        // The game adds moving parts only to things that stand on tiles.
        var marks = CanBeTapped ? Build()[0].Marks : [];
        return marks.Count == 0 ? null : [.. marks.Select(Seen)];

        PictureMark Seen(Mark mark)
        {
            var place = (Iso.Project(mark.Place, Layer.Tile) - Iso.Project(Pivot, Layer.Tile)) / PixelsPerUnit;
            return new(mark.Kind, MathF.Round(place.X, 1), MathF.Round(-place.Y, 1), mark.Colour);
        }
    }

    protected override IReadOnlyList<Layer> Draw() =>
        [.. Build().AsParallel().AsOrdered().Select(m => SpriteRenderer.Render(m).SeenFrom(Pivot, Layer.Tile))];
}

/// <summary>The shadow of a mesh on the ground, with half the resolution, because its edges are soft.</summary>
public sealed record ShadowPicture : PictureRecipe
{
    private readonly SolidPicture _solid;

    public ShadowPicture(SolidPicture solid) : base(solid.Category, solid.Name + "-shadow") =>
        (_solid, PixelsPerUnit) = (solid, solid.PixelsPerUnit / GroundShadow.Scale);

    /// <summary>
    /// Factor for the height of the mesh. Something thin below and broad above would otherwise cast a shadow far from its base.
    /// </summary>
    public float Height { get; init; } = 1;

    /// <summary>Whether all frames share one picture, because hardly anything moves.</summary>
    public bool IsStill { get; init; }

    protected override void Describe(Fingerprint fingerprint)
    {
        fingerprint.Add(GroundShadow.Version).Add(_solid.Pivot);
        if (Height != 1) fingerprint.Add(Height);
        if (_solid.Source is { } source) source(fingerprint);
        else foreach (var mesh in _solid.Build()) mesh.DescribeForm(fingerprint);
    }

    protected override IReadOnlyList<Layer> Draw() =>
    [
        .. _solid.Build().Take(IsStill ? 1 : int.MaxValue).AsParallel().AsOrdered()
            .Select(m => GroundShadow.Render(m.Lowered(Height)).SeenFrom(_solid.Pivot, Layer.Tile / GroundShadow.Scale)),
    ];
}
