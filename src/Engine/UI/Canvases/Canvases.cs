namespace Harborside.Engine;

/// <summary>All canvases of the application, with the layout queue and the glyph atlas that they share.</summary>
public sealed class Canvases
{
    private readonly List<Canvas> _canvases = [];
    private int _shownVersion = -1;

    public Canvases() => Shapes = new ShapeAtlas(Glyphs);

    public GlyphAtlas Glyphs { get; } = new(isSeen: false);

    public LayoutQueue Layout { get; } = new();

    internal ShapeAtlas Shapes { get; }

    /// <summary>From back to front.</summary>
    internal IReadOnlyList<Canvas> All => _canvases;

    /// <summary>Increases when UI objects are added, removed, activated, deactivated or reordered.</summary>
    internal int OrderVersion { get; private set; }

    /// <summary>Updates the layout at once, for code that measures objects that it has just created.</summary>
    public void UpdateNow()
    {
        for (var index = 0; index < _canvases.Count; index++)
            _canvases[index].FitToCamera();
        Layout.Update();
    }

    internal void MarkChanged() => OrderVersion++;

    internal void Add(Canvas canvas)
    {
        _canvases.Add(canvas);
        Sort();
    }

    internal void Remove(Canvas canvas) => _canvases.Remove(canvas);

    internal void Sort() => _canvases.Sort((a, b) => (a.SortingLayer, a.SortingOrder, a.Order).CompareTo((b.SortingLayer, b.SortingOrder, b.Order)));

    /// <summary>Updates what pointers can hit, if objects have been added, removed or reordered since the last frame.</summary>
    internal void RefreshIfChanged()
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
