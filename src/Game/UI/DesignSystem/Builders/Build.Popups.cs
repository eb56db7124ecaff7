namespace Harborside.Game.UI;

public static partial class Build
{
    /// <summary>The only widths: a question, one thing or a list, a wall of cards, the shop.</summary>
    public const float Narrow = 720, Medium = 1160, Large = 1480, Full = 1650;

    /// <summary>Everything that needs an answer.</summary>
    /// <param name="footer">The answers: the left one does it, the right one leaves it.</param>
    /// <param name="tabs">Made by <see cref="Tabs"/>.</param>
    /// <param name="canClose">False only where the player must collect something.</param>
    public static PopupFrame PopupFrame(
        UIText title,
        Tone tone,
        Component content,
        Component? footer = null,
        Component? tabs = null,
        float width = Medium,
        bool canClose = true) =>
        new PopupFrame(title, tone, content, footer, tabs, canClose).Wide(width);

    /// <summary>Up to nine tongues at the side of a window, from the top.</summary>
    public static Stack Tabs(params ReadOnlySpan<Component?> tabs) => Column(Tight, [.. tabs, Spring()]);

    /// <summary>A picture over a name. The tab that can't be pressed is the chosen one.</summary>
    public static QVBButton Tab(string icon, UIText name)
    {
        var body = New("Tab").Add(new SideTab { CatchesPointer = true });
        var (picture, words) = (Icon(icon, 70).Grow(), Text(name, new TextSize(20, true)).Middle());
        body.Object.Add(new PaddingBox(new Insets(22, 8, 22, 4)));
        var content = Column(-5, picture, words);
        content.Object.SetParent(body.Object);
        var button = body.Object.Add(new QVBButton(body) { Content = content, Texts = [words] });
        button.SetInteractableStyle(ButtonStyleType.Tab_Side_Deselected);
        button.SetUninteractableStyle(ButtonStyleType.Tab_Side_Selected);
        var placement = Placement.Of(button);
        (placement.MinHeight, placement.PreferredHeight) = (44, 108);
        return button.Align(UI.CrossAlignment.Fill);
    }

    /// <summary>Two or three ways to see the same list.</summary>
    public static PaddingBox Switch(params ReadOnlySpan<Component?> segments) =>
        Framed(Surfaces.Groove, Row(6, segments), new Insets(6, 6, 6, 6)).High(62);

    public static QVBButton Segment(UIText name)
    {
        var body = New("Segment").Add(new Segment { CatchesPointer = true });
        var words = Strong(name).Middle();
        body.Object.Add(new PaddingBox(new Insets(28, 3, 28, 0), 10));
        words.Object.SetParent(body.Object);
        var button = body.Object.Add(new QVBButton(body) { Texts = [words] });
        button.SetInteractableStyle(ButtonStyleType.Tab_Center_Deselected);
        button.SetUninteractableStyle(ButtonStyleType.Tab_Center_Selected);
        return button.Grow();
    }
}
