using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>The signs and chests on expansions, and what a click on a chest does.</summary>
public sealed class ExpansionViewTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void Click_on_a_chest_opens_it_gives_its_reward_and_removes_it()
    {
        var block = _town.Island.ExpansionManager.AllExpansionBlocks.First(land => land is { IsPlayerUnlockable: true, Chest: not null })!;
        var balance = _town.Game.Balance;
        balance.EarnCurrencies(block.CashPrice, CurrenciesEarnedReason.Unknown);
        var view = (ExpansionChestView)_town.View.CurrentIslandView!.IsometricGridView.GetGridObjectView(block.Chest!)!;
        block.TryPurchase(block.CashPrice);
        Assert.True(block.Unlocked);
        var cash = balance.GetValue(CurrencyType.Cash);
        _town.Frames(30);
        _town.Picture("chest");

        view.OnPressed();
        _town.Frames(40);
        _town.Picture("chest-open");
        Assert.True(balance.GetValue(CurrencyType.Cash) > cash);

        _town.Frames(240);
        Assert.False(view.Exists());
    }

    [Fact]
    public void Reward_of_a_chest_is_given_later_if_the_island_was_closed_while_it_opened()
    {
        var block = _town.Island.ExpansionManager.AllExpansionBlocks.First(land => land is { IsPlayerUnlockable: true, Chest: not null })!;
        var balance = _town.Game.Balance;
        balance.EarnCurrencies(block.CashPrice, CurrenciesEarnedReason.Unknown);
        block.TryPurchase(block.CashPrice);
        var cash = balance.GetValue(CurrencyType.Cash);
        block.Chest!.OnPressed();
        _town.View.CurrentIslandView!.Object.Destroy();
        _town.Game.IslandsManager.CloseCurrentIsland();
        _town.Frames(120);
        Assert.Equal(cash, balance.GetValue(CurrencyType.Cash));

        _town.Game.IslandsManager.OpenIsland(IslandId.IslandA);
        _town.Frames(240);
        Assert.True(balance.GetValue(CurrencyType.Cash) > cash);
    }

    [Fact]
    public void All_signs_show_a_sale_of_expansions_while_it_lasts()
    {
        var signs = _town.View.CurrentIslandView!.Object.GetInChildren<ExpansionSignView>().ToList();
        Assert.All(signs, sign => Assert.DoesNotContain("sale", sign.RendererGroup!.Picture));
        Season.Start(_town.Game, "ExpansionSaleEvent", new DateTime(2027, 2, 19), days: 1);
        Assert.All(signs, sign => Assert.Equal(sign.IsAfloat ? "buySign-sale-afloat" : "buySign-sale", sign.RendererGroup!.Picture));
        _town.Camera.CameraPosition = new(signs[0].Transform.WorldPosition.X, signs[0].Transform.WorldPosition.Y);
        _town.Frames(30);
        _town.Picture("land-sale");

        _town.Pass(2 * 86400);
        Assert.All(signs, sign => Assert.DoesNotContain("sale", sign.RendererGroup!.Picture));
    }

    [Fact]
    public void Click_on_a_chest_on_a_locked_expansion_explains_how_to_open_it()
    {
        var chest = _town.Island.ExpansionManager.AllExpansionBlocks
            .Where(land => land.IsPlayerUnlockable).Select(land => land.Chest).OfType<ExpansionChest>().First();
        var corner = chest.Area.Index;
        foreach (var tree in _town.Island.IsometricGrid.GetGridObjects(new GridArea(new GridIndex(corner.U + 3, corner.V + 3), new GridSize(4, 4))).Except([chest]))
            tree.Destroy();
        _town.Camera.CameraPosition = _town.WorldAt(_town.ScreenAt(chest.Area.Center));
        _town.Frames(90);

        _town.Click(chest);
        Assert.Equal("expansion_chest_locked", _town.Find<GenericPopup>().AnalyticsScreenName);
    }
}
