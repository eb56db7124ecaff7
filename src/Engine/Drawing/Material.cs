using System.Numerics;

namespace Harborside.Engine;

/// <summary>A shader with its values. Meshes are only drawn together if they share the same instance, so create few.</summary>
public sealed class Material(Shader shader)
{
    public static readonly Material Plain = new(Shader.Plain);

    /// <summary>Draws nothing, but copies what the mesh would cover into <see cref="Texture.Behind"/>.</summary>
    internal static readonly Material KeepsBehind = new(Shader.Plain);

    /// <summary>Draws <see cref="Texture.Behind"/> where it was copied from.</summary>
    internal static readonly Material ShowsBehind = new(Shader.SamePlace);

    public Shader Shader { get; } = shader;

    /// <summary>Whether masks above a UI graphic clip it.</summary>
    public bool IsMaskable { get; init; } = true;

    /// <summary>The colour that replaces pure red, for <see cref="Shader.Recoloured"/>.</summary>
    public Colour RedChannel { init => Set("_RedChannel", value); }

    public Colour GreenChannel { init => Set("_GreenChannel", value); }

    public Colour BlueChannel { init => Set("_BlueChannel", value); }

    /// <summary>Increases with every change.</summary>
    internal int Version { get; private set; }

    internal Dictionary<string, Vector4> Numbers { get; } = [];

    internal Dictionary<string, Texture> Textures { get; } = [];

    /// <summary>Sets a value that the shader reads by this name, from the next frame on.</summary>
    public void Set(string name, Colour value) => Set(name, value.ToVector());

    public void Set(string name, float value) => Set(name, new Vector4(value));

    public void Set(string name, Vector4 value)
    {
        if (Numbers.TryGetValue(name, out var last) && last == value)
            return;
        Numbers[name] = value;
        Version++;
    }

    public void Set(string name, Texture value)
    {
        Textures[name] = value;
        Version++;
    }
}
