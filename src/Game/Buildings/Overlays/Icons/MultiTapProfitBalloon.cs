using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>
/// Profit that is collected in several parts while the balloon is pressed. Shows the next currency and how much of it is left.
/// </summary>
public sealed class MultiTapProfitBalloon(SceneObject root)
    : ButtonGridTileIcon(root, priority: 80), IPointerDown, IPointerUp, IDrag, IPinchHandler
{
    private readonly CurrencyView _next = GridTileIconAssetCollection.AddAmount(root);
    private Action<Vector2>? _onPressDown;
    private Action? _onPressUp;

    /// <param name="onPressDown">Receives the position on the screen in pixels.</param>
    public void Initialize(Action<Vector2> onPressDown, Action onPressUp, MultiTapProfitCollectBehaviour behaviour)
    {
        (_onPressDown, _onPressUp) = (onPressDown, onPressUp);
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

    // The hand may tremble while the player holds the button.
    public void OnDrag(Pointer pointer)
    {
        if (!IsInReach(pointer.Position))
            Object.GetInParents<OverlayManager>()!.CollectSwipe.Begin(pointer, this);
    }

    /// <summary>Collects one part, unless the press has already done that.</summary>
    public override void Swipe()
    {
        _onPressDown?.Invoke(default);
        _onPressUp?.Invoke();
    }

    // Does nothing, but keeps the gesture from the camera.
    void IPinchHandler.OnPinch(PinchEventData pinchEvent)
    {
    }
}
