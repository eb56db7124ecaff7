namespace Harborside.Game.UI;

/// <summary>Tells others that its rectangle has another size.</summary>
public sealed class RectTransformDimensionChangeBroadcaster : Component
{
    public event Action? RectTransformDimensionsChangeEvent;

    protected override void OnSizeChanged() => RectTransformDimensionsChangeEvent?.Invoke();
}
