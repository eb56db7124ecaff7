namespace Harborside.Game.Device;

/// <summary>Keeps what it is on out of the pictures that a <see cref="NativeSharingButton"/> takes. Buttons are left out anyway.</summary>
public sealed class NativeSharingScreenshotToggle : Component;
