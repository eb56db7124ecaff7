namespace Harborside.Game.UI;

/// <summary>Raises an event when the size of the object changes.</summary>
public sealed class RectTransformDimensionChangeBroadcaster : Component
{
    public event Action? RectTransformDimensionsChangeEvent;

    protected override void OnSizeChanged() => RectTransformDimensionsChangeEvent?.Invoke();
}
