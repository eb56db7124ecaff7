namespace Harborside.Engine;

/// <summary>
/// Glyphs, painted once for each size and shape. It grows while a frame is made and is only emptied between two frames, so
/// no mesh loses its letters while others are built.
/// </summary>
public sealed class GlyphAtlas
{
    private const int MostPages = 8;

    private readonly List<GlyphPage> _pages = [];
    private readonly Dictionary<(FontFace, float Size, GlyphShape), GlyphSet> _sets = [];

    /// <summary>Changes when the atlas was emptied: every mesh must then be built again.</summary>
    public int Revision { get; private set; }

    /// <summary>To be called once a frame, before any mesh is built.</summary>
    public void BeginFrame()
    {
        if (_pages.Count <= MostPages || _pages[MostPages].IsEmpty)
            return;
        _sets.Clear();
        foreach (var page in _pages)
            page.Clear();
        Revision++;
    }

    internal GlyphSet GetSet(FontFace face, float size, GlyphShape shape)
    {
        if (!_sets.TryGetValue((face, size, shape), out var set))
            _sets[(face, size, shape)] = set = new GlyphSet(this, face, size, shape);
        return set;
    }

    /// <summary>Finds a place for a picture and writes its pixels there.</summary>
    internal GlyphPicture Add(int left, int top, int width, ReadOnlySpan<uint> pixels)
    {
        var height = pixels.Length / width;
        for (var index = 0; ; index++)
        {
            if (index == _pages.Count)
                _pages.Add(new GlyphPage());
            if (!_pages[index].TryReserve(width, height, out var place))
                continue;
            _pages[index].Write(place, width, pixels);
            return new GlyphPicture(_pages[index].Texture, left, top, width, height, place.X, place.Y);
        }
    }
}
