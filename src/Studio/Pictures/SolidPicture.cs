using System.Numerics;
using Harborside.Engine;

namespace Harborside.Studio;

/// <summary>A traced mesh, or the frames of one that moves. The pivot is a place in tile units.</summary>
public sealed record SolidPicture(Category Category, string Name, Vector3 Pivot, Func<IReadOnlyList<Mesh>> Build)
    : PictureRecipe(Category, Name)
{
    /// <summary>Describes what the meshes are made from, where making them takes long.</summary>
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
        // Only what stands on a grid has a life of its own.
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

/// <summary>What a mesh throws on the ground. It is soft, so half the pixels are enough.</summary>
public sealed record ShadowPicture : PictureRecipe
{
    private readonly SolidPicture _solid;

    public ShadowPicture(SolidPicture solid) : base(solid.Category, solid.Name + "-shadow") =>
        (_solid, PixelsPerUnit) = (solid, solid.PixelsPerUnit / GroundShadow.Scale);

    /// <summary>
    /// How tall it takes the solid to be: what is thin below and broad above would throw a shadow that lies far from its foot.
    /// </summary>
    public float Height { get; init; } = 1;

    /// <summary>One picture for all frames, where next to nothing moves.</summary>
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
