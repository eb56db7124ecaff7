namespace Harborside.Engine;

/// <summary>How a material turns the texture's colour and the vertex colour into what is seen.</summary>
public sealed class Shader
{
    /// <summary>The texture times the vertex colour.</summary>
    public static readonly Shader Plain = new("Plain");

    /// <summary>Only the brightness of the texture.</summary>
    public static readonly Shader Greyscale = new("Greyscale");

    /// <summary>The brightness of the texture times the vertex colour.</summary>
    public static readonly Shader GreyscaleTint = new("GreyscaleTint");

    /// <summary>The texture plus the vertex colour, whose alpha doesn't count: the texture is always seen.</summary>
    public static readonly Shader AddedColour = new("AddedColour");

    /// <summary>Red, green and blue of the texture stand for the material's three channel colours.</summary>
    public static readonly Shader Recoloured = new("Recoloured");

    /// <summary>Adds light to what is behind.</summary>
    public static readonly Shader Additive = new("Additive");

    private Shader(string name) => Name = name;

    public string Name { get; }
}
