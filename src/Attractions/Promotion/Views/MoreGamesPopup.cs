using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Promotion;

/// <inheritdoc cref="MoreGamesPopupRequest"/>
public sealed class MoreGamesPopup : Popup<MoreGamesPopupRequest>
{
    private const float BannerWidth = 900, BannerHeight = 300;

    private readonly CrossPromo? _promotion;
    private readonly Stack _banners = Build.Column(Build.Near);
    private readonly ScrollView _list;

    public MoreGamesPopup(GameStage stage)
    {
        (_promotion, _list) = (stage.Game.GameServer.CrossPromo, Build.Scrolled(_banners));
        this.In(Build.Window("more_games", Tone.Blue, _list));
    }

    public override string AnalyticsScreenName => "settings_MoreGames";

    protected override void OnPopupOpen(MoreGamesPopupRequest request)
    {
        _banners.Object.DestroyChildren();
        foreach (var ad in _promotion?.Banners ?? [])
        {
            var banner = new PromotedGame(BannerWidth, BannerHeight, _list.Viewport);
            banner.Show(ad);
            banner.Object.SetParent(_banners.Object);
        }
    }
}
