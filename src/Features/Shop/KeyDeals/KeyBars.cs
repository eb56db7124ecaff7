using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Shows how many keys the player has. The bars have no plus button, because the shop doesn't sell keys.</summary>
public sealed class KeyBars : Component
{
    private const float Width = 146;

    public KeyBars(Balance balance, params IReadOnlyList<CurrencyType> types)
    {
        CurrencyBarView[] bars = [.. types.Select(type => new CurrencyBarView(balance, type, Width, getsMore: false))];
        var targets = new CurrencyAnimatorTargetFinder { Priority = 1 };
        foreach (var bar in bars)
        {
            HoverTooltip.On(bar, new UIText(CurrencySpriteAssetCollection.GetAsset(bar.CurrencyType).Use));
            targets.CurrencyTargets[bar.CurrencyType] = bar.CurrencyAnimationTarget;
        }
        Build.Row(Build.Edge, bars).Object.Add(this);
        Object.Add(targets);
    }
}
