namespace Harborside.Game.UI;

/// <summary>White frame, cream sheet, a ribbon with its name, a round red button to leave it.</summary>
public sealed class WindowView : Component
{
    public required PopupHeader Header { get; init; }

    public QVBButton? CloseButton { get; init; }

    public Component? Tabs { get; init; }

    /// <summary>Enter presses the one green button, a digit opens a tab.</summary>
    public void Press(in InputEvent input)
    {
        if (input.Modifiers.HasFlag(KeyModifiers.Alt))
            return;
        if (input.Key is Key.Enter or Key.KeypadEnter)
            PressGreenButton();
        else
            Tabs?.Object.Get<IKeys>()?.OnKey(input);
    }

    // Where there are several, such as in a shop, none of them is the answer.
    private void PressGreenButton()
    {
        var green = Object.GetInChildren<QVBButton>()
            .Where(button => button is { IsLive: true, IsUsable: true } && button.ButtonImage.Face == Tints.Of(Tone.Green))
            .Take(2)
            .ToArray();
        if (green is [var answer])
            answer.Click();
    }
}
