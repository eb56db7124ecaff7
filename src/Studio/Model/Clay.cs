namespace Harborside.Studio;

public static class Clay
{
    /// <summary>A solid to intersect others with: it removes everything below y = 0, which is under water.</summary>
    public static readonly Shape AboveWater = new(p => -p.Y, new(0, 9, 0), 9);

    /// <summary>Builds a mesh from soft solids: x to the side, y up, z forward, which becomes u.</summary>
    public static Mesh Model(float size, Action<Figure> build, float fineness = 0.05f)
    {
        var (figure, mesh) = (new Figure(), new Mesh());
        build(figure);
        mesh.Cast(figure, fineness);
        return mesh.Scaled(size, System.Numerics.Vector3.Zero);
    }
}
