using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Backend;
using Harborside.Game.Tests.Tutorial;

namespace Harborside.Game.Tests.Popups;

public sealed class LanguageChoiceTests
{
    [Fact]
    public void Language_changes_only_after_the_confirmation_and_is_no_longer_offered()
    {
        using var time = new TestTime();
        var (settings, popups, rebuilt) = (new Settings(new StorageDictionary()), new PopupManager(), 0);
        var choice = new LanguageChoice(settings, popups.RequestInActiveSequence, () => rebuilt++);
        popups.RequestSinglePopup(new LanguageSelectPopupRequest());
        var dutch = LanguageChoice.GetOfferedCultures()[0];

        choice.Choose(dutch);
        var question = Assert.IsType<GenericPopupRequest>(popups.TopPopupRequest);
        Assert.Equal("Nederlands", question.Body2!.Text!.Translate());
        Assert.Equal(("English", 0), (settings.CultureIdentifier, rebuilt));

        question.LeftButton!.Action!();
        Assert.Equal(("Dutch", 1), (settings.CultureIdentifier, rebuilt));
        Assert.Equal("Terug", question.RightButton!.Text.Translate());
        Assert.DoesNotContain(dutch, LanguageChoice.GetOfferedCultures());
    }

    [Fact]
    public void Waiting_reward_opens_after_the_scene_was_reloaded_for_another_language()
    {
        using var players = new MultiDevicePlayers();
        players.StartOn("desktop");
        var game = MultiDevicePlayers.Model.Game!;
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups();
        game.PopupManager.RequestSinglePopup(new LanguageSelectPopupRequest());
        game.Get<UncollectedRewards>().Give(
            new Reward(Currency.GoldCurrency(5)), CurrenciesEarnedReason.ServerGift, BuildingObtainSource.Gift);
        Loader.LoadScene(new GameSceneRequest(MultiDevicePlayers.Model));
        players.PlayUntil(() => !Loader.IsLoading);
        Assert.True(players.Find<ReceiveRewardPopup>().IsOpen);
    }
}
