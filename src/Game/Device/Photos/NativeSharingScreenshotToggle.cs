namespace Harborside.Game.Device;

/// <summary>Hides its object in the pictures that <see cref="NativeSharingButton"/> takes. Buttons are hidden without it.</summary>
public sealed class NativeSharingScreenshotToggle : Component;
