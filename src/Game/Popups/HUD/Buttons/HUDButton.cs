using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A round button of the HUD: a badge says that there is something new, a tag below how long it lasts.</summary>
public abstract class HUDButton : Component
{
    /// <param name="caption">Its name, to be read below.</param>
    /// <param name="note">Its name for the mouse that rests on it, where there is no room below.</param>
    protected HUDButton(string icon, UIText caption = default, UIText note = default, Tone tone = Tone.Blue, float size = 92)
    {
        Button = Build.RoundButton(icon, tone, size);
        Button.With(Badge, 0.87f, 0.12f).Object.Add(this);
        Whole = caption.IsEmpty ? Button : Build.Captioned(Button, caption);
        if (!note.IsEmpty)
            HoverTooltip.On(Button, note);
    }

    public QVBButton Button { get; }

    public BadgeView Badge { get; } = Build.Badge();

    /// <summary>With the name below, if it has one.</summary>
    public Component Whole { get; protected init; }

    /// <summary>Shows on its lower edge how much time is left.</summary>
    protected DateTimeTimerView AddTimer()
    {
        var tag = Build.Tag();
        Button.With(tag, 0.5f, 0.98f);
        return tag.Object.Add(new DateTimeTimerView(tag.Words!) { UseShortTimeSpan = true });
    }
}
