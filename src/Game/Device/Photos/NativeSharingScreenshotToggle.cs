
namespace Harborside.Game.Device;

/// <summary>
/// Hides its object in the pictures that <see cref="NativeSharingButton"/> takes, or shows it only there. Buttons are hidden without it.
/// </summary>
public sealed class NativeSharingScreenshotToggle(bool activeInScreenshot = false) : Component
{
    public bool ActiveInScreenshot => activeInScreenshot;

    protected override void OnCreated()
    {
        if (activeInScreenshot)
            Object.Add(new CanvasGroup { Alpha = 0 });
    }
}
