namespace Harborside.Engine;

/// <summary>
/// Calculates the colour of each pixel of a material. The text is GLSL for a function <c>vec4 paint()</c>, which returns a colour
/// premultiplied by alpha. It may use <c>texture(picture, texel)</c>, the vertex colour as <c>colour</c> or premultiplied as <c>tint</c>,
/// and the values of the material: numbers and colours as <c>uniform vec4</c>, textures as <c>uniform sampler2DArray</c>, read at
/// <c>vec3(x, y, 0)</c>. The first edge of <c>smoothstep</c> must be the smaller one: otherwise, the result is always 0 on some Macs.
/// </summary>
public sealed class Shader(string name, string text)
{
    /// <summary>The texture times the vertex colour.</summary>
    public static readonly Shader Plain = new("Plain", "vec4 paint() { return texture(picture, texel) * tint; }");

    /// <summary>The brightness of the texture. Only the alpha of the vertex colour counts.</summary>
    public static readonly Shader Greyscale = new("Greyscale", """
        vec4 paint()
        {
            vec4 seen = texture(picture, texel) * tint.a;
            return vec4(vec3(dot(seen.rgb, vec3(0.299, 0.587, 0.114))), seen.a);
        }
        """);

    /// <summary>The brightness of the texture times the vertex colour.</summary>
    public static readonly Shader GreyscaleTint = new("GreyscaleTint", """
        vec4 paint()
        {
            vec4 seen = texture(picture, texel);
            return vec4(vec3(dot(seen.rgb, vec3(0.299, 0.587, 0.114))), seen.a) * tint;
        }
        """);

    /// <summary>
    /// Lets light fall on the same texture behind, in the vertex colour and as strong as its alpha. As with real light, surfaces keep their
    /// own colours: only what is white or dark takes on that of the light.
    /// </summary>
    public static readonly Shader Light = new("Light", """
        vec4 paint()
        {
            vec4 seen = texture(picture, texel);
            vec3 surface = pow(seen.rgb, vec3(2.2));
            vec3 light = pow(colour.rgb, vec3(2.2)) * colour.a;
            return vec4(pow(surface + light * (0.25 * seen.a + 1.25 * surface), vec3(1 / 2.2)) - seen.rgb, 0);
        }
        """);

    /// <summary>
    /// Replaces pure red, green and blue of the texture with the material's three channel colours. Of mixed colours, it replaces only the
    /// part by which the strongest channel exceeds the second, so greys, shades and highlights stay as they are.
    /// </summary>
    public static readonly Shader Recoloured = new("Recoloured", """
        uniform vec4 _RedChannel;
        uniform vec4 _GreenChannel;
        uniform vec4 _BlueChannel;
        vec4 paint()
        {
            vec4 seen = texture(picture, texel);
            float second = max(min(seen.r, seen.g), min(max(seen.r, seen.g), seen.b));
            vec3 pure = max(seen.rgb - second, 0.0);
            vec3 others = seen.rgb - pure;
            return vec4(others + pure.r * _RedChannel.rgb + pure.g * _GreenChannel.rgb + pure.b * _BlueChannel.rgb, seen.a) * tint;
        }
        """);

    /// <summary>Adds the colour to what is behind, like light.</summary>
    public static readonly Shader Additive = new("Additive", "vec4 paint() { return vec4((texture(picture, texel) * tint).rgb, 0); }");

    /// <summary>Each pixel of the texture at the same place of the screen. Only the alpha of the vertex colour counts.</summary>
    internal static readonly Shader SamePlace = new(
        "SamePlace", "vec4 paint() { return vec4(texelFetch(picture, ivec3(gl_FragCoord.xy, 0), 0).rgb, 1) * tint.a; }");

    public string Name { get; } = name;

    internal string Text { get; } = text;
}
