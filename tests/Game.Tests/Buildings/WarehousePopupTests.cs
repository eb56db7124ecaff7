using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Popups;
using Harborside.Game.Tests.World;

namespace Harborside.Game.Tests.Buildings;

public sealed class WarehousePopupTests
{
    [Fact]
    public void Stored_building_can_be_found_with_a_filter_and_placed()
    {
        using var stage = new PopupStage();
        Store(stage, "bakery", "fountain", "cottage");
        var popup = Open(stage);
        stage.Window.Show("warehouse-stored");
        Assert.Equal(["Quay Cottage", "Wishing Fountain", "Doughnut Bakery"], GetNames(popup));

        // The fountain has no upgrades.
        Assert.Equal(["Level 0", "Level 0"], GetItems(popup).Select(item => item.BuildingImage.Signs[0].Label)
            .Where(level => level.Object.IsActiveInScene).Select(level => level.Words!.Text));

        stage.Window.Press(popup.FilterView.FilterButton);
        stage.Window.Show("warehouse-filter");
        stage.Window.Press(popup.FilterView.Toggles.First(toggle => toggle.Button.Texts[0].Text == "Shops")!);
        Assert.Equal(["Doughnut Bakery"], GetNames(popup));
        stage.Window.Press(Key.Escape);
        Assert.Equal((false, true), (popup.FilterView.IsOpen, popup.IsOpen));
        stage.Window.Press(GetItems(popup).First()!.PlaceButton);
        Assert.Equal("bakery", Assert.IsType<BuildConfirmPopup>(stage.View.TopPopup).Request!.BuildingBuilderRequest.BuildingProperties.BaseKey);
        Assert.Single(stage.Popups.OpenedPopupRequests);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Building_from_a_reward_needs_a_crane_and_time_or_gold(bool waits)
    {
        using var driver = new GameDriver();
        var game = driver.Game;
        var cottage = game.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!;
        game.BuildingWarehouseManager.SaveBuilding(cottage, -1, 0, isNew: true, BuildingObtainSource.Gift, earnSource: null);
        var (gold, cranes) = (game.Balance.GetValue(CurrencyType.Gold), game.CraneManager.AvailableCraneCount);
        game.PopupManager.RequestSinglePopup(new BuildingWarehousePopupRequest());
        driver.Frames(60);
        driver.Click(driver.Find<BuildingWarehouseItemView>().PlaceButton);
        driver.Picture("won");
        var choice = driver.Find<BuildingPopup>().PurchaseButtonsContent;
        driver.Click(waits ? choice.TimedButton : choice.InstantButton);
        driver.Click(driver.Find<BuildConfirmPopup>().ConfirmButton);

        var house = driver.Island.GridObjectCollection.FindBuilding<ResidentialBuilding>(static _ => true)!;
        Assert.Equal(waits ? BuildingState.Constructing : BuildingState.WaitingForConstructionFinish, house.State);
        Assert.Equal(
            (cranes - (waits ? 1 : 0), gold - (waits ? 0 : game.BuildingsManager.GetConstructionTimeSpeedupCost(cottage).Value)),
            (game.CraneManager.AvailableCraneCount, game.Balance.GetValue(CurrencyType.Gold)));
        Assert.Equal(0, game.BuildingWarehouseManager.AllBuildingsCount);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Building_for_another_surface_cannot_be_placed(bool isNew)
    {
        using var stage = new PopupStage();
        Store(stage, isNew, "sundial");
        var popup = Open(stage, isNew ? BuildingWarehouseTab.Rewarded : BuildingWarehouseTab.Stored);
        stage.Window.Press(popup.Object.GetInChildren<BuildingWarehouseItemView>().First(static item => item.Object.IsActiveInScene)!.PlaceButton);
        Assert.Equal("unavailable_surface", Assert.IsType<GenericPopupRequest>(stage.Popups.TopPopupRequest).AnalyticsScreenName);
    }

    [Fact]
    public void Each_confirmed_purchase_adds_one_slot()
    {
        using var stage = new PopupStage();
        var game = stage.Model.Game!;
        game.Balance.EarnCurrencies(Currency.CashCurrency(100_000), CurrenciesEarnedReason.CheatMenu);
        Store(stage, "bakery");
        var popup = Open(stage);
        Assert.Equal("1 of 1 places are taken", popup.SlotsText.Text);
        for (var slot = 0; slot < 2; slot++)
        {
            stage.Window.Press(GetItems(popup).Last()!.UnlockButton);
            stage.Window.Frames(60);
            stage.Window.Press(Assert.IsType<GenericPopup>(stage.View.TopPopup).GenericPopupBody.LeftButton);
            stage.Window.Frames(60);
        }
        Assert.Equal("1 of 3 places are taken", popup.SlotsText.Text);
        Assert.Equal(2, game.BuildingWarehouseManager.VacantUnlockedSlots);
    }

    [Fact]
    public void Full_warehouse_accepts_no_more_buildings()
    {
        using var stage = new PopupStage();
        Store(stage, "bakery");
        stage.Place("cottage").OnPressed();
        stage.Window.Frames(20);
        stage.Window.Press(Assert.IsType<BuildingPopup>(stage.View.TopPopup).ButtonsContent.WarehouseButton);
        stage.Window.Frames(20);
        stage.Window.Show("warehouse-full");
        Assert.Equal(["bakery"], stage.Game.BuildingWarehouseManager.StoredBuildings.Select(building => building.Name));
    }

    [Fact]
    public void Warehouse_opens_the_last_tab_at_its_top_and_without_its_filter()
    {
        using var stage = new PopupStage();
        var shops = stage.Game.Properties.BuildingPropertiesList.GetBuildings(BuildingAvailability.Shop, BuildingType.Commercial);
        Store(stage, [.. shops.Select(static shop => shop.BaseKey)]);
        var popup = Open(stage);
        popup.StoredList.Filter!.SetSortingType(SortingType.Rarity);
        popup.StoredList.ScrollToNormalizedPosition(default);
        popup.FilterView.FilterBox.IsOpen = true;
        stage.Popups.CloseAllPopups(instant: true);
        Store(stage, isNew: true, "cottage");
        stage.Popups.RequestSinglePopup(new BuildingWarehousePopupRequest());
        Assert.Equal(
            (BuildingWarehouseTab.Stored, true, 1), (popup.TabController.SelectedTabId, popup.StoredList.Filter.IsClear, popup.StoredList.Position.Y));
        Assert.False(popup.FilterView.FilterBox.Object.IsActive);
    }

    [Fact]
    public void Event_island_has_a_warehouse_with_its_own_tab_whose_buildings_fit_only_there()
    {
        using var stage = new PopupStage(hasServer: true);
        var popup = Open(stage);
        stage.Popups.RequestSinglePopup(ServerPopupExamples.All["event-island-warehouse"](stage));
        stage.Window.Frames(20);
        Assert.Equal(BuildingWarehouseTab.Rewarded, popup.TabController.SelectedTabId);
        var place = popup.Object.GetInChildren<BuildingWarehouseItemView>().First(static item => item.Object.IsActiveInScene).PlaceButton;
        var islands = stage.Game.IslandsManager;
        foreach (var (island, fits) in new[] { (islands.CurrentIsland!, true), (islands.Islands[0], false), (islands.CurrentIsland!, true) })
        {
            islands.OpenIsland(island);
            Assert.Equal((fits, true), (place.IsInteractable, popup.IsOpen));
        }

        stage.Popups.CloseAllPopups(instant: true);
        stage.Popups.RequestSinglePopup(new BuildingWarehousePopupRequest());
        Assert.Equal(BuildingWarehouseTab.Stored, popup.TabController.SelectedTabId);
    }

    [Fact]
    public void Number_keys_select_among_the_visible_tabs()
    {
        using var stage = new PopupStage();
        var popup = Open(stage);
        popup.TabController.ToggleVisibility(BuildingWarehouseTab.Rewarded, visible: false);
        popup.TabController.SelectTab(BuildingWarehouseTab.Rewarded);
        stage.Window.Application.Events.Focus.Control = null;
        stage.Window.Press(Key.One);
        Assert.Equal(BuildingWarehouseTab.Stored, popup.TabController.SelectedTabId);
    }

    [Fact]
    public void Filter_button_stops_the_list()
    {
        using var stage = new PopupStage();
        var shops = stage.Game.Properties.BuildingPropertiesList.GetBuildings(BuildingAvailability.Shop, BuildingType.Commercial);
        Store(stage, [.. shops.Select(static shop => shop.BaseKey)]);
        var popup = Open(stage);
        popup.StoredList.Glide(1000);
        stage.Window.Frames(2);
        popup.FilterView.FilterButton.Click();
        var position = popup.StoredList.Position;
        stage.Window.Frames(60);
        Assert.Equal((position, true), (popup.StoredList.Position, position.Y < 1));
    }

    [Fact]
    public void Enter_does_not_place_a_building_that_has_scrolled_out_of_view()
    {
        using var stage = new PopupStage();
        var shops = stage.Game.Properties.BuildingPropertiesList.GetBuildings(BuildingAvailability.Shop, BuildingType.Commercial);
        Store(stage, [.. shops.Select(static shop => shop.BaseKey)]);
        var popup = Open(stage);
        stage.Window.Application.Events.Focus.Control = GetItems(popup).First().PlaceButton;
        foreach (var seen in (ReadOnlySpan<float>)[1, 0.99f])
        {
            Assert.InRange(popup.StoredList.Position.Y, 0, seen);
            stage.Window.Press(Key.PageDown);
            stage.Window.Frames(60);
            stage.Window.Press(Key.Enter);
            Assert.Same(popup, stage.View.TopPopup);
        }
    }

    private static void Store(PopupStage stage, params IReadOnlyList<string> keys) => Store(stage, isNew: false, keys);

    private static void Store(PopupStage stage, bool isNew, params IReadOnlyList<string> keys)
    {
        var game = stage.Model.Game!;
        foreach (var key in keys)
        {
            game.BuildingWarehouseManager.SaveBuilding(
                game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!, -1, 0, isNew, BuildingObtainSource.ShopCash, earnSource: null);
        }
    }

    private static BuildingWarehousePopup Open(PopupStage stage, BuildingWarehouseTab tab = BuildingWarehouseTab.Stored)
    {
        stage.Popups.RequestSinglePopup(new BuildingWarehousePopupRequest());
        stage.Window.Frames(20);
        var popup = Assert.IsType<BuildingWarehousePopup>(stage.View.TopPopup);
        stage.Window.Press(popup.TabController.GetTab(tab)!);
        return popup;
    }

    private static IEnumerable<BuildingWarehouseItemView> GetItems(BuildingWarehousePopup popup) =>
        popup.StoredList.Object.GetInChildren<BuildingWarehouseItemView>().Where(view => view.Object.IsActiveInScene);

    private static IEnumerable<string> GetNames(BuildingWarehousePopup popup) =>
        GetItems(popup).Where(view => view.BuildingImage.Object.IsActive).Select(view => view.BuildingImage.Card.Name.Text);
}
