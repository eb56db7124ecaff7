using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>Opens treasure chests with the mouse, and takes pictures of the important moments.</summary>
public sealed class ChestOpeningTests : IDisposable
{
    private readonly PopupStage _stage = new(1280, 720);

    private TreasureChestPopup Popup => (TreasureChestPopup)_stage.View.TopPopup!;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Player_sees_how_many_chests_wait()
    {
        _stage.Game.Balance.EarnCurrencies(new Currency(CurrencyType.SilverTreasureChest, 2), CurrenciesEarnedReason.UnitTest);
        _stage.Window.Frames(60);
        _stage.Window.Picture("two-chests");
        var badge = Popup.Opening.Object.GetInChildren<BadgeView>().Single();
        Assert.Equal((true, "2"), (badge.IsLive, badge.Text.Text));
        _stage.Popups.ClosePopup(Popup.Request!);
        _stage.Window.Frames(60);
        Assert.False(badge.IsLive);
    }

    [Theory]
    [InlineData(CurrencyType.WoodenTreasureChest, 1)]
    [InlineData(CurrencyType.SilverTreasureChest, 1)]
    [InlineData(CurrencyType.GoldTreasureChest, 3)]
    [InlineData(CurrencyType.DiamondTreasureChest, 3)]
    public void Clicks_open_a_chest_and_then_show_its_contents_one_by_one(CurrencyType type, int clicks)
    {
        _stage.Game.Balance.EarnCurrencies(new Currency(type, 1), CurrenciesEarnedReason.UnitTest);
        var (chest, reward) = (Popup.Opening.ChestView, Popup.Request!.Rewards.Reward);
        List<string> shown = [];
        chest.TreasureChestRewardFlyStartEvent += item => shown.Add(item.BuildingReward?.BuildingProperties.BaseKey ?? "currency");
        _stage.Window.Frames(20);
        _stage.Window.Picture($"{type}-falling");
        _stage.Window.Frames(60);
        _stage.Window.Picture($"{type}-standing");
        for (var click = 0; click < clicks; click++)
        {
            Assert.False(chest.IsOpen);
            _stage.Window.Press(chest.Picture);
            _stage.Window.Picture($"{type}-click{click}");
        }
        _stage.Window.Frames(20);
        for (var frame = 0; frame < 4; frame++)
        {
            _stage.Window.Frames(4);
            _stage.Window.Picture($"{type}-burst{frame}");
        }
        Assert.True(chest.IsOpen);
        while (Popup.Opening.Object.IsActive)
        {
            _stage.Window.Frames(35);
            _stage.Window.Picture($"{type}-item{shown.Count}");

            // A click beside the chest has the same effect.
            _stage.Window.Press(new Vector2(100, 600));
            Assert.InRange(shown.Count, 1, 20);
            if (Popup.Landmark.Object.IsActive || chest.RewardsLeft > 0)
                continue;
            _stage.Window.Frames(80);
            if (Popup.Opening.ContinueButton.Object.IsActive)
                _stage.Window.Press(Popup.Opening.ContinueButton);
            _stage.Window.Frames(60);
        }
        if (Popup.Landmark.Object.IsActive)
        {
            _stage.Window.Frames(40);
            _stage.Window.Picture($"{type}-landmark");
            _stage.Window.Press(Popup.Landmark.ContinueButton);
        }
        Assert.True(Popup.Overview.Object.IsActive);
        _stage.Window.Show($"{type}-overview");
        var gold = _stage.Game.Balance.GetValue(CurrencyType.Gold);
        var button = Popup.Overview.CollectButton;
        _stage.Window.Press(button);
        _stage.Window.Press(button);
        _stage.Window.Frames(60);

        // If the chest contained a level, its popup is open now.
        Assert.IsNotType<TreasureChestPopup>(_stage.View.TopPopup);
        Assert.Equal(gold + reward.Currencies.GetValue(CurrencyType.Gold), _stage.Game.Balance.GetValue(CurrencyType.Gold));
        Assert.Equal(reward.Buildings.Count, _stage.Game.BuildingWarehouseManager.NewBuildings.Count);
    }
}
