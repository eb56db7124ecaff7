using Harborside.Game.Economy;

namespace Harborside.Game.Shop;

/// <param name="Tab">Tabs stand in the order of these values.</param>
/// <param name="CreateContent">What it shows.</param>
public sealed record ShopTab(ShopMenuTabs Tab, string Icon, string Name, Func<Core.Game, ShopPopupContentBase> CreateContent);

/// <summary>Makes tabs of the shop known: nothing else is needed.</summary>
public interface IShopTabs
{
    static abstract IEnumerable<ShopTab> Tabs { get; }
}
