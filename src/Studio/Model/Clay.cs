namespace Harborside.Studio;

public static class Clay
{
    /// <summary>Cuts off what would be under water.</summary>
    public static readonly Shape AboveWater = new(p => -p.Y, new(0, 9, 0), 9);

    /// <summary>
    /// Builds something from soft solids, for meshes: x to the side, y up, z forward, which becomes u. The size is that of one unit in
    /// tiles; fineness is that of the finished net, in units.
    /// </summary>
    public static Mesh Model(float size, Action<Figure> build, float fineness = 0.05f)
    {
        var (figure, mesh) = (new Figure(), new Mesh());
        build(figure);
        mesh.Cast(figure, fineness);
        return mesh.Scaled(size, System.Numerics.Vector3.Zero);
    }
}
