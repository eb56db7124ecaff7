using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Tutorial;

namespace Harborside.Game.Tests.Device;

public sealed class RatingRequesterTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Player_is_asked_after_a_popup_once_for_each_new_token_and_not_for_a_month_after_rating()
    {
        var game = new Model().StartGame();
        game.TutorialIntermediary.SetTutorialManager(new TestTutorials());
        game.WorldMap.ToggleWorldMap(visible: false);
        new RatingRequester(new StorageDictionary(), game, "https://harbor.example").OnGameStarted();
        Receive("spring,summer");
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(18)), CurrenciesEarnedReason.UnitTest);
        game.PopupManager.CloseAllPopups();
        for (var played = 0; played < 600; played += 11)
            game.GameState.SecondPlayed11();

        // Each response repeats the tokens.
        Receive("spring,summer");
        Assert.Null(game.PopupManager.TopPopupRequest);
        ClosePopup();
        var question = Assert.IsType<GenericPopupRequest>(game.PopupManager.TopPopupRequest);
        question.LeftButton!.Action!();
        game.PopupManager.ClosePopup(question);

        Receive("summer,autumn");
        _time.Pass(TimeSpan.FromDays(29));
        ClosePopup();
        Assert.Null(game.PopupManager.TopPopupRequest);
        _time.Pass(TimeSpan.FromDays(1));
        ClosePopup();
        Assert.Equal("sinple_rating_request", Assert.IsType<GenericPopupRequest>(game.PopupManager.TopPopupRequest).AnalyticsScreenName);

        void Receive(string tokens) => game.GameServer.WebService.OnReply($"adjust_tokens={tokens}");

        void ClosePopup()
        {
            game.PopupManager.CloseAllPopups();
            var popup = new GenericPopupRequest("any");
            game.PopupManager.RequestSinglePopup(popup);
            game.PopupManager.ClosePopup(popup);
        }
    }
}
