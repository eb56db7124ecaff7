using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A round button of the HUD. A badge marks news, and a label at the lower edge can show the time left.</summary>
public abstract class HUDButton : Component
{
    /// <param name="caption">Its name, shown below the button.</param>
    /// <param name="note">Its name as a tooltip, for buttons without space below.</param>
    protected HUDButton(string icon, UIText caption = default, UIText note = default, Tone tone = Tone.Blue, float size = 92)
    {
        Button = Build.RoundButton(icon, tone, size);
        Button.With(Badge, 0.87f, 0.12f).Object.Add(this);
        Badge.Object.IsActive = false;
        ButtonWithCaption = caption.IsEmpty ? Button : Build.Captioned(Button, caption);
        if (!note.IsEmpty)
            HoverTooltip.On(Button, note);
    }

    public QVBButton Button { get; }

    public BadgeView Badge { get; } = Build.Badge();

    /// <summary>The button together with its caption, if it has one.</summary>
    public Component ButtonWithCaption { get; protected init; }

    /// <summary>Adds the time left to the lower edge of the button.</summary>
    protected DateTimeTimerView AddTimer()
    {
        var tag = Build.Tag();
        Button.With(tag, 0.5f, 0.98f);
        return tag.Object.Add(new DateTimeTimerView(tag.Words!) { UseShortTimeSpan = true });
    }
}
