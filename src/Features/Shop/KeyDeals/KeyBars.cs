using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Shows how many keys the player has. The bars have no plus button, because the shop doesn't sell keys.</summary>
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

    // Keys that were earned while these bars were hidden flew to other counters, so the numbers are out of date.
    protected override void OnEnabled()
    {
        foreach (var bar in _bars)
            bar.ShowBalance();
    }
}
