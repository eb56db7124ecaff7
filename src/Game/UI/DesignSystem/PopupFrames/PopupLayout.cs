namespace Harborside.Game.UI;

/// <summary>
/// The places of everything in a window: ribbon over the upper edge, content, answers in the lowest row, tabs at the side.
/// </summary>
public sealed class PopupLayout(
    Component sheet, Component content, Component? footer, Component ribbon, Component title, Component? close, Component? tabs)
    : LayoutGroup
{
    public const float Frame = 12, RibbonHeight = 84, TabWidth = 168;

    private const float Above = 72, RibbonAbove = 42, LeastRibbon = 400, AroundTitle = 70, AroundRibbon = 220, TabsAbove = 56;

    // Up to here a window is high enough for all its tabs. More than four get lower.
    private const float HighestForTabs = 576;

    // What the content lies in where the window is too low for it.
    private SceneObject? _scrolled;
    private bool _isCut;

    private SceneObject Middle => _scrolled ?? content.Object;

    private float Below => footer == null ? Build.Edge : Build.Edge - 4;

    // In a low window the ribbon and the answers stay, and what lies between them scrolls.
    protected override void OnUpdate()
    {
        if (!_isCut || _scrolled != null)
            return;
        var place = content.Object.SiblingIndex;
        _scrolled = Build.Scrolled(content).Object;
        _scrolled.SetParent(Object);
        _scrolled.SiblingIndex = place;
    }

    protected override LayoutSize Measure(Axis axis)
    {
        var inner = Middle.GetLayoutSize(axis).Preferred;
        if (axis == Axis.Horizontal)
            return new LayoutSize(0, inner + (2 * Build.Edge), -1);
        var answers = footer == null ? 0 : Build.Far + footer.Object.GetLayoutSize(axis).Preferred;
        var side = tabs == null ? 0 : (2 * TabsAbove) + tabs.Object.GetLayoutSize(axis).Preferred;
        var height = Math.Max(Above + inner + answers + Below, Math.Min(side, HighestForTabs));
        return new LayoutSize(height, height, -1);
    }

    protected override void Place(Axis axis)
    {
        var room = GetRoom(axis);
        PlaceChild(sheet.Object, axis, 0, room);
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
        if (footer != null)
        {
            var wanted = Placement.AcrossOf(footer.Object, Across) == CrossAlignment.Fill ? inner : footer.Object.GetLayoutSize(Across).Preferred;
            var width = Math.Min(inner, wanted);
            PlaceChild(footer.Object, Across, (room - width) / 2, width);
        }
        if (tabs != null)
            PlaceChild(tabs.Object, Across, TextDirection.IsRightToLeft ? room - SideTab.Inside : -TabWidth, TabWidth + SideTab.Inside);
        var band = Math.Min(Math.Max(title.Object.GetLayoutSize(Across).Preferred + (2 * AroundTitle), LeastRibbon), room - AroundRibbon);
        PlaceChild(ribbon.Object, Across, (room - band) / 2, band);
        if (close != null)
            PlaceChild(close.Object, Across, TextDirection.IsRightToLeft ? -22 : room - 50, 72);
    }

    private void PlaceDown(float room)
    {
        const Axis Down = Axis.Vertical;
        var foot = Below;
        if (footer != null)
        {
            var height = footer.Object.GetLayoutSize(Down).Preferred;
            PlaceChild(footer.Object, Down, room - foot - height, height);
            foot += height + Build.Far;
        }
        PlaceChild(Middle, Down, Above, room - Above - foot);
        _isCut = Middle.GetLayoutSize(Down).Min > room - Above - foot + 1;
        if (tabs != null)
            PlaceChild(tabs.Object, Down, TabsAbove, room - (2 * TabsAbove));
        PlaceChild(ribbon.Object, Down, -RibbonAbove, RibbonHeight);
        if (close != null)
            PlaceChild(close.Object, Down, -22, 72);
    }
}
