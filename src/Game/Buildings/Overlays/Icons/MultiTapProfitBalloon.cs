using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>
/// Profit that is collected in several parts while the balloon is pressed, or all at once with a drag across it. Shows the next currency
/// and how much of it is left.
/// </summary>
public sealed class MultiTapProfitBalloon(SceneObject root)
    : ButtonGridTileIcon(root, priority: 80), IPointerDown, IPointerUp, IDrag, IPinchHandler
{
    private readonly CurrencyView _next = GridTileIconAssetCollection.AddAmount(root);
    private Action<Vector2>? _onPressDown;
    private Action? _onPressUp;
    private Action? _onSwiped;

    /// <param name="onPressDown">Receives the position on the screen in pixels.</param>
    /// <param name="onSwiped">Collects all parts that are left.</param>
    public void Initialize(Action<Vector2> onPressDown, Action onPressUp, Action onSwiped, MultiTapProfitCollectBehaviour behaviour)
    {
        (_onPressDown, _onPressUp, _onSwiped) = (onPressDown, onPressUp, onSwiped);
        StopListening();
        Listen(UpdateContent, on => behaviour.CollectedEvent += on, on => behaviour.CollectedEvent -= on);
        UpdateContent();

        void UpdateContent()
        {
            if (behaviour.RemainingProfit.FirstOrDefault() is { IsValid: true } next)
                _next.Initialize(next);
        }
    }

    public void OnPointerDown(Pointer pointer) => _onPressDown?.Invoke(pointer.Position);

    public void OnPointerUp(Pointer pointer) => _onPressUp?.Invoke();

    public void OnDrag(Pointer pointer) => Object.GetInParents<OverlayManager>()!.CollectSwipe.Begin(pointer, this);

    public override void Swipe() => _onSwiped?.Invoke();

    // Does nothing, but keeps the gesture from the camera.
    void IPinchHandler.OnPinch(PinchEventData pinchEvent)
    {
    }
}
