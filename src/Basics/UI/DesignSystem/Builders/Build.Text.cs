namespace Harborside.Game.UI;

public static partial class Build
{
    // The minimum font size as a share of the normal one, for long texts in other languages. Even longer ones end with an ellipsis.
    private const float MinSizeShare = 0.72f;

    /// <summary>For legal texts and notes.</summary>
    public static QVBText Small(UIText text = default) => Text(text, TextSize.Small);

    /// <summary>For normal texts.</summary>
    public static QVBText Body(UIText text = default) => Text(text, TextSize.Body);

    /// <summary>For names in rows, values, and small buttons.</summary>
    public static QVBText Strong(UIText text = default) => Text(text, TextSize.Strong);

    /// <summary>For buttons, prices, and important sentences.</summary>
    public static QVBText Heading(UIText text = default) => Text(text, TextSize.Heading);

    /// <summary>For ribbons, and amounts on cards.</summary>
    public static QVBText Title(UIText text = default) => Text(text, TextSize.Title);

    /// <summary>For the largest text of a screen, at most one.</summary>
    public static QVBText Hero(UIText text = default) => Text(text, TextSize.Hero);

    public static QVBText Text(UIText text, TextSize size) => New("Text").Add(new QVBText
    {
        LocalizedString = text.Value,
        Look = new TextPaint(Palette.Brown),
        Format = new TextFormat
        {
            Size = size.Units,
            MinSize = size.Units * MinSizeShare,
            Weight = size.IsHeavy ? FontWeight.Black : FontWeight.Bold,
            Anchor = TextAnchor.MiddleLeft,
            HasEllipsis = true,
        },
    });
}
