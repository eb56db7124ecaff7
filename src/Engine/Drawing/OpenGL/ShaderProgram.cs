/*
 * Builds an OpenGL program from a fixed vertex shader and a fragment shader joined from three
 * texts: the shared inputs, the caller's paint function and a main that calls it. The constructor
 * compiles and links at once, falling back to a pink paint function on failure. Use makes the
 * program current and uploads the view matrix. Set and SetTexture write to whichever program is
 * current, so Use has to come before them.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Harborside.Engine;

/// <summary>A compiled shader program. If the shader doesn't compile, logs the error and draws everything in pink.</summary>
internal sealed unsafe class ShaderProgram
{
    /// <summary>
    /// The tint is the paint colour with its alpha multiplied in: (1, 0, 0, 0.5) becomes (0.5, 0,
    /// 0, 0.5). The place skips the view matrix, so clip rectangles are in the units of the vertex
    /// positions.
    /// </summary>
    private const string VertexText = """
        #version 330 core
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 paintColour;
        layout(location = 3) in float layer;
        uniform mat4 view;
        out vec3 texel;
        out vec4 colour;
        out vec4 tint;
        out vec2 place;
        void main()
        {
            gl_Position = view * vec4(position, 1);
            texel = vec3(uv.x, 1 - uv.y, layer);
            colour = paintColour;
            tint = vec4(paintColour.rgb * paintColour.a, paintColour.a);
            place = position.xy;
        }
        """;

    /// <summary>
    /// The empty last line ends this text with a line break, so the caller's text starts on a line
    /// of its own.
    /// </summary>
    private const string FragmentInputs = """
        #version 330 core
        uniform sampler2DArray picture;
        in vec3 texel;
        in vec4 colour;
        in vec4 tint;
        in vec2 place;
        out vec4 pixel;

        """;

    private const string PlainMain = "\nvoid main() { pixel = paint(); }";

    // Clips to a rectangle with rounded corners, by the distance from its edge, which is blended over one pixel. The left and right sides
    // can fade out over a longer distance.
    private const string ShapedMain = """

        uniform vec4 clipArea;
        uniform vec4 clipRadius;
        uniform vec4 clipFade;
        void main()
        {
            vec2 outside = abs(place - clipArea.xy) - clipArea.zw + clipRadius.x;
            float distance = length(max(outside, 0)) + min(max(outside.x, outside.y), 0) - clipRadius.x;
            vec2 inside = vec2(place.x - clipArea.x, clipArea.x - place.x) + clipArea.z;
            vec2 fade = clamp(inside / max(clipFade.xy, 0.0001), 0, 1);
            pixel = paint() * clamp(0.5 - distance / fwidth(distance), 0, 1) * fade.x * fade.y;
        }
        """;

    private readonly GL _gl;
    private readonly uint _id;
    private readonly int _view;
    /// <summary>
    /// Also keeps the -1 of names that the program doesn't have; OpenGL ignores values set there.
    /// </summary>
    private readonly Dictionary<string, int> _uniforms = [];

    public ShaderProgram(GL gl, Shader shader, bool isShaped)
    {
        _gl = gl;
        var ending = isShaped ? ShapedMain : PlainMain;
        if (!TryBuild(FragmentInputs + shader.Text + ending, out _id, out var error))
        {
            Log.Error($"[Shader] {shader.Name} doesn't compile: {error.Trim()}");
            // Replaces the failed program's id. Multiplying by the picture's alpha keeps its
            // transparent parts transparent, and the same ending keeps the clipping.
            TryBuild(FragmentInputs + "vec4 paint() { return vec4(1, 0, 1, 1) * texture(picture, texel).a; }" + ending, out _id, out _);
        }
        _view = gl.GetUniformLocation(_id, "view");
    }

    public void Use(in Matrix4x4 view)
    {
        _gl.UseProgram(_id);
        // Not transposed: OpenGL reads the rows as columns, which turns a matrix for row vectors
        // into one for the shader's view * position.
        fixed (Matrix4x4* matrix = &view)
            _gl.UniformMatrix4(_view, 1, false, (float*)matrix);
    }

    public void Set(string name, Vector4 value) => _gl.Uniform4(Find(name), value.X, value.Y, value.Z, value.W);

    public void SetTexture(string name, int unit) => _gl.Uniform1(Find(name), unit);

    private int Find(string name)
    {
        if (!_uniforms.TryGetValue(name, out var place))
            _uniforms[name] = place = _gl.GetUniformLocation(_id, name);
        return place;
    }

    private bool TryBuild(string text, out uint program, out string error)
    {
        program = _gl.CreateProgram();
        var corners = Compile(ShaderType.VertexShader, VertexText);
        var pixels = Compile(ShaderType.FragmentShader, text);
        _gl.AttachShader(program, corners);
        _gl.AttachShader(program, pixels);
        _gl.LinkProgram(program);
        error = _gl.GetShaderInfoLog(pixels) + _gl.GetProgramInfoLog(program);
        // Attached shaders are only marked here and go away with the program.
        _gl.DeleteShader(corners);
        _gl.DeleteShader(pixels);
        // A shader that didn't compile makes linking fail too, so this one check covers both
        // steps.
        return _gl.GetProgram(program, ProgramPropertyARB.LinkStatus) != 0;
    }

    private uint Compile(ShaderType type, string text)
    {
        var id = _gl.CreateShader(type);
        _gl.ShaderSource(id, text);
        _gl.CompileShader(id);
        return id;
    }
}
