using SkiaSharp;

namespace Harborside.Engine;

/// <summary>
/// Contains glyphs, each drawn once for every size and shape. It grows during a frame and is only emptied between two frames, so that no
/// mesh loses its letters while others are built.
/// </summary>
/// <param name="isSeen">Whether glyphs are drawn. Without a window they only get their positions.</param>
public sealed class GlyphAtlas(bool isSeen = true)
{
    private const int MaxPages = 8;

    private readonly List<GlyphPage> _pages = [];
    private readonly Dictionary<(FontFace, float Size, GlyphShape), GlyphSet> _sets = [];

    /// <summary>Increases when the atlas is emptied. Every mesh must then be built again.</summary>
    public int Revision { get; private set; }

    /// <summary>Empties the atlas if it has become too large. Call it once per frame, before any mesh is built.</summary>
    public void BeginFrame()
    {
        if (_pages.Count <= MaxPages || _pages[MaxPages].IsEmpty)
            return;
        _sets.Clear();
        foreach (var page in _pages)
            page.Clear();
        Revision++;
    }

    /// <summary>Empties the atlas, and draws all further glyphs. Called when a window is opened.</summary>
    internal void StartDrawing()
    {
        isSeen = true;
        _sets.Clear();
        _pages.Clear();
        Revision++;
    }

    internal GlyphSet GetSet(FontFace face, float size, GlyphShape shape)
    {
        if (!_sets.TryGetValue((face, size, shape), out var set))
            _sets[(face, size, shape)] = set = new GlyphSet(this, face, size, shape);
        return set;
    }

    /// <summary>Finds a free place for a glyph and draws it there.</summary>
    /// <param name="area">The part of the canvas that contains the glyph.</param>
    /// <param name="paint">Draws the glyph: in white, unless it has colours.</param>
    internal GlyphPicture Paint(SKRectI area, Action<SKCanvas> paint, bool hasColours = false)
    {
        for (var index = 0; ; index++)
        {
            if (index == _pages.Count)
                _pages.Add(new GlyphPage(hasColours, isSeen));
            if (_pages[index].HasColours != hasColours || !_pages[index].TryReserve(area.Width, area.Height, out var position))
                continue;
            if (isSeen)
                _pages[index].Paint(position, area, paint);
            return new GlyphPicture(_pages[index].Texture, area.Left, -area.Top, area.Width, area.Height, position.X, position.Y);
        }
    }
}
