namespace Harborside.Game.UI;

/// <summary>
/// Adds padding to a list that fills the screen, so that its first and last elements can be scrolled into the safe area.
/// </summary>
public sealed class RecyclerScrollRectSafeAreaHandler<TView, TElement>(RecyclerScrollRect<TView, TElement> list) : SafeAreaListener
    where TView : Component
    where TElement : IRecyclerElement
{
    private readonly Insets _padding = list.Layout.Padding;

    protected override void ApplySafeArea(Insets covered) => list.Layout = list.Layout with
    {
        Padding = new Insets(
            _padding.Left + covered.Left, _padding.Bottom + covered.Bottom, _padding.Right + covered.Right, _padding.Top + covered.Top),
    };
}
