using Harborside.Game.Core;
using Harborside.Game.Economy;

namespace Harborside.Game.Tests.Device;

public sealed class DeepLinkTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly LogCapture _log = new();

    public void Dispose()
    {
        _log.Dispose();
        _time.Dispose();
    }

    [Fact]
    public void Link_gives_its_reward_once_whether_it_starts_the_game_or_the_game_is_running()
    {
        _time.Application.OpenLink("harborside:gift?code=late-but-here");
        _time.Frames();
        var model = new Model();
        var gift = Find(model.StartGame());
        Assert.Equal(5, gift!.Reward.Currencies.GetValue(CurrencyType.SilverKey));
        _time.Application.OpenLink("harborside:gift?code=late-but-here");
        _time.Application.OpenLink("harborside:gift?code=LATE-but-here");
        _time.Application.OpenLink("harborside:gift");
        _log.Take();
        _time.Frames();
        Assert.Equal(
            [
                "[DeepLinkingManager] Deep link code was already redeemed", "[DeepLinkingManager] The code could not be recognized",
                "[DeepLinkingManager] Deep link did not contain the expected key",
            ],
            _log.Take().Where(text => text.StartsWith("[DeepLink", StringComparison.Ordinal)));

        model.Game!.PopupManager.CloseAllPopups();
        _time.Restart(later: TimeSpan.FromHours(1));
        var game = new Model().StartGame();
        _time.Application.OpenLink("harborside:gift?code=late-but-here");
        _time.Frames();
        Assert.Null(Find(game));

        static ReceiveRewardPopupRequest? Find(Game game)
        {
            ReceiveRewardPopupRequest? found = null;
            game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(request =>
            {
                if (request.CurrenciesEarnedReason == CurrenciesEarnedReason.DeepLink)
                    found = request;
                return found != null;
            });
            return found;
        }
    }
}
