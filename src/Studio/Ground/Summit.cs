using System.Numerics;

namespace Harborside.Studio;

/// <summary>What rises around the highest point of a mountain.</summary>
/// <param name="Reach">How far it is to its foot, about.</param>
public abstract record Summit(Vector2 Place, float Reach, float Height)
{
    public abstract float HeightAt(Vector2 p);

    /// <summary>Nothing in nature is straight.</summary>
    protected static Vector2 Bent(Vector2 p, float density, float reach) =>
        p + new Vector2(Noise.Cloud(p * density, 31) - 0.5f, Noise.Cloud(p * density, 32) - 0.5f) * reach;
}
