using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>Land for sale, and the chests on it, under the player's finger.</summary>
[Collection("Window")]
public sealed class ExpansionViewTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void A_chest_on_new_land_opens_pays_and_leaves()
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
}
