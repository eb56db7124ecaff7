using Harborside.Game.Economy;
using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;

namespace Harborside.Game.Tests.Social;

public sealed class AvatarTests
{
    [Fact]
    public void Portrait_has_to_be_bought_before_it_can_be_selected()
    {
        using var stage = new PopupStage();
        var avatars = stage.Game.SocialFeaturesManager.AvatarsModule;
        var (before, changes) = (avatars.ActiveAvatarPortrait, 0);
        avatars.ProfileDataChangedEvent += () => changes++;
        stage.Game.Balance.EarnCurrencies(Currency.GoldCurrency(100), CurrenciesEarnedReason.Unknown);
        stage.Popups.RequestSinglePopup(new SelectAvatarPopupRequest());
        var popup = Assert.IsType<SelectAvatarPopup>(stage.View.TopPopup);
        Assert.Equal(before, popup.Portraits[0]);
        stage.Window.Show("avatar-own");

        var wanted = popup.Portraits.First(portrait => !portrait.IsUnlocked)!;
        popup.Choose(wanted);
        Assert.False(popup.ConfirmButton.IsInteractable);
        stage.Window.Show("avatar");

        popup.PriceButton.Button.Click();
        Assert.True(wanted.IsUnlocked);
        Assert.Equal(before, avatars.ActiveAvatarPortrait);

        popup.ConfirmButton.Click();
        Assert.Equal((wanted, 1), (avatars.ActiveAvatarPortrait, changes));
    }

    [Fact]
    public void Portrait_is_paid_for_once_even_if_the_purchase_was_started_twice()
    {
        using var stage = new PopupStage();
        var balance = stage.Game.Balance;
        balance.SpendCurrencies(balance.GetCurrency(CurrencyType.Gold), CurrenciesSpentReason.UnitTest);
        stage.Popups.RequestSinglePopup(new SelectAvatarPopupRequest());
        var wanted = Assert.IsType<SelectAvatarPopup>(stage.View.TopPopup).Portraits.First(portrait => !portrait.IsUnlocked)!;
        wanted.PurchaseWithCurrency(() => { });
        wanted.PurchaseWithCurrency(() => { });
        var price = wanted.CurrencyCost;
        balance.EarnCurrencies(price * 2, CurrenciesEarnedReason.UnitTest);
        foreach (var request in stage.Popups.OpenedPopupRequests.OfType<MoreCashGoldPopupRequest>().ToList())
            request.Pay(stage.Popups, balance, new Currencies(price));
        Assert.Equal((true, price.Value), (wanted.IsUnlocked, balance.GetValue(CurrencyType.Gold)));
    }

    [Fact]
    public void New_players_get_the_first_free_portrait_and_background()
    {
        using var stage = new PopupStage();
        var avatars = stage.Game.SocialFeaturesManager.AvatarsModule;
        Assert.Equal(
            (avatars.Portraits.First(portrait => !portrait.CurrencyCost.IsValid), avatars.Backgrounds.First(background => !background.CurrencyCost.IsValid)),
            (avatars.ActiveAvatarPortrait, avatars.ActiveAvatarBackground));
    }
}
