namespace Harborside.Engine;

/// <summary>All canvases of the application, and what they share: the layout that is to be done, the painted letters.</summary>
public sealed class Canvases
{
    private readonly List<Canvas> _canvases = [];
    private int _shownVersion = -1;

    public Canvases() => Shapes = new ShapeAtlas(Glyphs);

    public GlyphAtlas Glyphs { get; } = new(isSeen: false);

    public LayoutQueue Layout { get; } = new();

    internal ShapeAtlas Shapes { get; }

    /// <summary>In the order from back to front.</summary>
    internal IReadOnlyList<Canvas> All => _canvases;

    /// <summary>Grows when UI objects came, went or changed places.</summary>
    internal int OrderVersion { get; private set; }

    /// <summary>Brings layout up to date at once, for those who want to measure what they have just built.</summary>
    public void UpdateNow()
    {
        for (var index = 0; index < _canvases.Count; index++)
            _canvases[index].Fit();
        Layout.Update();
    }

    internal void ChangeOrder() => OrderVersion++;

    internal void Add(Canvas canvas)
    {
        _canvases.Add(canvas);
        Sort();
    }

    internal void Remove(Canvas canvas) => _canvases.Remove(canvas);

    internal void Sort() => _canvases.Sort((a, b) => (a.SortingLayer, a.SortingOrder, a.Order).CompareTo((b.SortingLayer, b.SortingOrder, b.Order)));

    /// <summary>Brings up to date what pointers find, if anything has come or gone since the last frame.</summary>
    internal void CatchUp()
    {
        if (_shownVersion != OrderVersion)
            Refresh();
    }

    internal void Refresh()
    {
        _shownVersion = OrderVersion;
        Glyphs.BeginFrame();
        UpdateNow();
        for (var index = 0; index < _canvases.Count; index++)
            _canvases[index].Refresh();
    }
}
