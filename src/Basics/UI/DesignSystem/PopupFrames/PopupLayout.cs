namespace Harborside.Game.UI;

/// <summary>
/// Arranges the parts of a popup: the ribbon over the upper edge with the lines of the header below it, the content, the footer at the
/// bottom, and the tabs at the side.
/// </summary>
public sealed class PopupLayout(
    Component sheet, Component content, Component? answers, Component ribbon, PopupHeader header, Component? close, Component? tabs)
    : LayoutGroup
{
    public const float RibbonHeight = 84, TabWidth = 168;

    private const float Above = 72, LinesAbove = 58, RibbonAbove = 42, MinRibbonWidth = 400, TitlePadding = 70, RibbonMargin = 220, TabsAbove = 56;

    // A popup with only a short text would look flat if it were lower.
    private const float MinHeight = 232;

    // The popup grows with the number of tabs up to this height, which is enough for four. More tabs become lower.
    private const float MaxHeightForTabs = 576;

    // The scroll view around the content, if the popup is too low for it.
    private SceneObject? _scrollView;
    private bool _isTooLow;

    private SceneObject Middle => _scrollView ?? content.Object;

    private float LinesHeight => header.Lines.Object.GetLayoutSize(Axis.Vertical).Preferred;

    private float Top => LinesHeight > 0 ? LinesAbove + LinesHeight + Build.Near : Above;

    // Popups without an answer hide the footer.
    private Component? Footer => answers is { Object.IsActive: true } ? answers : null;

    private float Below => Footer == null ? Build.Edge : Build.Edge - 4;

    // In a low window the content becomes scrollable, between the ribbon and the footer.
    protected override void OnUpdate()
    {
        if (!_isTooLow || _scrollView != null)
            return;
        var place = content.Object.SiblingIndex;
        _scrollView = Build.Scrolled(content).Object;
        _scrollView.SetParent(Object);
        _scrollView.SiblingIndex = place;
    }

    protected override LayoutSize Measure(Axis axis)
    {
        var inner = Middle.GetLayoutSize(axis).Preferred;
        if (axis == Axis.Horizontal)
            return new LayoutSize(0, inner + (2 * Build.Edge));
        var footerHeight = Footer == null ? 0 : Build.Far + Footer.Object.GetLayoutSize(axis).Preferred;
        var least = tabs == null ? MinHeight : Math.Min((2 * TabsAbove) + tabs.Object.GetLayoutSize(axis).Preferred, MaxHeightForTabs);
        var height = Math.Max(Top + inner + footerHeight + Below, least);
        return new LayoutSize(height, height);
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
        PlaceChild(header.Lines.Object, Across, Build.Edge, inner);
        if (Footer is { } footer)
        {
            var wanted = Placement.AcrossOf(footer.Object, Across) == CrossAlignment.Fill ? inner : footer.Object.GetLayoutSize(Across).Preferred;
            var width = Math.Min(inner, wanted);
            PlaceChild(footer.Object, Across, (room - width) / 2, width);
        }
        if (tabs != null)
            PlaceChild(tabs.Object, Across, TextDirection.IsRightToLeft ? room - SideTab.Inside : -TabWidth, TabWidth + SideTab.Inside);
        var titleWidth = header.TitleText.Object.GetLayoutSize(Across).Preferred;
        var band = Math.Min(Math.Max(titleWidth + (2 * TitlePadding), MinRibbonWidth), room - RibbonMargin);
        PlaceChild(ribbon.Object, Across, (room - band) / 2, band);
        if (close != null)
            PlaceChild(close.Object, Across, TextDirection.IsRightToLeft ? -22 : room - 50, 72);
    }

    private void PlaceDown(float room)
    {
        const Axis Down = Axis.Vertical;
        var bottom = Below;
        if (Footer is { } footer)
        {
            var height = footer.Object.GetLayoutSize(Down).Preferred;
            PlaceChild(footer.Object, Down, room - bottom - height, height);
            bottom += height + Build.Far;
        }
        PlaceChild(header.Lines.Object, Down, LinesAbove, LinesHeight);
        PlaceChild(Middle, Down, Top, room - Top - bottom);
        _isTooLow = Middle.GetLayoutSize(Down).Min > room - Top - bottom + 1;
        if (tabs != null)
            PlaceChild(tabs.Object, Down, TabsAbove, room - (2 * TabsAbove));
        PlaceChild(ribbon.Object, Down, -RibbonAbove, RibbonHeight);
        if (close != null)
            PlaceChild(close.Object, Down, -22, 72);
    }
}
