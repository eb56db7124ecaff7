using System.Numerics;

namespace Harborside.Game.Backend;

/// <summary>An ad that is being shown. It counts one view and one click at most.</summary>
public sealed class CrossPromoAd
{
    private readonly Ad _ad;
    private readonly AdCampaign? _campaign;
    private readonly CrossPromoStatistics _statistics;
    private readonly string _appId;

    internal CrossPromoAd(Ad ad, AdCampaign? campaign, Sprite sprite, CrossPromoStatistics statistics, string appId)
    {
        _ad = ad;
        _campaign = campaign;
        Sprite = sprite;
        _statistics = statistics;
        _appId = appId;
    }

    public long Id => _ad.Id;

    /// <summary>The name of the game.</summary>
    public string DisplayName => _ad.Game.Name;

    public Sprite Sprite { get; }

    /// <summary>Whether the ad still has its picture.</summary>
    public bool IsValid { get; private set; } = true;

    public bool IsViewed { get; private set; }

    public bool IsClicked { get; private set; }

    public void AddView()
    {
        if (IsViewed)
            return;
        IsViewed = true;
        _statistics.AddView(_ad, _campaign);
    }

    /// <param name="viewport">The visible area of a list; null if all of the ad is always visible.</param>
    public void AddViewIfFullyVisible(UIRect area, UIRect? viewport)
    {
        if (IsViewed)
            return;
        // Tolerates one unit on each side, because the first ad of a list touches its edge.
        var (visible, ad) = (viewport?.GetWorldRect(), area.GetWorldRect().Grow(-1));
        if (visible is not { } rect || (rect.Contains(new Vector2(ad.X, ad.Y)) && rect.Contains(new Vector2(ad.Right, ad.Top))))
            AddView();
    }

    /// <summary>Frees the picture. Call it when the ad isn't shown any more.</summary>
    public void Release()
    {
        if (IsValid)
            Sprite.Texture.Dispose();
        IsValid = false;
    }

    /// <summary>Opens the page from which players can get the game. The address says which ad has led there.</summary>
    public void Click()
    {
        AddView();
        if (!IsClicked)
        {
            IsClicked = true;
            _statistics.AddClick(_ad, _campaign);
        }
        var (address, creative) = (_ad.Game.DownloadUrl, Path.GetFileNameWithoutExtension(_ad.File));
        Application.Current.Desktop.Open(
            $"{address}{(address.Contains('?') ? '&' : '?')}referrer=utm_source%3D{_appId}%26utm_campaign%3D{creative}%26utm_medium%3Dcrosspromo");
    }
}
