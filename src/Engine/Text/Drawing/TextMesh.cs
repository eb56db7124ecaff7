using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// The quads of a text, with four vertices each: upper left, upper right, lower right, lower left. Shadows come first, then outlines, then
/// letters. In the letters, every character of the text has one quad, in the order of the text; those of spaces and markup have no area.
/// Further quads of a character follow at the end.
/// </summary>
public sealed class TextMesh
{
    private const float CornerRadius = 0.075f;
    private const float CornerStroke = 0.011f;

    // The outline is a little lower than the letters, which makes them look thick.
    private const float OutlineDrop = 0.035f;

    private readonly List<Vertex> _vertices = [];
    private readonly List<(int Character, Texture? Texture)> _quads = [];
    private readonly List<TextMeshPart> _parts = [];

    public ReadOnlySpan<Vertex> Vertices => CollectionsMarshal.AsSpan(_vertices);

    /// <summary>Usually one, because a texture contains some thousand letters.</summary>
    public ReadOnlySpan<TextMeshPart> Parts => CollectionsMarshal.AsSpan(_parts);

    /// <summary>The first vertex of the letters, after those of shadows and outlines.</summary>
    public int FirstLetterVertex { get; private set; }

    /// <summary>Returns the character of the text to which a vertex belongs, in any layer.</summary>
    public int GetCharacter(int vertex) => _quads[vertex / 4].Character;

    /// <param name="pixelsPerUnit">Pixels of the screen for each unit of the layout, because glyphs are drawn at their real size.</param>
    public void Build(TextLayout layout, GlyphAtlas atlas, in TextPaint paint, float pixelsPerUnit = 1)
    {
        _vertices.Clear();
        _quads.Clear();

        var alpha = paint.Colour.A;
        var letters = paint.OutlineWidth > 0 ? new GlyphShape(CornerStroke, CornerRadius, 0) : default;
        var outline = letters with { Stroke = letters.Stroke + paint.OutlineWidth };
        if (paint.ShadowColour.A > 0)
            AddBackground(outline with { Blur = paint.ShadowBlur }, paint.ShadowOffset, paint.ShadowColour);
        if (paint.OutlineWidth > 0)
            AddBackground(outline, new Vector2(0, -OutlineDrop), paint.OutlineColour);

        FirstLetterVertex = _vertices.Count;
        for (var character = 0; character < layout.CharacterCount; character++)
            _quads.Add((character, null));
        CollectionsMarshal.SetCount(_vertices, _quads.Count * 4);
        var foot = (paint.BaselineColour ?? paint.Colour).WithAlpha(alpha);
        new TextLayer(this, atlas, pixelsPerUnit) { Shape = letters, CapitalColour = paint.Colour, BaselineColour = foot }.Add(layout);
        CollapseEmptyQuads();
        FindParts();

        void AddBackground(GlyphShape shape, Vector2 offset, Colour colour)
        {
            colour = colour.WithAlpha(colour.A * alpha);
            new TextLayer(this, atlas, pixelsPerUnit)
            {
                Shape = shape,
                Offset = offset,
                CapitalColour = colour,
                BaselineColour = colour,
                IsBackground = true,
            }.Add(layout);
        }
    }

    internal void AddQuad(int character, in GlyphPicture picture, Rect area, uint upperColour, uint lowerColour, bool isLetter)
    {
        var quad = (FirstLetterVertex / 4) + character;
        if (!isLetter || _quads[quad].Texture != null)
        {
            quad = _quads.Count;
            _quads.Add(default);
            CollectionsMarshal.SetCount(_vertices, _quads.Count * 4);
        }
        _quads[quad] = (character, picture.Texture);

        const float Across = 1f / GlyphPage.Width;
        const float Down = 1f / GlyphPage.Height;
        var (left, top) = (picture.X * Across, 1 - (picture.Y * Down));
        var (right, bottom) = (left + (picture.Width * Across), top - (picture.Height * Down));
        var vertices = CollectionsMarshal.AsSpan(_vertices).Slice(quad * 4, 4);
        vertices[0] = new Vertex(new Vector2(area.X, area.Top), new Vector2(left, top), upperColour);
        vertices[1] = new Vertex(new Vector2(area.Right, area.Top), new Vector2(right, top), upperColour);
        vertices[2] = new Vertex(new Vector2(area.Right, area.Y), new Vector2(right, bottom), lowerColour);
        vertices[3] = new Vertex(new Vector2(area.X, area.Y), new Vector2(left, bottom), lowerColour);
    }

    /// <summary>
    /// Quads of characters without a picture shrink to a point beside the letter before, so that they don't enlarge the bounds of the text.
    /// </summary>
    private void CollapseEmptyQuads()
    {
        var first = FirstLetterVertex / 4;
        var start = _quads.FindIndex(first, quad => quad.Texture != null);
        var point = new Vertex(start < 0 ? default : _vertices[(start * 4) + 3].Position, Vector2.Zero, 0);
        for (var quad = first; quad < _quads.Count; quad++)
        {
            var vertices = CollectionsMarshal.AsSpan(_vertices).Slice(quad * 4, 4);
            if (_quads[quad].Texture == null)
                vertices.Fill(point);
            else
                point = point with { Position = vertices[2].Position };
        }
    }

    private void FindParts()
    {
        _parts.Clear();
        var start = 0;
        Texture? texture = null;
        for (var quad = 0; quad < _quads.Count; quad++)
        {
            var next = _quads[quad].Texture ?? texture;
            if (texture != null && next != texture)
            {
                _parts.Add(new TextMeshPart(texture, start * 4, (quad - start) * 4));
                start = quad;
            }
            texture = next;
        }
        if (texture != null)
            _parts.Add(new TextMeshPart(texture, start * 4, (_quads.Count - start) * 4));
    }
}
