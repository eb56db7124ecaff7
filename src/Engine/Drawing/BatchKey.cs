using System.Runtime.CompilerServices;

namespace Harborside.Engine;

/// <summary>What all meshes of a batch have in common. Materials and masks are compared by reference.</summary>
internal readonly struct BatchKey(Texture texture, Material material, ClipArea? clip) : IEquatable<BatchKey>
{
    public readonly Texture Texture = texture;
    public readonly Material Material = material;
    public readonly ClipArea? Clip = clip;

    /// <summary>Increases when the texture or the material changes in place.</summary>
    public long Version
    {
        get
        {
            var version = (long)Texture.Version + Material.Version;
            foreach (var (_, texture) in Material.Textures)
                version += texture.Version;
            return version;
        }
    }

    /// <summary>Whether the batch samples the blurred backdrop, which changes with everything behind it.</summary>
    public bool UsesBackdrop => Texture == Texture.BlurredBackdrop || Material.Textures.ContainsValue(Texture.BlurredBackdrop);

    public static bool operator ==(in BatchKey a, in BatchKey b) =>
        ReferenceEquals(a.Texture, b.Texture) && ReferenceEquals(a.Material, b.Material) && ReferenceEquals(a.Clip, b.Clip);

    public static bool operator !=(in BatchKey a, in BatchKey b) => !(a == b);

    public bool Equals(BatchKey other) => this == other;

    public override bool Equals(object? obj) => obj is BatchKey other && this == other;

    public override int GetHashCode() =>
        HashCode.Combine(RuntimeHelpers.GetHashCode(Texture), RuntimeHelpers.GetHashCode(Material), RuntimeHelpers.GetHashCode(Clip));
}
