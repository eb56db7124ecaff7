using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>What one tab of the shop shows.</summary>
/// <param name="titleKey">Names it above the window.</param>
/// <param name="analyticsName">Its part of the shop's name in reports.</param>
public abstract class ShopPopupContentBase(ShopMenuTabs tab, string titleKey, string analyticsName) : Component
{
    public ShopMenuTabs Tab => tab;

    public string TitleKey => titleKey;

    public string AnalyticsName => analyticsName;

    /// <summary>How many things on it wait for the player; his tab says so.</summary>
    public virtual int News => 0;

    /// <summary>The sale that is on here, if there is one.</summary>
    public virtual LiveOpsEvent? Sale => null;

    /// <summary>What stands on the tab during a sale, if the event has something for it.</summary>
    public virtual Sprite? SalePicture =>
        Sale?.StartAssetRequest?.LoadedAsset is { } asset && asset.TryGetImage("ShopTab", out var picture, out _) ? picture : null;

    /// <summary>It begins with what stands first, wherever the player was the last time.</summary>
    public virtual void SetVisible(bool isVisible)
    {
        Object.IsActive = isVisible;
        if (isVisible)
            Object.GetInChildren<ScrollView>().First()?.Position = Vector2.UnitY;
    }

    /// <summary>Cards of what comes by boat. Whatever is taken on one tab makes the others wait too, so each says so.</summary>
    protected void StandOnBoat(Component cards, string noteKey = "shop_packs_note") =>
        Build.Scrolled(Build.Column(Build.Near, Build.Strong(noteKey).Middle().Wrapped(), cards)).Grow().Object.Add(this);
}
