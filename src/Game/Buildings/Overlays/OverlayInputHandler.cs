using Harborside.Game.CityLife;

namespace Harborside.Game.Buildings;

/// <summary>Lets fingers pass through all overlays while somebody asks for it.</summary>
public sealed class OverlayInputHandler(CanvasGroup overlays, InputHandlerFlags flags) : IInputHandler
{
    public InputHandlerFlags Flags => flags;

    public void EnableInput() => overlays.BlocksPointers = true;

    public void DisableInput() => overlays.BlocksPointers = false;
}
