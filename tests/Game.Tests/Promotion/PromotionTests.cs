using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Promotion;
using Harborside.Game.Tests.Backend;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.Tutorial;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Tests.Promotion;

public sealed class PromotionTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly TestServer _server = new();

    public PromotionTests()
    {
        File.WriteAllBytes(_server.GetPath("Promotion/hens.png"), Texture.FromPixels(1, 1, [uint.MaxValue]).ToPng());
        File.WriteAllText(_server.GetPath("Promotion/broken.png"), "no picture");
        File.WriteAllText(_server.GetPath("Promotion/rules.json"), Rules.Replace("SERVER", $"{_server.Address}/promotion"));
    }

    // The second game is Harborside itself, the third has no page, and the first campaign is over.
    private static string Rules =>
        """
        { "version": "0.2", "lifetime": "200000", "uuid": "winter",
          "games": [
            { "id": 1, "name": "Hen House", "app_id": "hens", "download_url": "https://hens.example/get?from=ads" },
            { "id": 2, "name": "Harborside", "app_id": "harborside", "download_url": "https://harborside.example" },
            { "id": 3, "name": "Nowhere", "app_id": "nowhere" },
            { "id": 4, "name": "Teapot Races", "app_id": "teapots", "download_url": "https://teapots.example" }],
          "ads": {
            "interstitial": [
              { "id": 10, "game": 1, "weight": 1, "cap": 1, "asset": "SERVER/hens.png" }, { "id": 11, "game": 2, "asset": "SERVER/hens.png" },
              { "id": 12, "game": 3, "asset": "SERVER/hens.png" }, { "id": 13, "game": 4, "asset": "SERVER/promo" }],
            "banner": [
              { "id": 20, "game": 4, "weight": 1, "asset": "SERVER/hens.png?size=2" }, { "id": 21, "game": 1, "asset": "SERVER/hens.png" },
              { "id": 22, "game": 1, "asset": "SERVER/hens.png" }, { "id": 23, "game": 4, "asset": "SERVER/broken.png" }] },
          "campaigns": [
            { "id": 30, "start": "2026-01-01", "end": "2026-01-01", "ads": { "banner": [20] } },
            { "id": 31, "cap": 5, "start": "2026-01-01", "end": "2026-02-01", "ads": { "banner": ["20", 99] } }] }
        """;

    public void Dispose()
    {
        _time.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Ads_of_other_games_follow_their_limits_and_are_reported_after_consent()
    {
        var promotion = Start();
        _time.Await(() => promotion.Banners.Count == 2);
        Assert.Equal(["Teapot Races", "Hen House"], promotion.Banners.Select(banner => banner.DisplayName));
        Assert.Empty(promotion.Icons);

        var ad = promotion.Interstitial!;
        Assert.Equal("Hen House", ad.DisplayName);
        ad.Click();
        ad.Click();
        Assert.Equal(
            "https://hens.example/get?from=ads&referrer=utm_source%3Dharborside%26utm_campaign%3Dhens%26utm_medium%3Dcrosspromo",
            _time.Application.Desktop.OpenedAddress);
        Assert.Null(promotion.Interstitial);
        foreach (var banner in promotion.Banners)
            banner.AddView();

        // The counts are kept after a restart, and sent only after the player has given consent.
        promotion.Release();
        _time.Restart(later: TimeSpan.FromHours(2));
        promotion = Start();
        Assert.Null(promotion.Interstitial);
        _time.Pass(301);
        LichenAnalytics.SetConsent(isAllowed: true);
        Polling.Until(() => Read().Count > 0, () => _time.Pass(301));
        Assert.Equal(["ads 10: 1 seen, 1 clicked", "ads 20: 1 seen, 0 clicked", "ads 21: 1 seen, 0 clicked", "campaigns 31: 1 seen, 0 clicked"], Read());

        _time.Pass(86400);
        Assert.NotNull(promotion.Interstitial);
        promotion.Release();
    }

    [Fact]
    public void Ad_of_another_game_opens_once_a_week_for_experienced_players()
    {
        ServerAddresses.Current.UseOnly(_server.Address);
        var game = new Model().StartGame();
        TestTutorials.SkipBeginning(game);
        game.WorldMap.ToggleWorldMap(visible: false);
        _time.Await(() => game.GameServer.CrossPromo!.Interstitial != null);
        game.CrossPromoPopupScheduler.OnTownOpened();
        Assert.Equal(0, Count(minutes: 30));
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(15)), CurrenciesEarnedReason.UnitTest);

        // The town appears again, because the player has changed the language.
        game.CrossPromoPopupScheduler.OnTownOpened();
        Assert.Equal(0, Count(minutes: 9));
        Assert.Equal(1, Count(minutes: 60));

        int Count(int minutes)
        {
            var shown = 0;
            game.PopupManager.PopupOpenedEvent += request => shown += request is CrossPromoPopupRequest ? 1 : 0;
            for (var minute = 0; minute < minutes; minute++)
            {
                game.TutorialManager.QuitTutorial();
                game.PopupManager.CloseAllPopups();
                _time.Pass(60);
            }
            return shown;
        }
    }

    [Fact]
    public void Example_in_the_docs_has_an_ad_for_each_place_and_a_campaign()
    {
        var docs = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "desktop.md"));
        var rules = docs.Split("```json")[1].Split("```")[0];
        var ads = CrossPromoAds.TryParse($$"""{ "version": "0.1", "rules": {{rules}} }""", DateTime.UtcNow, new CrossPromoConfig("harborside"));
        Assert.Equal(Enum.GetValues<AdType>(), ads!.Ads.Select(ad => ad.Type));
        Assert.Single(Assert.Single(ads.Campaigns).Ads);
    }

    [Fact]
    public void Rules_with_a_campaign_without_end_are_refused()
    {
        var rules = Rules.Replace("\"end\": \"2026-02-01\",", "");
        Assert.Null(CrossPromoAds.TryParse($$"""{ "version": "0.1", "rules": {{rules}} }""", DateTime.UtcNow, new("harborside")));
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("..", 0)]
    [InlineData("Hühner 2.png", 1)]
    public void Ad_needs_a_picture_with_a_file_name(string name, int ads)
    {
        var rules = Rules.Replace("SERVER/promo", $"SERVER/{name}");
        var read = CrossPromoAds.TryParse($$"""{ "version": "0.1", "rules": {{rules}} }""", DateTime.UtcNow, new("harborside"));
        Assert.Equal(ads, read!.Ads.Count(ad => ad.Id == 13));
    }

    [Fact]
    public void Game_can_choose_small_pictures_and_leave_out_kinds_of_ads()
    {
        var rules = Rules.Replace("\"weight\": 1, \"cap\": 1,", "\"asset_small\": \"SERVER/small.png\",");
        var ads = CrossPromoAds.TryParse($$"""{ "version": "0.1", "rules": {{rules}} }""", DateTime.UtcNow, new("harborside", UseSmallAssets: true));
        Assert.Equal(["small.png", "promo"], ads!.Ads.Select(ad => ad.File).Distinct().Take(2));

        var promotion = new CrossPromo($"{_server.Address}/promotion", "", new("harborside", EnableInterstitials: false));
        _time.Await(() => promotion.Banners.Count == 2);
        Assert.Null(promotion.Interstitial);
        promotion.Release();
    }

    private CrossPromo Start() => new($"{_server.Address}/promotion", "this computer", new CrossPromoConfig("harborside"));

    private List<string> Read() => _server.Database.Read(
        "SELECT kind, id, views, clicks FROM promotion ORDER BY kind, id",
        row => $"{row.GetString(0)} {row.GetInt64(1)}: {row.GetInt64(2)} seen, {row.GetInt64(3)} clicked");
}
