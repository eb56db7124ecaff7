using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A switch of the HUD. It is golden while what it controls is on, whoever switched it.</summary>
public abstract class ToggleButton : Component
{
    protected const float Size = 66;

    public required QVBButton Button { get; init; }

    protected abstract bool IsToggleEnabled { get; }

    protected abstract void PerformToggle();

    /// <param name="use">What it shows or does.</param>
    protected static Component Create(ToggleButton toggle, string use) => HoverNote.On(toggle.Button.Object.Add(toggle), use);

    protected void UpdateToggle() =>
        Button.SetInteractableStyle(IsToggleEnabled ? ButtonStyleType.RectangleLarge_Gold : ButtonStyleType.RectangleLarge_Blue);

    protected override void OnCreated()
    {
        Button.Clicked += OnToggleClicked;
        UpdateToggle();
    }

    private void OnToggleClicked()
    {
        AudioManager.PlayClip(Clip.ToggleClick);
        PerformToggle();
        UpdateToggle();
    }
}
