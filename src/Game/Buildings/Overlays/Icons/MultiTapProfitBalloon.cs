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
    private Action<Vector2>? _onDrag;

    // Collecting begins with the press, which only reaches the balloon if the pointer is on it.
    public override float Reach => 0;

    /// <param name="onPressDown">Receives the position on the screen in pixels, like <paramref name="onDrag"/>.</param>
    public void Initialize(
        Action onClicked, Action<Vector2> onPressDown, Action onPressUp, Action<Vector2> onDrag, MultiTapProfitCollectBehaviour behaviour)
    {
        Initialize(onClicked);
        (_onPressDown, _onPressUp, _onDrag) = (onPressDown, onPressUp, onDrag);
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

    public void OnDrag(Pointer pointer) => _onDrag?.Invoke(pointer.Position);

    // Does nothing, but keeps the gesture from the camera.
    void IPinchHandler.OnPinch(PinchEventData pinchEvent)
    {
    }
}
