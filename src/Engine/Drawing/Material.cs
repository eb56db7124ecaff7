namespace Harborside.Engine;

/// <summary>
/// How something is drawn. Materials are shared: what has the same one (by reference) can be drawn together, so make few of them.
/// </summary>
public sealed class Material(Shader shader)
{
    public static readonly Material Plain = new(Shader.Plain);

    public Shader Shader { get; } = shader;

    /// <summary>Whether masks above a UI graphic cut it off.</summary>
    public bool IsMaskable { get; init; } = true;

    /// <summary>What stands in place of pure red, for <see cref="Shader.Recoloured"/>.</summary>
    public Colour RedChannel { get; init; } = new(1, 0, 0);

    public Colour GreenChannel { get; init; } = new(0, 1, 0);

    public Colour BlueChannel { get; init; } = new(0, 0, 1);
}
