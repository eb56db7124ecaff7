using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>Places buildings in the running game with the mouse.</summary>
public sealed class BuildConfirmPopupTests : IDisposable
{
    private readonly GameDriver _driver = new();

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Plus_signs_of_the_currency_bars_open_the_shop_only_while_no_building_is_being_placed()
    {
        var cash = _driver.FindAll<CurrencyBarView>().First(bar => bar.CurrencyType is CurrencyType.Cash);
        _driver.StartPlacing("cottage", Currency.CashCurrency(0));
        _driver.Picture("placing-without-plus-signs");
        _driver.Click(cash.PlusButton);
        Assert.IsType<BuildConfirmPopupRequest>(_driver.Game.PopupManager.TopPopupRequest);
        _driver.Island.BuildingBuilder.CancelProcess();
        _driver.Frames(60);
        _driver.Picture("plus-signs-again");
        _driver.Click(cash.PlusButton);
        Assert.IsType<ShopPopupRequest>(_driver.Game.PopupManager.TopPopupRequest);

        // The shop hides the whole bar and with it the plus sign, so both must be back afterwards.
        _driver.Game.PopupManager.CloseAllPopups();
        _driver.Frames(60);
        Assert.True(Assert.Single(cash.Object.GetInChildren<HUDRegion>()).IsVisible);
    }

    [Fact]
    public void Player_without_the_keys_for_a_building_is_told_where_to_get_them()
    {
        _driver.StartPlacing("cottage", Currency.SilverKeyCurrency(50));
        _driver.Click(_driver.Find<BuildConfirmPopup>().ConfirmButton);
        _driver.Picture("placing-without-keys");
        Assert.True(HUDHint.IsAnyOpen);
        Assert.Equal(0, _driver.Game.IslandsManager.GetBuildingCount("cottage"));
    }

    [Fact]
    public void Button_says_why_the_building_cannot_stand_where_it_is()
    {
        _driver.StartPlacing("cottage", Currency.CashCurrency(0));
        var preview = _driver.Find<BuildingPreviewView>().Preview;
        preview.MoveTo(_driver.Island.GridObjectCollection.GridObjects.OfType<ExpansionChest>().First().Area.Index);
        _driver.Frames(30);
        _driver.Click(_driver.Find<BuildConfirmPopup>().ConfirmButton);
        _driver.Picture("placing-refused");
        Assert.True(HUDHint.IsAnyOpen);
        Assert.Same(preview, _driver.Find<BuildingPreviewView>().Preview);
    }

    [Fact]
    public void Building_can_be_placed_as_soon_as_nothing_stands_in_its_way()
    {
        var obstacle = _driver.Open("cottage", 36, 39);
        _driver.StartPlacing("cottage", Currency.CashCurrency(0));
        var (button, view) = (_driver.Find<BuildConfirmPopup>().ConfirmButton, _driver.Find<BuildingPreviewView>());
        view.Preview.MoveTo(obstacle.Area.Index);
        _driver.Frames();
        Assert.False(button.IsInteractable);
        obstacle.StartDemolishing(instant: true);
        _driver.Frames();
        Assert.Equal((true, Colour.White), (button.IsInteractable, view.RendererGroup!.MainRenderer.Colour));

        // The preview is lowered onto the new building.
        _driver.Island.BuildingBuilder.FinishProcess();
        _driver.Frames();
        Assert.Equal((true, Colour.White), (view.Exists(), view.RendererGroup.MainRenderer.Colour));
    }

    /// <param name="height">Where the building is held, as a share of the window's height. The buttons appear in its lowest third.</param>
    [Theory]
    [InlineData(0.14f)]
    [InlineData(0.5f)]
    public void Building_that_is_held_follows_the_pointer_also_where_the_buttons_appear(float height)
    {
        var placed = _driver.Open("roundTower", 36, 39);
        _driver.Frames(60);
        var pointer = _driver.Application.Screen.Size * new Vector2(0.5f, height);
        _driver.Camera.CameraPosition += _driver.WorldAt(_driver.PointOn(placed)) - _driver.WorldAt(pointer);
        _driver.Frames(60);

        _driver.Down(pointer);
        _driver.Frames(80);
        var preview = _driver.Find<BuildingPreviewView>().Preview;
        var before = preview.Area;
        for (var step = 0; step < 40; step++)
        {
            _driver.Move(pointer + new Vector2(0, 6 * step));
            _driver.Frames();
        }
        Assert.NotEqual(before, preview.Area);
    }
}
