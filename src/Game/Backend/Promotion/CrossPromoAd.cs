namespace Harborside.Game.Backend;

/// <summary>An ad that is shown somewhere. However long that is, it counts as seen once, and as clicked once.</summary>
public sealed class CrossPromoAd
{
    private readonly Ad _ad;
    private readonly AdCampaign? _campaign;
    private readonly CrossPromoStatistics _statistics;
    private readonly string _appId;

    internal CrossPromoAd(Ad ad, AdCampaign? campaign, Sprite sprite, CrossPromoStatistics statistics, string appId) =>
        (_ad, _campaign, Sprite, _statistics, _appId) = (ad, campaign, sprite, statistics, appId);

    /// <summary>The name of the game.</summary>
    public string DisplayName => _ad.Game.Name;

    public Sprite Sprite { get; }

    public bool IsViewed { get; private set; }

    public bool IsClicked { get; private set; }

    public void AddView()
    {
        if (IsViewed)
            return;
        IsViewed = true;
        _statistics.AddView(_ad, _campaign);
    }

    /// <summary>Opens the page on which the game can be had. It is told who sent the player.</summary>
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
