using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Base of the contents of the shop's tabs.</summary>
/// <param name="titleKey">Key of the title that the popup shows for this tab.</param>
/// <param name="analyticsName">The part of the screen name in analytics that stands for this tab.</param>
public abstract class ShopPopupContentBase(ShopMenuTabs tab, string titleKey, string analyticsName) : Component
{
    public ShopMenuTabs Tab => tab;

    public string TitleKey => titleKey;

    public string AnalyticsName => analyticsName;

    /// <summary>The number on the badge of the tab.</summary>
    public virtual int BadgeCount => 0;

    /// <summary>The running sale of these goods; null if there is none.</summary>
    public virtual LiveOpsEvent? Sale => null;

    /// <summary>Picture for the tab during a sale; null for the usual one.</summary>
    public virtual Sprite? SalePicture =>
        Sale?.StartAssetRequest?.LoadedAsset is { } asset && asset.TryGetImage("ShopTab", out var picture, out _) ? picture : null;

    /// <summary>Shows or hides the content. The list always begins at its top.</summary>
    public virtual void SetVisible(bool isVisible)
    {
        Object.IsActive = isVisible;
        if (isVisible)
            Object.GetInChildren<ScrollView>().FirstOrDefault()?.Position = Vector2.UnitY;
    }

    /// <summary>Updates the cards after a sale has begun or ended. The player keeps their place in the list.</summary>
    public virtual void Refresh()
    {
    }

    /// <summary>
    /// Shows cards of store products in a scrollable list. A note above them explains that taking one makes the others come later.
    /// </summary>
    protected void ShowStoreCards(Component cards, string noteKey = "shop_packs_note") =>
        Build.Scrolled(Build.Column(Build.Near, Build.Strong(noteKey).Middle().Wrapped(), cards)).Grow().Object.Add(this);
}
