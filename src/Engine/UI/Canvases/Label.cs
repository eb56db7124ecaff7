using System.Numerics;

namespace Harborside.Engine;

/// <summary>A text in a UI rectangle.</summary>
public class Label : Graphic, ILayoutElement
{
    private readonly TextLayout _layout = new();
    private readonly TextMesh _letters = new();

    // Layouts often request the same sizes: the width of the text in one line, and its height at the present width.
    private Measured _natural;
    private Measured _fitted;

    public string Text
    {
        get;
        set => SetText(ref field, value);
    } = "";

    /// <summary>The format of the text. Its area is always the rectangle.</summary>
    public TextFormat Format
    {
        get;
        set => SetText(ref field, value);
    } = new();

    /// <summary>How the letters are drawn. Their colours are multiplied by that of the graphic.</summary>
    public TextPaint Look
    {
        get;
        set => Set(ref field, value);
    } = new(Colour.White);

    LayoutSize ILayoutElement.Width => new(0, MathF.Ceiling(Measure(ref _natural, 0).X));

    LayoutSize ILayoutElement.Height
    {
        get
        {
            var height = MathF.Ceiling(Measure(ref _fitted, Object.Rect.Size.X).Y);
            return new LayoutSize(height, height);
        }
    }

    internal override bool AlignsToPixels => true;

    /// <summary>The format that is used at the moment, for labels that adapt it.</summary>
    protected internal virtual TextFormat ActualFormat => Format;

    /// <summary>Arranges the text in the present rectangle.</summary>
    public TextLayout Arrange()
    {
        _layout.Arrange(Text, ActualFormat with { Extents = Object.Rect.Size });
        return _layout;
    }

    /// <summary>Returns the character of the text to which a vertex of the mesh belongs.</summary>
    public int GetCharacter(int vertex) => _letters.GetCharacter(vertex);

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        var paint = Look;
        paint = paint with { Colour = paint.Colour * Colour, BaselineColour = paint.BaselineColour * Colour };
        _letters.Build(Arrange(), Application.Current.Canvases.Glyphs, paint, pixelsPerUnit);
        foreach (var part in _letters.Parts)
            mesh.Add(part.Texture, _letters.Vertices.Slice(part.FirstVertex, part.VertexCount));
        var corner = Object.Rect.Rect.Min;
        foreach (ref var vertex in mesh.Vertices)
            vertex.Position += new Vector3(corner, 0);
    }

    private Vector2 Measure(ref Measured last, float width)
    {
        if (Text.Length == 0)
            return Vector2.Zero;
        var format = ActualFormat with { Extents = new Vector2(width, 0), MinSize = 0, HasEllipsis = false };
        if (last.Text != Text || last.Format != format)
        {
            _layout.Arrange(Text, format);
            last = new Measured(Text, format, _layout.Size);
        }
        return last.Size;
    }

    private void SetText<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Change();
        if (IsLive)
            Application.Current.Canvases.Layout.Change(Object);
    }

    private readonly record struct Measured(string? Text, TextFormat Format, Vector2 Size);
}
