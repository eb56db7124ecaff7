namespace Harborside.Game.UI;

public static partial class Build
{
    /// <summary>The standard widths of popups: for a question, for one object or a list, for many cards, and for the shop.</summary>
    public const float Narrow = 720, Medium = 1160, Large = 1480, Full = 1650;

    /// <summary>The frame of a popup, with header and close button.</summary>
    /// <param name="tone">The colour of the header.</param>
    /// <param name="footer">The buttons at the bottom: the one that confirms is on the left, the one that cancels on the right.</param>
    /// <param name="tabs">Optional tabs at the side, created with <see cref="Tabs"/>.</param>
    /// <param name="width">One of the standard widths.</param>
    /// <param name="canClose">Whether there is a close button. False only if the player must collect something.</param>
    public static PopupFrame PopupFrame(
        UIText title,
        Tone tone,
        Component content,
        Component? footer = null,
        Component? tabs = null,
        float width = Medium,
        bool canClose = true) =>
        new PopupFrame(title, tone, content, footer, tabs, canClose).Wide(width);

    /// <summary>Up to nine tabs at the side of a popup.</summary>
    public static Stack Tabs(params ReadOnlySpan<Component?> tabs) => Column(Tight, [.. tabs, Spring()]);

    /// <summary>A tab with an icon above its name. The selected tab is the button that isn't interactable.</summary>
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

    /// <summary>
    /// A control to select one of two or three options, such as the order of a list. Its parts are created with <see cref="Segment"/>.
    /// </summary>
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
