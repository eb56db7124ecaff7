using SkiaSharp;

namespace Harborside.Engine;

/// <summary>
/// Glyphs, painted once for each size and shape. It grows while a frame is made and is only emptied between two frames, so
/// no mesh loses its letters while others are built.
/// </summary>
/// <param name="isSeen">Whether anybody looks. Until then all glyphs have their places, but nothing is painted.</param>
public sealed class GlyphAtlas(bool isSeen = true)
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

    /// <summary>From now on somebody looks.</summary>
    internal void Show()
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

    /// <summary>Finds a place for a picture and paints it there.</summary>
    /// <param name="area">What is to be seen of the plane on which it is painted.</param>
    /// <param name="paint">Paints in white, unless it has colours.</param>
    internal GlyphPicture Paint(SKRectI area, Action<SKCanvas> paint, bool hasColours = false)
    {
        for (var index = 0; ; index++)
        {
            if (index == _pages.Count)
                _pages.Add(new GlyphPage(hasColours, isSeen));
            if (_pages[index].HasColours != hasColours || !_pages[index].TryReserve(area.Width, area.Height, out var place))
                continue;
            if (isSeen)
                _pages[index].Paint(place, area, paint);
            return new GlyphPicture(_pages[index].Texture, area.Left, -area.Top, area.Width, area.Height, place.X, place.Y);
        }
    }
}
