using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Backend;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Popups;

public sealed class LanguageSelectPopupTests
{
    [Fact]
    public void Language_changes_only_after_the_confirmation_and_also_after_a_restart()
    {
        using var players = new MultiDevicePlayers();
        players.StartOn("desktop");
        TestTutorials.SkipBeginning(MultiDevicePlayers.Model.Game!);
        MultiDevicePlayers.Model.Game!.PopupManager.CloseAllPopups();
        MultiDevicePlayers.Model.Game!.PopupManager.RequestSinglePopup(new LanguageSelectPopupRequest());
        Choose("Deutsch").RightButton.Button.Click();
        Choose("Deutsch");
        players.Find<GenericPopup>().OnBackButtonPressed();
        Assert.False(players.Find<GenericPopup>().IsInFocus);
        Assert.Equal("English", Localization.CurrentCulture.Identifier);

        Choose("Deutsch").LeftButton.Button.Click();
        players.PlayUntil(() => !Loader.IsLoading);
        Assert.Equal("Zurück", Localization.Key("cancel").Translate());
        players.StartOn("desktop");
        Assert.Equal("German", Localization.CurrentCulture.Identifier);

        GenericPopupBody Choose(string language)
        {
            players.PlayUntil(() => players.Find<LanguageSelectPopup>().IsInFocus);
            players.Find<LanguageSelectPopup>().Object.GetInChildren<QVBButton>().Single(button => button.Texts is [var text] && text.Text == language).Click();
            players.PlayUntil(() => players.Find<GenericPopup>().IsInFocus);
            return players.Find<GenericPopup>().GenericPopupBody;
        }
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
