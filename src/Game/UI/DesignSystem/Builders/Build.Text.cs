namespace Harborside.Game.UI;

public static partial class Build
{
    // Another language may need more room than English: lines shrink to this share, then they end in dots.
    private const float MostShrinking = 0.72f;

    /// <summary>Legal lines, what a price buys. </summary>
    public static QVBText Small(UIText text = default) => Text(text, TextSize.Small);

    /// <summary>What is to be read.</summary>
    public static QVBText Body(UIText text = default) => Text(text, TextSize.Body);

    /// <summary>Names in rows, values, small buttons.</summary>
    public static QVBText Strong(UIText text = default) => Text(text, TextSize.Strong);

    /// <summary>Buttons, prices, the sentence that matters.</summary>
    public static QVBText Heading(UIText text = default) => Text(text, TextSize.Heading);

    /// <summary>Ribbons, and the amount on a card.</summary>
    public static QVBText Title(UIText text = default) => Text(text, TextSize.Title);

    /// <summary>One on a screen.</summary>
    public static QVBText Hero(UIText text = default) => Text(text, TextSize.Hero);

    public static QVBText Text(UIText text, TextSize size) => New("Text").Add(new QVBText
    {
        LocalizedString = text.Value,
        Look = new TextPaint(Palette.Brown),
        Format = new TextFormat
        {
            Size = size.Units,
            MinSize = size.Units * MostShrinking,
            Weight = size.IsHeavy ? FontWeight.Black : FontWeight.Bold,
            Anchor = TextAnchor.MiddleLeft,
            HasEllipsis = true,
        },
    });
}
