using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

public sealed class CurrencyViewTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Theory]
    [InlineData(ZeroHandling.Number, 0, "0")]
    [InlineData(ZeroHandling.Free, 0, "Free")]
    [InlineData(ZeroHandling.Hide, 0, null)]
    [InlineData(ZeroHandling.Hide, 12500, "12,500")]
    public void Zero_is_shown_as_a_number_as_free_or_not_at_all(ZeroHandling handling, long amount, string? text)
    {
        var view = new CurrencyAmountView(AddLabel()) { ZeroHandling = handling };
        view.Initialize(CurrencyType.Cash, amount);
        Assert.Equal((text != null, text ?? ""), (view.Object.IsActive, view.AmountText.Text));
    }

    [Fact]
    public void Amount_counts_up_to_its_new_value()
    {
        var view = new AnimatedCurrencyAmountView(AddLabel());
        view.Initialize(CurrencyType.Cash, 100);
        Assert.Equal("100", view.AmountText.Text);
        view.SetAmount(300);
        Assert.Equal((300, "100"), (view.Amount, view.AmountText.Text));
        _time.Frames(5);
        Assert.InRange(int.Parse(view.AmountText.Text), 101, 299);
        _time.Frames(30);
        Assert.Equal(("300", false), (view.AmountText.Text, view.IsAnimating));
    }

    [Fact]
    public void Old_price_is_shown_only_while_it_differs_from_the_new_one()
    {
        var button = Build.SalePrice();
        button.Object.SetParent(_time.Root);
        var old = button.CurrencyViews.OldCurrencyView.GetCurrencyComponent<CurrencyAmountView>()!;
        button.CurrencyViews.Initialize(Currency.CashCurrency(18000), Currency.CashCurrency(24000));
        Assert.True(old.Object.IsActive);
        button.CurrencyViews.NewCurrencyView.Initialize(Currency.CashCurrency(24000));
        Assert.False(old.Object.IsActive);
    }

    [Fact]
    public void Button_shows_a_price_of_zero_as_free_and_without_a_currency_icon()
    {
        var button = Build.Price();
        button.Object.SetParent(_time.Root);
        var icon = button.CurrencyView.Object.Children[0];
        button.CurrencyView.Initialize(Currency.CashCurrency(0));
        Assert.Equal((false, "Free"), (icon.IsActive, button.Button.Texts[0].Text));
        button.CurrencyView.Initialize(Currency.CashCurrency(50));
        Assert.Equal((true, "50"), (icon.IsActive, button.Button.Texts[0].Text));
    }

    [Fact]
    public void Rewards_show_their_buildings_first_then_roads_then_currencies()
    {
        var model = new Model();
        var cottage = model.StartGame().Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!;
        var reward = new Reward([Currency.CashCurrency(50), Currency.GoldCurrency(5)], [cottage], [RoadType.River]);
        var view = new RewardView();
        view.Object.SetParent(_time.Root);
        Component[] contents = [view.BuildingImage, view.RoadIcon, view.CurrencyView, view.CurrencyView];
        foreach (var (index, content) in contents.Index())
        {
            view.Initialize(reward, index);
            Assert.Equal([content.Object], view.Object.Children.Where(child => child.IsActive));
        }
        Assert.Equal(5, view.CurrencyView.GetCurrencyComponent<CurrencyAmountView>()!.Amount);
        model.Release();
    }

    [Fact]
    public void Gold_from_a_chest_has_particles_and_a_sound_of_its_own()
    {
        Assert.Null(RewardItemData.GetRewardItemData(Currency.GoldCurrency(0)));
        var gold = RewardItemData.GetRewardItemData(Currency.GoldCurrency(500))!;
        Assert.Equal(("500", 168), (gold.Text.Translate(), gold.MaxImageWidth));
        Assert.Equal((ParticleType.TreasureChestGoldFountain, Clip.CurrencyFountain), (gold.Particles, gold.ParticleClip));
        var crane = RewardItemData.GetRewardItemData(new Currency("Crane24h", 1))!;
        Assert.Equal(CurrencySpriteAssetCollection.GetAsset(CurrencyType.Crane24h).SingularName, crane.Text);
        Assert.Null(crane.Particles);
    }

    private QVBText AddLabel() => new SceneObject("Amount", new UIRect(), _time.Root).Add(new QVBText());
}
