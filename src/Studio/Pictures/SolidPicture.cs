using System.Numerics;

namespace Harborside.Studio;

/// <summary>A traced mesh, or the frames of one that moves. The pivot is a place in tile units.</summary>
public sealed record SolidPicture(Category Category, string Name, Vector3 Pivot, Func<IReadOnlyList<Mesh>> Build)
    : PictureRecipe(Category, Name)
{
    protected override void Describe(Fingerprint fingerprint)
    {
        fingerprint.Add(SpriteRenderer.Version).Add(Quality.Final.Samples).Add(Quality.Final.ScatterRays).Add(Pivot);
        foreach (var mesh in Build()) mesh.Describe(fingerprint);
    }

    protected override IReadOnlyList<Layer> Draw() =>
        [.. Build().AsParallel().AsOrdered().Select(m => SpriteRenderer.Render(m, Quality.Final).SeenFrom(Pivot, Layer.Tile))];
}

/// <summary>What a mesh throws on the ground. It is soft, so half the pixels are enough.</summary>
public sealed record ShadowPicture : PictureRecipe
{
    private readonly Vector3 _pivot;
    private readonly Func<IReadOnlyList<Mesh>> _build;

    public ShadowPicture(SolidPicture of) : base(of.Category, of.Name + "-shadow") =>
        (_pivot, _build, PixelsPerUnit) = (of.Pivot, of.Build, of.PixelsPerUnit / GroundShadow.Scale);

    protected override void Describe(Fingerprint fingerprint)
    {
        fingerprint.Add(GroundShadow.Version).Add(_pivot);
        foreach (var mesh in _build()) mesh.DescribeForm(fingerprint);
    }

    protected override IReadOnlyList<Layer> Draw() =>
        [.. _build().AsParallel().AsOrdered().Select(m => GroundShadow.Render(m).SeenFrom(_pivot, Layer.Tile / GroundShadow.Scale))];
}
