using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>What one tab of the shop shows.</summary>
public abstract class ShopPopupContentBase : Component
{
    private PopupHeader _header = null!;

    public required ShopMenuTabs Tab { get; init; }

    public required string TitleLocalizationKey { get; init; }

    /// <summary>Its part of the shop's name in reports.</summary>
    public required string AnalyticsName { get; init; }

    /// <summary>How many things on it wait for the player; his tab says so.</summary>
    public virtual int News => 0;

    /// <summary>When the sale ends that is on here, if there is one.</summary>
    public virtual DateTime? SaleEnd => null;

    public bool IsVisible { get; private set; }

    public virtual void Initialize(Core.Game game, PopupHeader header)
    {
        _header = header;
        Object.IsActive = false;
    }

    public virtual void SetVisible(bool isVisible)
    {
        IsVisible = Object.IsActive = isVisible;
        if (isVisible)
            _header.SetTitle(Localization.Key(TitleLocalizationKey));
    }

    /// <summary>Cards of what comes by boat. Whatever is taken on one tab makes the others wait too, so each says so.</summary>
    protected static Component CreateBoatLoad(Component cards) =>
        Build.Scrolled(Build.Column(Build.Near, Build.Strong("shop_packs_note").Middle().Wrapped(), cards)).Grow();
}
