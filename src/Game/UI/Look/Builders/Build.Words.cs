namespace Harborside.Game.UI;

public static partial class Build
{
    // Another language may need more room than English: lines shrink to this share, then they end in dots.
    private const float MostShrinking = 0.72f;

    /// <summary>Legal lines, what a price buys. This and the other texts take the key of a text, or nothing when a view will fill them.</summary>
    public static Label Small(string text = "") => Words(text, TextSize.Small);

    /// <summary>What is to be read.</summary>
    public static Label Body(string text = "") => Words(text, TextSize.Body);

    /// <summary>Names in rows, values, small buttons.</summary>
    public static Label Strong(string text = "") => Words(text, TextSize.Strong);

    /// <summary>Buttons, prices, the sentence that matters.</summary>
    public static Label Heading(string text = "") => Words(text, TextSize.Heading);

    /// <summary>Ribbons, and the amount on a card.</summary>
    public static Label Title(string text = "") => Words(text, TextSize.Title);

    /// <summary>One on a screen.</summary>
    public static Label Hero(string text = "") => Words(text, TextSize.Hero);

    public static Label Words(string text, TextSize size) => New("Text").Add(new Label
    {
        Text = text.Length == 0 ? "" : Localization.Key(text).Translate(),
        Look = new TextLook(Tints.Brown),
        Format = new TextFormat
        {
            Size = size.Units,
            SmallestSize = size.Units * MostShrinking,
            Weight = size.IsHeavy ? FontWeight.Black : FontWeight.Bold,
            Anchor = Reading.IsRightToLeft ? TextAnchor.MiddleRight : TextAnchor.MiddleLeft,
            IsRightToLeft = Reading.IsRightToLeft,
            EndsInDots = true,
        },
    });
}
