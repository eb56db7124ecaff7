using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>The page with other games of the publisher, if a server lists any.</summary>
public sealed class SettingsPopupMoreGamesContent : SettingsPopupContentBase
{
    private const float BannerWidth = 900, BannerHeight = 300;

    private readonly CrossPromo? _promotion;
    private readonly Stack _banners = Build.Column(Build.Near);
    private readonly ScrollView _list;
    private readonly Component _empty =
        Build.Column(0, Build.Spring(), Build.Empty("play", "more_games_none", "more_games_none_text"), Build.Spring()).Grow();

    public SettingsPopupMoreGamesContent(GameStage stage)
        : base(stage, SettingsTabs.MoreGames, "play", "more_games")
    {
        (_promotion, _list) = (stage.Game.GameServer.CrossPromo, Build.Scrolled(_banners).Grow());
        Build.Column(0, _list, _empty).Object.Add(this);
    }

    protected override void OnEnabled()
    {
        FPSLimiter.PushUnlimitedFPSRequest(FPSLimitRequestSource.OtherGamesPopup);
        _banners.Object.DestroyChildren();
        var games = _promotion?.Banners ?? [];
        foreach (var game in games)
        {
            var banner = new PromotedGame(BannerWidth, BannerHeight, _list.Viewport);
            banner.Show(game);
            banner.Object.SetParent(_banners.Object);
        }
        _list.Object.IsActive = games.Count > 0;
        _empty.Object.IsActive = games.Count == 0;
    }

    protected override void OnDisabled() => FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.OtherGamesPopup);
}
