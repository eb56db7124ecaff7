using Harborside.Game.CityLife;

namespace Harborside.Game.Buildings;

/// <summary>Lets clicks pass through all overlays while an <see cref="InputDisableRequest"/> with its flags is active.</summary>
public sealed class OverlayInputHandler(CanvasGroup overlays, InputHandlerFlags flags) : IInputHandler
{
    public InputHandlerFlags Flags => flags;

    public void EnableInput() => overlays.BlocksPointers = true;

    public void DisableInput() => overlays.BlocksPointers = false;
}
