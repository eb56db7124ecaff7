using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A round button of the HUD: a badge says that there is something new, a tag below how long it lasts.</summary>
public abstract class HUDButton : Component
{
    protected HUDButton(string icon, Tone tone = Tone.Blue, float size = 92)
    {
        Button = Build.Round(icon, tone, size);
        Badge = Build.Badge();
        Button.With(Badge, 0.87f, 0.12f);
        Whole = Button;
    }

    public QVBButton Button { get; }

    public BadgeView Badge { get; }

    /// <summary>With the name below, if it has one.</summary>
    public Component Whole { get; private set; }

    /// <summary>The finished button with its name below.</summary>
    protected Component Captioned(string name) => Whole = Build.Captioned(Finish(), name);

    /// <summary>The finished button. Without a caption it tells its name to the mouse that rests on it.</summary>
    protected QVBButton Finish(UIText name = default)
    {
        Button.Object.Add(this);
        return name.IsEmpty ? Button : HoverNote.On(Button, name);
    }

    /// <summary>Shows on its lower edge how much time is left.</summary>
    protected DateTimeTimerView AddTimer()
    {
        var tag = Build.Tag();
        Button.With(tag, 0.5f, 0.98f);
        return tag.Object.Add(new DateTimeTimerView { TimerLabel = tag.Words!, UseShortTimeSpan = true });
    }
}
