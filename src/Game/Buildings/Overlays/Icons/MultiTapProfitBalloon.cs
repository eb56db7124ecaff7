using System.Numerics;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>Profit that comes in parts: every tap counts, and holding does, too. It shows what comes next.</summary>
public sealed class MultiTapProfitBalloon : ButtonGridTileIcon, IPointerDown, IPointerUp, IDrag
{
    private MultiTapProfitCollectBehaviour? _behaviour;
    private Action<Vector2>? _onPressDown;
    private Action? _onPressUp;
    private Action<Vector2>? _onDrag;

    public required CurrencyView CurrencyView { get; init; }

    /// <param name="onPressDown">Gets the place on the screen, as does <paramref name="onDrag"/>.</param>
    public void Initialize(
        Action onClicked, Action<Vector2> onPressDown, Action onPressUp, Action<Vector2> onDrag, MultiTapProfitCollectBehaviour behaviour)
    {
        Initialize(onClicked);
        (_onPressDown, _onPressUp, _onDrag) = (onPressDown, onPressUp, onDrag);
        Forget();
        _behaviour = behaviour;
        behaviour.CollectedEvent += UpdateContent;
        UpdateContent();
    }

    public void OnPointerDown(Pointer pointer) => _onPressDown?.Invoke(pointer.Position);

    public void OnPointerUp(Pointer pointer) => _onPressUp?.Invoke();

    public void OnDrag(Pointer pointer) => _onDrag?.Invoke(pointer.Position);

    protected override void OnDestroyed()
    {
        Forget();
        base.OnDestroyed();
    }

    private void Forget()
    {
        if (_behaviour != null)
            _behaviour.CollectedEvent -= UpdateContent;
    }

    private void UpdateContent()
    {
        if (_behaviour?.RemainingProfit.FirstOrDefault() is { IsValid: true } next)
            CurrencyView.Initialize(next);
    }
}
