namespace Harborside.Game.UI;

/// <summary>
/// Adds padding to a list that fills the screen, so that its first and last elements can be scrolled into the safe area.
/// </summary>
public sealed class RecyclerScrollRectSafeAreaHandler<TView, TElement>(RecyclerScrollRect<TView, TElement> list) : SafeAreaListener
    where TView : Component
    where TElement : IRecyclerElement
{
    public bool IsHorizontal { get; init; } = true;

    public bool IsVertical { get; init; } = true;

    /// <inheritdoc cref="SafeAreaRect.Margins"/>
    public Insets Margins { get; init; }

    protected override void ApplySafeArea(Insets covered) =>
        list.UpdateDynamicPadding(SafeAreaRect.AdjustOffsets(covered, Margins, IsHorizontal, IsVertical));
}
