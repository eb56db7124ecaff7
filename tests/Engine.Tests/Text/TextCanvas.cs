using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborside.Engine.Tests;

/// <summary>Draws text meshes without a GPU, so that people can look at the result.</summary>
internal sealed class TextCanvas(int width, int height) : IDisposable
{
    private readonly SKBitmap _picture = new(width, height);
    private readonly GlyphAtlas _atlas = new();
    private readonly TextLayout _layout = new();
    private readonly TextMesh _mesh = new();
    private readonly Dictionary<Texture, List<Vertex>> _quads = [];

    public void Dispose() => _picture.Dispose();

    public void Fill(Rect area, Colour colour)
    {
        using var canvas = new SKCanvas(_picture);
        using var paint = new SKPaint { ColorF = new SKColorF(colour.R, colour.G, colour.B, colour.A) };
        canvas.DrawRect(area.X, height - area.Top, area.Width, area.Height, paint);
    }

    public void Write(string text, Rect area, TextFormat format, TextPaint look)
    {
        _layout.Arrange(text, format with { Extents = area.Size });
        _mesh.Build(_layout, _atlas, look);
        foreach (var part in _mesh.Parts)
        {
            if (!_quads.TryGetValue(part.Texture, out var quads))
                _quads[part.Texture] = quads = [];
            foreach (var vertex in _mesh.Vertices.Slice(part.FirstVertex, part.VertexCount))
                quads.Add(vertex with { Position = vertex.Position + new System.Numerics.Vector3(area.Min, 0) });
        }
    }

    /// <summary>Draws everything that was written, and returns the path of the picture.</summary>
    public string Save(string name)
    {
        using var canvas = new SKCanvas(_picture);
        foreach (var (texture, quads) in _quads)
            Draw(canvas, texture, quads);
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures"));
        var path = Path.Combine(folder.FullName, name);
        using var file = File.Create(path);
        _picture.Encode(file, SKEncodedImageFormat.Png, 100);
        return path;
    }

    /// <summary>Counts the pixels whose colour differs from that in the lower left corner.</summary>
    public int CountInk(Rect area)
    {
        var (left, bottom) = ((int)area.X, height - 1 - (int)area.Y);
        var (count, ground) = (0, _picture.GetPixel(left, bottom));
        for (var y = height - (int)area.Top; y <= bottom; y++)
        {
            for (var x = left; x < (int)area.Right; x++)
                count += _picture.GetPixel(x, y) == ground ? 0 : 1;
        }
        return count;
    }

    private void Draw(SKCanvas canvas, Texture texture, List<Vertex> quads)
    {
        int[] corners = [0, 1, 2, 2, 3, 0];
        Vertex[] vertices = [.. quads.Chunk(4).SelectMany(quad => corners.Select(corner => quad[corner]))];
        SKPoint[] positions = [.. vertices.Select(vertex => new SKPoint(vertex.Position.X, height - vertex.Position.Y))];
        SKPoint[] places = [.. vertices.Select(vertex => new SKPoint(vertex.Uv.X * texture.Width, (1 - vertex.Uv.Y) * texture.Height))];
        SKColor[] colours = [.. vertices.Select(vertex => vertex.Colour)
            .Select(colour => new SKColor((byte)colour, (byte)(colour >> 8), (byte)(colour >> 16), (byte)(colour >> 24)))];

        var hasColours = texture.Opacity.Length == 0;
        var type = hasColours ? SKColorType.Rgba8888 : SKColorType.Alpha8;
        using var pixels = new SKBitmap(new SKImageInfo(texture.Width, texture.Height, type, SKAlphaType.Premul));
        (hasColours ? MemoryMarshal.AsBytes(texture.Pixels) : texture.Opacity).CopyTo(pixels.GetPixelSpan());
        using var shader = pixels.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
        using var paint = new SKPaint { Shader = shader, Color = SKColors.White };
        using var mesh = SKVertices.CreateCopy(SKVertexMode.Triangles, positions, places, colours);
        canvas.DrawVertices(mesh, SKBlendMode.Modulate, paint);
    }
}
