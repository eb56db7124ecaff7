namespace Harborside.Game.UI;

/// <summary>Adds the safe area to the padding of a view, at some of its sides.</summary>
/// <param name="padding">The padding without the safe area.</param>
public sealed class SafeAreaSpacing(PaddingBox box, Insets padding) : SafeAreaListener
{
    public bool IsAtLeft { get; init; }

    public bool IsAtRight { get; init; }

    public bool IsAtTop { get; init; }

    public bool IsAtBottom { get; init; }

    protected override void ApplySafeArea(Insets covered) => box.Padding = new Insets(
        padding.Left + (IsAtLeft ? covered.Left : 0), padding.Bottom + (IsAtBottom ? covered.Bottom : 0),
        padding.Right + (IsAtRight ? covered.Right : 0), padding.Top + (IsAtTop ? covered.Top : 0));
}
