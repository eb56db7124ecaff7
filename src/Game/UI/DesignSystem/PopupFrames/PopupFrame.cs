namespace Harborside.Game.UI;

/// <summary>White frame, cream sheet, a ribbon with its name, a round red button to leave it.</summary>
public sealed class PopupFrame : Component
{
    private readonly Component? _tabs;

    /// <param name="footer">The answers.</param>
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
        CloseButton = canClose ? Build.Close() : null;
        foreach (var part in (ReadOnlySpan<Component?>)[sheet, tabs, content, footer, ribbon, CloseButton])
            part?.Object.SetParent(window);
        window.Add(new PopupLayout(sheet, content, footer, ribbon, words, CloseButton, tabs));
        window.Add(this);
    }

    public PopupHeader Header { get; }

    public QVBButton? CloseButton { get; }

    public bool HasTabs => _tabs != null;

    /// <summary>The button that Enter presses, if it isn't the only green one.</summary>
    public QVBButton? EnterButton { get; set; }

    /// <summary>Enter presses <see cref="EnterButton"/> or the one green button of a window without tabs, a digit opens a tab.</summary>
    public void Press(in InputEvent input)
    {
        if (input.Modifiers.HasFlag(KeyModifiers.Alt))
            return;
        if (_tabs != null)
            _tabs.Object.Get<IKeyHandler>()?.OnKey(input);
        else if (input.Key is Key.Enter or Key.KeypadEnter)
            PressAnswer(input);
    }

    private void PressAnswer(in InputEvent input)
    {
        if ((EnterButton ?? FindGreenButton()) is { IsLive: true, IsUsable: true } answer)
            Application.Current.Events.Focus.Hand(input, answer.Object);
    }

    // Where there are several, none of them is the answer.
    private QVBButton? FindGreenButton()
    {
        var green = Object.GetInChildren<QVBButton>()
            .Where(button => button is { IsLive: true, IsUsable: true } && button.ButtonImage.Face == Palette.Of(Tone.Green))
            .Take(2)
            .ToArray();
        return green is [var answer] ? answer : null;
    }
}
