namespace Harborside.Game.Backend;

/// <summary>Chooses ads at random by their weights. Ads of campaigns come first; those that have reached their daily maximum are left out.</summary>
internal sealed class AdPicker(CrossPromoAds rules, CrossPromoStatistics statistics, PromotionPictures pictures, string appId)
{
    private IEnumerable<(IReadOnlyList<Ad> Ads, AdCampaign? Campaign)> Buckets =>
        rules.Campaigns.Where(statistics.IsActive).Select((IReadOnlyList<Ad>, AdCampaign?) (campaign) => (campaign.Ads, campaign)).Append((rules.Ads, null));

    public bool HasAny(AdType type) => Buckets.Any(bucket => GetViewable(bucket.Ads, type).Any());

    public CrossPromoAd? PickOne(AdType type) => Buckets
        .Select(bucket => Create(Pick([.. GetViewable(bucket.Ads, type)]), bucket.Campaign))
        .FirstOrDefault(ad => ad != null);

    public IReadOnlyList<CrossPromoAd> PickOneForEachGame(AdType type)
    {
        List<CrossPromoAd> picked = [];
        HashSet<string> games = [];
        foreach (var (ads, campaign) in Buckets)
        {
            var chosen = GetViewable(ads, type).Where(ad => !games.Contains(ad.Game.AppId)).GroupBy(ad => ad.Game.AppId)
                .Select(game => Pick([.. game])!).ToList();
            games.UnionWith(chosen.Select(ad => ad.Game.AppId));
            picked.AddRange(chosen.WeightedShuffle(ad => ad.Weight).Select(ad => Create(ad, campaign)).OfType<CrossPromoAd>());
        }
        return picked;
    }

    // If no ad has a weight, the first one is chosen.
    private static Ad? Pick(List<Ad> ads) => ads.Exists(ad => ad.Weight > 0) ? ads.PickWeightedRandom(ad => ad.Weight) : ads.FirstOrDefault();

    private IEnumerable<Ad> GetViewable(IReadOnlyList<Ad> ads, AdType type) =>
        ads.Where(ad => ad.Type == type && pictures.Has(ad) && !statistics.IsMaxedOut(ad));

    private CrossPromoAd? Create(Ad? ad, AdCampaign? campaign) =>
        ad != null && pictures.Load(ad) is { } picture ? new CrossPromoAd(ad, campaign, picture, statistics, appId) : null;
}
