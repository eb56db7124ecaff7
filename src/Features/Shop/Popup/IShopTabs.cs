using Harborside.Game.Economy;

namespace Harborside.Game.Shop;

/// <param name="Tab">The id of the tab, which also decides its position: tabs with buildings come first, then those with store
/// products.</param>
/// <param name="CreateContent">Creates the content of the tab.</param>
public sealed record ShopTab(ShopMenuTabs Tab, string Icon, string Name, Func<Game, ShopPopupContentBase> CreateContent);

/// <summary>Registers tabs of the shop. The shop finds the classes that implement this by reflection.</summary>
public interface IShopTabs
{
    static abstract IEnumerable<ShopTab> Tabs { get; }
}
