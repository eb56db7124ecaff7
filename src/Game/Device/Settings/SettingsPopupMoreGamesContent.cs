using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>The page with other games of the publisher. The popup hides its tab while no server lists any.</summary>
public sealed class SettingsPopupMoreGamesContent : SettingsPopupContentBase
{
    private const float MaxWidth = 900;

    private readonly CrossPromo? _promotion;
    private readonly Stack _banners = Build.Column(Build.Near);
    private readonly ScrollView _list;

    public SettingsPopupMoreGamesContent(GameStage stage)
        : base(stage, SettingsTabs.MoreGames, "play", "more_games")
    {
        (_promotion, _list) = (stage.Game.GameServer.CrossPromo, Build.Scrolled(_banners).Grow());
        Build.Column(0, _list).Object.Add(this);
    }

    public bool HasGames => _promotion?.HasBanners == true;

    protected override void OnEnabled()
    {
        FPSLimiter.PushUnlimitedFPSRequest(FPSLimitRequestSource.OtherGamesPopup);
        _banners.Object.DestroyChildren();
        foreach (var game in _promotion?.Banners ?? [])
        {
            var banner = new PromotedGame(MaxWidth, float.MaxValue, _list.Viewport);
            banner.Show(game);
            var download = Build.SmallButton("show_me", Tone.Green);
            download.Clicked += game.Click;
            banner.Over(download, 1, 1, -Build.Far, -Build.Far).Object.SetParent(_banners.Object);
        }
    }

    protected override void OnDisabled() => FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.OtherGamesPopup);
}
