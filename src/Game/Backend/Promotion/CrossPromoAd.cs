namespace Harborside.Game.Backend;

/// <summary>An ad that is being shown. It counts one view and one click at most.</summary>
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
