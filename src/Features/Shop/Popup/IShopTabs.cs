using Harborside.Game.Economy;

namespace Harborside.Game.Shop;

/// <param name="Tab">What is built stands above what comes by boat.</param>
/// <param name="CreateContent">What it shows.</param>
public sealed record ShopTab(ShopMenuTabs Tab, string Icon, string Name, Func<Core.Game, ShopPopupContentBase> CreateContent);

/// <summary>Makes tabs of the shop known: nothing else is needed.</summary>
public interface IShopTabs
{
    static abstract IEnumerable<ShopTab> Tabs { get; }
}
