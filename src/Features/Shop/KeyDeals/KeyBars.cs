using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>The keys that the player has. Nobody sells them, so these bars have no plus; they tell the mouse what keys are for.</summary>
public sealed class KeyBars : Component
{
    private const float Width = 146;

    private readonly CurrencyBarView[] _bars;

    public KeyBars(Balance balance, params IReadOnlyList<CurrencyType> types)
    {
        _bars = [.. types.Select(type => new CurrencyBarView(balance, type, Width, getsMore: false))];
        var targets = new CurrencyAnimatorTargetFinder { Priority = 1 };
        foreach (var bar in _bars)
        {
            HoverTooltip.On(bar, new UIText(CurrencySpriteAssetCollection.GetAsset(bar.CurrencyType).Use));
            targets.CurrencyTargets[bar.CurrencyType] = bar.CurrencyAnimationTarget;
        }
        Build.Row(Build.Edge, _bars).Object.Add(this);
        Object.Add(targets);
    }

    // Keys that came while nobody saw these bars landed elsewhere.
    protected override void OnEnabled()
    {
        foreach (var bar in _bars)
            bar.ShowBalance();
    }
}
