using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Opens a warehouse. The badge counts the buildings in it; new ones count when their flying picture arrives.</summary>
public abstract class BaseHUDWarehouseButton<T> : HUDButton
    where T : class, IBuildingProperties
{
    private readonly NumberTweener _numberTweener;
    private decimal _currentValue;
    private decimal _endValue;

    protected BaseHUDWarehouseButton(
        BaseBuildingWarehouseManager<T> warehouse, string icon, UIText caption, Tone tone = Tone.Blue, float size = 92)
        : base(icon, caption, tone: tone, size: size)
    {
        _numberTweener = Button.Object.Add(new NumberTweener());
        _currentValue = _endValue = warehouse.AllBuildingsCount;
        Badge.SetAmount(warehouse.AllBuildingsCount);
        Target = CurrencyAnimationTarget.Create(Button, Button);
        Target.FlyingCurrencyFinishedPlayingEvent += data => Count(data.Value);
        Listen<Action<T, int, int>>(
            OnBuildingRemoved, on => warehouse.WarehouseBuildingRemovedEvent += on, on => warehouse.WarehouseBuildingRemovedEvent -= on);
    }

    /// <summary>The position to which new buildings fly.</summary>
    public CurrencyAnimationTarget Target { get; }

    protected virtual void ShowBadge() => Badge.SetAmount((int)_currentValue);

    private void OnBuildingRemoved(T building, int before, int now) => Count(now - before);

    private void Count(long change)
    {
        _endValue += change;
        _numberTweener.StartTweening(_currentValue, _endValue, value =>
        {
            _currentValue = value;
            ShowBadge();
        });
    }
}
