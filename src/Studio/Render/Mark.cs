using System.Numerics;

namespace Harborside.Studio;

/// <summary>A place of a solid at which the game adds something that moves.</summary>
public readonly record struct Mark(string Kind, Vector3 Place, uint Colour = 0xFFFFFF);

/// <summary>What the game knows to add.</summary>
public static class Marks
{
    /// <summary>A chimney in use; the place is its mouth.</summary>
    public static void Smoke(this Mesh mesh, Vector3 place) => mesh.Marks.Add(new("smoke", place));

    /// <summary>A lamp that breathes.</summary>
    public static void Glow(this Mesh mesh, Vector3 place, uint colour = 0xFFE9A0) => mesh.Marks.Add(new("glow", place, colour));

    /// <summary>A gull that sits there and looks about. It is drawn before the whole solid, so nothing may stand in front of it.</summary>
    public static void LiveGull(this Mesh mesh, Vector3 foot) => mesh.Marks.Add(new("gull", foot));

    /// <summary>A cat that lies on an edge, with the same needs.</summary>
    public static void LiveCat(this Mesh mesh, Vector3 edge) => mesh.Marks.Add(new("cat", edge));

    /// <summary>Somebody who has time, as on the streets.</summary>
    /// <param name="picture">One in which people rest: "capBoy-wave-sw".</param>
    public static void LivePerson(this Mesh mesh, Vector3 foot, string picture) => mesh.Marks.Add(new(picture, foot));
}
