using Harborside.Game.CityLife;

namespace Harborside.Game.Buildings;

/// <summary>Hides all overlays while an <see cref="InputDisableRequest"/> with its flags is active.</summary>
public sealed class OverlayVisibilityHandler(InputHandlerFlags flags) : IInputHandler
{
    public event Action<bool>? VisibilityChangedEvent;

    public InputHandlerFlags Flags => flags;

    public bool IsVisible { get; private set; } = true;

    public void EnableInput() => SetVisible(true);

    public void DisableInput() => SetVisible(false);

    private void SetVisible(bool isVisible)
    {
        IsVisible = isVisible;
        VisibilityChangedEvent?.Invoke(isVisible);
    }
}
