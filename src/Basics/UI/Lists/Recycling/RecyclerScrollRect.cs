using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>
/// A scrollable list that creates views only for its visible elements, and reuses them. Derive a class for each kind of list, which
/// connects the views with their elements.
/// </summary>
public abstract partial class RecyclerScrollRect<TView, TElement> : ScrollView, ILayoutController, ICultureListener
    where TView : Component
    where TElement : IRecyclerElement
{
    private readonly Queue<TView> _objectPool = [];
    private TView?[] _views = [];
    private RecyclerLayoutData? _layoutData;

    // With the additional padding.
    private RecyclerLayout _dynamicLayout = new();
    private Insets _extraPadding;
    private Vector2 _viewportSize;

    public required Template<TView> Template { get; init; }

    /// <summary>The arrangement of the elements, which can be changed at any time.</summary>
    public RecyclerLayout Layout
    {
        get;
        set
        {
            field = value;
            (IsHorizontal, IsVertical) = (value.ScrollDirection == Axis.Horizontal, value.ScrollDirection == Axis.Vertical);
            Alignment = value.ContentAlignment;
            UpdateDynamicPadding(_extraPadding);
        }
    } = new();

    /// <summary>The elements, or null before <see cref="Initialize"/>. If they change, call it again.</summary>
    public IReadOnlyList<TElement>? Elements { get; private set; }

    public bool IsInitialized => Elements != null;

    protected override float ContentHeight => _layoutData?.Size.Y ?? 0;

    public void Initialize(IReadOnlyList<TElement> elements)
    {
        Deinitialize();
        Elements = elements;
        _views = new TView?[elements.Count];
        UpdateViewportSize();
        UpdateLayout();
    }

    /// <summary>Changes the maximum number of elements per line.</summary>
    public void SetColumns(int columns) => Layout = Layout with { Columns = columns };

    /// <summary>Sets the padding that is added to that of the <see cref="Layout"/>.</summary>
    public void UpdateDynamicPadding(Insets extra)
    {
        var padding = Layout.Padding;
        _extraPadding = extra;
        _dynamicLayout = Layout with
        {
            Padding = new Insets(padding.Left + extra.Left, padding.Bottom + extra.Bottom, padding.Right + extra.Right, padding.Top + extra.Top),
        };
        if (IsInitialized)
            UpdateLayout();
    }

    /// <summary>Removes all elements. The views are kept for the next ones.</summary>
    public virtual void Deinitialize()
    {
        StopScrollRoutine();
        for (var index = 0; index < _views.Length; index++)
            PushElementView(index);
        Elements = null;
        _layoutData = null;
        _views = [];
    }

    // The height can depend on the width, which is known when the vertical axis is measured.
    void ILayoutController.Measure(Axis axis)
    {
        if (axis == Axis.Vertical && Elements != null && Viewport.Size.X != _viewportSize.X)
            _layoutData = _dynamicLayout.CalculateLayout(Elements, Viewport.Size);
    }

    // The viewport has its final size now. The content is laid out again in the same pass.
    void ILayoutController.Place(Axis axis)
    {
        if (axis != Axis.Vertical || Elements == null || Viewport.Size == _viewportSize)
            return;
        UpdateLayout();
        Application.Current.Canvases.Layout.Rebuild(Content.Object);
    }

    // The text direction may have changed.
    void ICultureListener.OnCultureChanged()
    {
        _viewportSize = default;
        OnSizeChanged();
    }

    /// <summary>Makes a view show an element. The view may have shown another one before.</summary>
    protected abstract void InitializeElementView(TView view, TElement element);

    /// <summary>Called before a view is reused. Release its subscriptions and similar things here.</summary>
    protected virtual void DeinitializeElementView(TView view)
    {
    }

    protected override void OnScrolled()
    {
        UpdateVisibleElements();
        base.OnScrolled();
    }

    protected override void OnEnabled() => OnSizeChanged();

    protected override void OnSizeChanged() => Application.Current.Canvases.Layout.Change(Object);

    private static void UpdateViewportSize()
    {
        if (!Application.Current.Canvases.Layout.IsUpdating)
            Application.Current.Canvases.UpdateNow();
    }

    private void UpdateLayout()
    {
        _viewportSize = Viewport.Size;
        _layoutData = _dynamicLayout.CalculateLayout(Elements!, _viewportSize);

        // If the text direction has changed, a horizontal list begins on the other side.
        var isTurned = IsHorizontal && Content.AnchorMin.X != _layoutData.Anchor.X;
        var turnedPosition = Position with { X = 1 - Position.X };
        Content.Pivot = _layoutData.Anchor;
        Content.AnchorMin = _layoutData.Anchor;
        Content.AnchorMax = _layoutData.Anchor;
        Content.Size = _layoutData.Size;
        Position = isTurned ? turnedPosition : Position;
        if (isTurned)
            ResetRange();
        for (var index = 0; index < _views.Length; index++)
        {
            if (_views[index] is { } view)
                Place(view, _layoutData.LayoutElements[index]);
        }
        UpdateVisibleElements();
        Application.Current.Canvases.Layout.Change(Object);
    }

    private void UpdateVisibleElements()
    {
        if (_layoutData is not { LayoutElements: var places })
            return;
        var visible = FindVisibleArea();
        for (var index = 0; index < places.Length; index++)
        {
            if (_views[index] != null && !places[index].Overlaps(visible))
                PushElementView(index);
        }
        var hasNewViews = false;
        for (var index = 0; index < places.Length; index++)
        {
            if (_views[index] != null || !places[index].Overlaps(visible))
                continue;
            PopElementView(index);
            hasNewViews = true;
        }
        if (hasNewViews)
            SortViews();
    }

    // Returns the visible area in the coordinates of the layout.
    private Rect FindVisibleArea()
    {
        var corner = new Vector2(Content.Position.X, Content.Position.Y) + Content.Rect.Min;
        var margin = Viewport.Object.Get<Mask>()?.Margin ?? default;
        var window = Viewport.Rect;
        return Rect.Between(
            window.Min - corner - new Vector2(margin.Left, margin.Bottom), window.Max - corner + new Vector2(margin.Right, margin.Top));
    }

    // Later elements are drawn over earlier ones.
    private void SortViews()
    {
        foreach (var view in _views)
        {
            if (view != null)
                view.Object.SiblingIndex = Content.Object.Children.Count;
        }
    }

    private void PopElementView(int index)
    {
        if (_objectPool.TryDequeue(out var view))
            view.Object.IsActive = true;
        else
            view = Template.Instantiate(Content.Object);
        _views[index] = view;
        Place(view, _layoutData!.LayoutElements[index]);
        InitializeElementView(view, Elements![index]);
    }

    private void PushElementView(int index)
    {
        if (_views[index] is not { } view)
            return;
        _views[index] = null;
        DeinitializeElementView(view);
        view.Object.IsActive = false;
        _objectPool.Enqueue(view);
    }

    private static void Place(TView view, Rect place)
    {
        var rect = view.Object.Rect;
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.Zero);
        rect.SizeDelta = place.Size;
        rect.AnchoredPosition = place.Min + (place.Size * rect.Pivot);
    }
}
