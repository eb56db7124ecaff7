using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>An amount that counts up or down to its new value.</summary>
public sealed class AnimatedCurrencyAmountView : CurrencyAmountView
{
    private readonly NumberTweener _tweener = new();

    public AnimatedCurrencyAmountView(QVBText text)
        : base(text) =>
        Object.Add(_tweener);

    /// <summary>Whether the animation also runs from the former amount when the view is initialized again.</summary>
    public bool TweenToInitialValue { get; init; }

    public bool IsAnimating => _tweener.IsTweening;

    /// <summary>Stops at the number that is shown now.</summary>
    public void StopAnimating() => _tweener.StopTweening();

    public override void Initialize(CurrencyType type, long value)
    {
        if (!TweenToInitialValue)
            Amount = value;
        base.Initialize(type, value);
    }

    public override void SetAmount(long amount)
    {
        var before = Amount;
        Amount = amount;
        Show(before);
        _tweener.StartTweening(before, amount, value => Show((long)value));
        FireAmountChangedEvent(before);
    }
}
