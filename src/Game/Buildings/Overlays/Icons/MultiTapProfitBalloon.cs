using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>Profit that comes in parts, one after the other from the press on. It shows what comes next, and how much is left of it.</summary>
public sealed class MultiTapProfitBalloon(SceneObject root)
    : ButtonGridTileIcon(root, priority: 80), IPointerDown, IPointerUp, IDrag, IPinchHandler
{
    private readonly CurrencyView _next = GridTileIconAssetCollection.AddAmount(root);
    private Action<Vector2>? _onPressDown;
    private Action? _onPressUp;
    private Action<Vector2>? _onDrag;

    // Pressed before it is clicked, it wants the finger on it.
    public override float Reach => 0;

    /// <param name="onPressDown">Gets the place on the screen, as does <paramref name="onDrag"/>.</param>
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

    // The town stands still under whoever takes something.
    void IPinchHandler.OnPinch(PinchEventData pinchEvent)
    {
    }
}
