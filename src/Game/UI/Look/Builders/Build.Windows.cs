namespace Harborside.Game.UI;

public static partial class Build
{
    /// <summary>The only widths: a question, one thing or a list, a wall of cards, the shop.</summary>
    public const float Narrow = 720, Medium = 1160, Large = 1480, Full = 1650;

    /// <summary>Everything that needs an answer.</summary>
    /// <param name="footer">The answers: the left one does it, the right one leaves it.</param>
    /// <param name="canClose">False only where the player must collect something.</param>
    public static WindowView Window(string title, Tone tone, Component content, Component? footer = null, float width = Medium, bool canClose = true)
    {
        var window = New("Window");
        var sheet = Ground("Sheet", Surfaces.Window);
        sheet.CatchesPointer = true;
        var words = Title(title).White(tone).Middle();
        var ribbon = New("Ribbon").Add(new Ribbon { Tone = Tints.Of(tone) });
        words.Object.SetParent(ribbon.Object);
        words.Object.Rect.Fill(new Insets(Far, 0, Far, 4));
        var close = canClose ? Close() : null;
        foreach (var part in (ReadOnlySpan<Component?>)[sheet, content, footer, ribbon, close])
            part?.Object.SetParent(window);
        window.Add(new WindowLayout
        {
            Sheet = sheet.Object,
            Content = content.Object,
            Footer = footer?.Object,
            Ribbon = ribbon.Object,
            Title = words.Object,
            Close = close?.Object,
        });
        return window.Add(new WindowView { Title = words, Ribbon = ribbon, CloseButton = close }).Wide(width);
    }
}
