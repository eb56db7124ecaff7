using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A toggle of the HUD. It is golden while the thing that it controls is on, even if that was switched on elsewhere.</summary>
public abstract class ToggleButton : Component
{
    /// <param name="use">What the toggle shows or does, for its tooltip.</param>
    protected ToggleButton(string icon, UIText use)
    {
        Button = HoverTooltip.On(Build.RoundButton(icon, size: 66), use);
        Button.IsSwitch = true;
        Button.Clicked += OnToggleClicked;
        Button.Object.Add(this);
    }

    public QVBButton Button { get; }

    protected abstract bool IsToggleEnabled { get; }

    protected abstract void PerformToggle();

    protected void UpdateToggle() =>
        Button.SetInteractableStyle(IsToggleEnabled ? ButtonStyleType.RectangleLarge_Gold : ButtonStyleType.RectangleLarge_Blue);

    protected override void OnCreated() => UpdateToggle();

    private void OnToggleClicked()
    {
        AudioManager.PlayClip(Clip.ToggleClick);
        PerformToggle();
        UpdateToggle();
    }
}
