using System.Numerics;

namespace Harborside.Studio;

/// <summary>A position on a mesh at which the game adds something that moves.</summary>
public readonly record struct Mark(string Kind, Vector3 Place, uint Colour = 0xFFFFFF);

/// <summary>Adds marks for the moving things that the game knows.</summary>
public static class Marks
{
    /// <summary>Adds smoke that rises from a chimney; the position is its opening.</summary>
    public static void Smoke(this Mesh mesh, Vector3 place) => mesh.Marks.Add(new("smoke", place));

    /// <summary>Adds a lamp that slowly gets brighter and darker.</summary>
    public static void Glow(this Mesh mesh, Vector3 place, uint colour = 0xFFE9A0) => mesh.Marks.Add(new("glow", place, colour));

    /// <summary>
    /// Adds a gull that sits and looks around. The game draws it in front of the building, so nothing may stand in front of it.
    /// </summary>
    public static void LiveGull(this Mesh mesh, Vector3 foot) => mesh.Marks.Add(new("gull", foot));

    /// <summary>Adds a cat that lies on an edge. As for the gull, nothing may stand in front of it.</summary>
    public static void LiveCat(this Mesh mesh, Vector3 edge) => mesh.Marks.Add(new("cat", edge));

    /// <summary>Adds a resting pedestrian, as on the roads.</summary>
    /// <param name="picture">Name of a picture of a resting pedestrian: "capBoy-wave-sw".</param>
    public static void LivePerson(this Mesh mesh, Vector3 foot, string picture) => mesh.Marks.Add(new(picture, foot));
}
