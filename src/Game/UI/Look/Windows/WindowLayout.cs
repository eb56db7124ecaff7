namespace Harborside.Game.UI;

/// <summary>
/// The places of everything in a window: ribbon over the upper edge, content, answers in the lowest row, tabs at the side.
/// </summary>
public sealed class WindowLayout : LayoutGroup
{
    public const float Frame = 12, RibbonHeight = 84, TabWidth = 168;

    private const float Above = 72, RibbonAbove = 42, LeastRibbon = 400, AroundTitle = 70, AroundRibbon = 220, TabsAbove = 56;

    // What the content lies in where the window is too low for it.
    private SceneObject? _scrolled;
    private bool _isCut;

    public required SceneObject Sheet { get; init; }

    public required Component Content { get; init; }

    public required SceneObject Ribbon { get; init; }

    public required SceneObject Title { get; init; }

    public SceneObject? Footer { get; init; }

    public SceneObject? Close { get; init; }

    public SceneObject? Tabs { get; init; }

    private SceneObject Middle => _scrolled ?? Content.Object;

    private float Below => Footer == null ? Build.Edge : Build.Edge - 4;

    // In a low window the ribbon and the answers stay, and what lies between them scrolls.
    protected override void OnUpdate()
    {
        if (!_isCut || _scrolled != null)
            return;
        var place = Content.Object.SiblingIndex;
        _scrolled = Build.Scrolled(Content).Object;
        _scrolled.SetParent(Object);
        _scrolled.SiblingIndex = place;
    }

    protected override LayoutSize Measure(Axis axis)
    {
        var content = Middle.GetLayoutSize(axis).Preferred;
        if (axis == Axis.Horizontal)
            return new LayoutSize(0, content + (2 * Build.Edge), -1);
        var footer = Footer == null ? 0 : Build.Far + Footer.GetLayoutSize(axis).Preferred;
        var height = Above + content + footer + Below;
        return new LayoutSize(height, height, -1);
    }

    protected override void Place(Axis axis)
    {
        var room = GetRoom(axis);
        PlaceChild(Sheet, axis, 0, room);
        if (axis == Axis.Horizontal)
            PlaceAcross(room);
        else
            PlaceDown(room);
    }

    private void PlaceAcross(float room)
    {
        const Axis Across = Axis.Horizontal;
        var inner = room - (2 * Build.Edge);
        PlaceChild(Middle, Across, Build.Edge, inner);
        if (Footer != null)
        {
            var width = Placement.AcrossOf(Footer, Across) == Stand.Fill ? inner : Math.Min(inner, Footer.GetLayoutSize(Across).Preferred);
            PlaceChild(Footer, Across, (room - width) / 2, width);
        }
        if (Tabs != null)
            PlaceChild(Tabs, Across, Reading.IsRightToLeft ? room - Tongue.Inside : -TabWidth, TabWidth + Tongue.Inside);
        var ribbon = Math.Min(Math.Max(Title.GetLayoutSize(Across).Preferred + (2 * AroundTitle), LeastRibbon), room - AroundRibbon);
        PlaceChild(Ribbon, Across, (room - ribbon) / 2, ribbon);
        if (Close != null)
            PlaceChild(Close, Across, Reading.IsRightToLeft ? -22 : room - 50, 72);
    }

    private void PlaceDown(float room)
    {
        const Axis Down = Axis.Vertical;
        var foot = Below;
        if (Footer != null)
        {
            var height = Footer.GetLayoutSize(Down).Preferred;
            PlaceChild(Footer, Down, room - foot - height, height);
            foot += height + Build.Far;
        }
        PlaceChild(Middle, Down, Above, room - Above - foot);
        _isCut = Middle.GetLayoutSize(Down).Min > room - Above - foot + 1;
        if (Tabs != null)
            PlaceChild(Tabs, Down, TabsAbove, room - (2 * TabsAbove));
        PlaceChild(Ribbon, Down, -RibbonAbove, RibbonHeight);
        if (Close != null)
            PlaceChild(Close, Down, -22, 72);
    }
}
