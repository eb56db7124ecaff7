using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A switch of the HUD. It is golden while what it controls is on, whoever switched it.</summary>
public abstract class ToggleButton : Component
{
    /// <param name="use">What it shows or does.</param>
    protected ToggleButton(string icon, UIText use)
    {
        Button = HoverTooltip.On(Build.RoundButton(icon, size: 66), use);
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
