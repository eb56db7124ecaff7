using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Promotion;

/// <inheritdoc cref="MoreGamesPopupRequest"/>
public sealed class MoreGamesPopup : Popup<MoreGamesPopupRequest>, IPopupTemplate
{
    private const float BannerWidth = 900, BannerHeight = 300;

    private CrossPromo? _promotion;

    public required ScrollView List { get; init; }

    public required Stack Banners { get; init; }

    public override string AnalyticsScreenName => "settings_MoreGames";

    public static Popup Create()
    {
        var banners = Build.Column(Build.Near);
        var list = Build.Scrolled(banners);
        return new MoreGamesPopup { List = list, Banners = banners }.In(Build.Window("more_games", Tone.Blue, list));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _promotion = stage.Game.GameServer.CrossPromo;
    }

    protected override void OnPopupOpen(MoreGamesPopupRequest request)
    {
        Banners.Object.DestroyChildren();
        foreach (var ad in _promotion?.Banners ?? [])
        {
            var banner = new PromotedGame(BannerWidth, BannerHeight, List.Viewport);
            banner.Show(ad);
            banner.Object.SetParent(Banners.Object);
        }
    }
}
