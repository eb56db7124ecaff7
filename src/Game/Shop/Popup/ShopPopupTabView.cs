/*
 * Marks a shop tab with a number and a sale flag. The constructor decides once whether the number
 * counts new buildings; for other tabs Show sets it from the content's News, and for all tabs Show
 * sets the flag.
 */
using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A tab of the shop. It tells how much on it is new, and whether there is a sale.</summary>
public sealed class ShopPopupTabView : TabView<ShopMenuTabs>
{
    private readonly BadgeView _badge = Build.Badge();
    private readonly bool _countsBuildings;

    public ShopPopupTabView(ShopTab tab, BuildingsManager buildingsManager)
        : base(tab.Tab, Build.Tab(tab.Icon, tab.Name))
    {
        _countsBuildings = (ShopMenuTabs.AllBuildings | ShopMenuTabs.AllDecorations).HasFlag(tab.Tab);
        _badge.Object.IsActive = SaleFlag.Object.IsActive = false;
        if (_countsBuildings)
            _ = new ShopNewBuildingsCountBadge(buildingsManager, tab.Tab.ToBuildingType(), _badge);
        Button.With(_badge, 0, 0, 21, 13).With(SaleFlag, 0, 0, 46, 20).Object.Add(this);
    }

    public TextBadge SaleFlag { get; } = Build.Flag("sale", Tone.Red);

    public void Show(ShopPopupContentBase content)
    {
        SaleFlag.Object.IsActive = content.SaleEnd != null;
        // A sale outranks the number: with News at 3 the badge shows 3 without a sale, but only
        // the flag appears during one.
        if (!_countsBuildings)
            _badge.SetAmount(content is { SaleEnd: null, News: > 0 }, content.News);
    }
}
