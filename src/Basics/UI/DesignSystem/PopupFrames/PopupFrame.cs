namespace Harborside.Game.UI;

/// <summary>The frame of a popup: background, ribbon with the title, close button, content, footer and tabs.</summary>
public sealed class PopupFrame : Component
{
    private readonly Component? _tabs;

    /// <param name="tone">The colour of the ribbon.</param>
    /// <param name="footer">The buttons at the bottom.</param>
    /// <param name="tabs">The tabs at the side.</param>
    /// <param name="canClose">Whether there is a close button.</param>
    public PopupFrame(UIText title, Tone tone, Component content, Component? footer, Component? tabs, bool canClose)
    {
        _tabs = tabs;
        var window = Build.New("Window");
        var sheet = Build.Ground("Sheet", Surfaces.Window);
        sheet.CatchesPointer = true;
        var words = Build.Title(title).White(tone).Middle();
        var ribbon = Build.New("Ribbon").Add(new Ribbon { Tone = Palette.Of(tone) });
        ribbon.Lay(words, new Insets(Build.Far, 0, Build.Far, 4));
        Header = ribbon.Object.Add(new PopupHeader(ribbon, words));
        CloseButton = Header.CloseButton = canClose ? Build.Close() : null;
        foreach (var part in (ReadOnlySpan<Component?>)[sheet, tabs, content, footer, ribbon, Header.Lines, CloseButton])
            part?.Object.SetParent(window);
        window.Add(new PopupLayout(sheet, content, footer, ribbon, Header, CloseButton, tabs));
        window.Add(this);
    }

    public PopupHeader Header { get; }

    public QVBButton? CloseButton { get; }

    public bool HasTabs => _tabs != null;

    /// <summary>The button that Enter clicks. By default it is the green one, if there is only one.</summary>
    public QVBButton? EnterButton { get; set; }

    /// <summary>
    /// Handles keys. Enter clicks <see cref="EnterButton"/> or the only green button; with tabs, the digits select a tab instead.
    /// </summary>
    public void Press(in InputEvent input)
    {
        if (input.Modifiers.HasFlag(KeyModifiers.Alt))
            return;
        if (_tabs != null)
            _tabs.Object.Get<IKeyHandler>()?.OnKey(input);
        else if (input.Key is Key.Enter or Key.KeypadEnter)
            ClickEnterButton(input);
    }

    private void ClickEnterButton(in InputEvent input)
    {
        if ((EnterButton ?? FindGreenButton()) is { IsLive: true, IsUsable: true } button)
            Application.Current.Events.Focus.Hand(input, button.Object);
    }

    // If there are several green buttons, Enter does nothing.
    private QVBButton? FindGreenButton()
    {
        var green = Object.GetInChildren<QVBButton>()
            .Where(button => button is { IsLive: true, IsUsable: true } && button.ButtonImage.Face == Palette.Of(Tone.Green))
            .Take(2)
            .ToArray();
        return green is [var button] ? button : null;
    }
}
