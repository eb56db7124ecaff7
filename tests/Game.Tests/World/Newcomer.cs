using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>Builds a town as players do: reads what is on the screen, and presses it.</summary>
internal sealed class Newcomer
{
    // Between two streets: room for the largest building of the first hour, and to see the ground behind it.
    private const int StreetDistance = 5;

    private const int StreetLength = 12;

    private const float Near = 60, LongestDrag = 400;

    private const int NotchesToNearest = 8;

    private readonly Town _town;
    private readonly List<GridArea> _streets = [];
    private readonly GridIndex _middle;

    public Newcomer(Town town)
    {
        _town = town;
        _middle = town.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridIndex(town.Camera.CameraPosition);
    }

    public long Cash => _town.Game.Balance.GetValue(CurrencyType.Cash);

    public int Level => _town.Game.XPLevel.Level;

    private IEnumerable<IBuilding> Buildings => _town.Island.GridObjectCollection.Buildings;

    /// <summary>Draws the next street in one go.</summary>
    public void DrawStreet()
    {
        var street = new GridArea(
            _middle + new GridIndex(StreetLength / 2, 3 - (StreetDistance * _streets.Count)), new GridSize(StreetLength, 1));
        _streets.Add(street);
        _town.Click(_town.Find<HUDView>().RoadsButton);
        _town.Drag([.. ((IEnumerable<GridIndex>)street.Indices).Select(tile => _town.ScreenAt(new GridArea(tile, GridSize.One).Center))]);
        _town.Click(_town.Find<RoadSelectionPopup>().ApplyButton);
    }

    /// <summary>Earns what a building costs, buys it, puts it beside a street, waits for it and opens it.</summary>
    public IBuilding Build(string key)
    {
        var wish = _town.Game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!;
        while (_town.Game.BuildingsManager.GetBuildingUnlockStatus(wish).UnlockStatusType is not BuildingUnlockStatusType.Unlocked
               || !_town.Game.Balance.CanAfford(_town.Game.BuildingsManager.GetConstructionCost(wish)))
            PlayMinute();

        LookAtStreets();
        var before = Buildings.ToArray();
        Press(_town.Find<HUDShopButton>());
        Press(_town.FindAll<ShopPopupTabView>().First(tab => tab.TabId == wish.BuildingType.ToShopMenuTab()));
        Press(_town.FindAll<BuildingShopItemView>().First(card => card.BuildingImage.Card.Name.LocalizedString == wish.LocalizedName));
        Press(_town.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        PutDown(wish);
        var building = Assert.Single(Buildings.Except(before));
        Await(building);
        return building;
    }

    /// <summary>Lets a minute pass, and collects what the town has earned.</summary>
    public void PlayMinute()
    {
        for (var second = 0; second < 60; second += 5)
            _town.Pass(5);
        _town.Frames(10);
        TakeGifts();
        LookAtStreets();
        foreach (var shop in Buildings.OfType<ICommercialBuilding>().Where(shop => shop.ProfitCollectBehaviour != null).ToArray())
            _town.Click(shop);
        TakeGifts();
    }

    /// <summary>Waits until a building stands or has grown, and opens it.</summary>
    public void Await(IBuilding building)
    {
        _town.Pass(building.ConstructionTimeLeft + 1);
        _town.Frames(30);
        TakeGifts();

        // A balloon that somebody carries past may take the first tap.
        for (var tap = 0; tap < 3 && building.State is BuildingState.WaitingForConstructionFinish; tap++)
        {
            _town.Click(building);
            TakeGifts();
        }
        Assert.Equal(BuildingState.Normal, building.State);
    }

    /// <summary>Drags the town along until a place is in the middle of the screen.</summary>
    public void LookAt(GridPoint place)
    {
        while (_town.Centre - _town.ScreenAt(place) is var way && way.Length() > Near)
        {
            var reach = Math.Min(way.Length(), LongestDrag) / way.Length();
            _town.Down(_town.Centre);
            for (var step = 1; step <= 10; step++)
            {
                _town.Move(_town.Centre + (way * reach * step / 10));
                _town.Frames();
            }

            // Whoever stops before he lets go throws nothing.
            _town.Frames(20);
            _town.Up(_town.Centre + (way * reach));
            _town.Frames(20);
        }
    }

    /// <summary>Buys the land on which a tile lies.</summary>
    public void BuyLand(GridIndex tile)
    {
        var block = _town.Island.ExpansionManager.GetBlockForWorldIndex(tile)!;
        while (!_town.Game.Balance.CanAfford(block.CashPrice))
            PlayMinute();
        var free = block.BuildableIndices.First(index => !_town.Island.IsometricGrid.IsOccupied(index));
        var middle = new GridArea(free, GridSize.One).Center;
        LookAt(middle);
        _town.Click(_town.ScreenAt(middle));
        Press(_town.Find<BuyExpansionPopup>().CashButton);
        Assert.True(block.Unlocked);
    }

    /// <summary>Opens the chest on the land on which a tile lies.</summary>
    public void OpenChest(GridIndex tile)
    {
        var chest = _town.Island.GridObjectCollection.GridObjects.OfType<ExpansionChest>()
            .First(chest => chest.ExpansionBlock!.GridArea.Contains(tile));
        LookAt(chest.Area.Center);

        // From near, balloons hide less of it.
        Zoom(NotchesToNearest);
        _town.Click(chest);
        Zoom(-NotchesToNearest);
        _town.Frames(120);
        TakeGifts();
        Assert.DoesNotContain(chest, _town.Island.GridObjectCollection.GridObjects);
    }

    /// <summary>Takes what new levels and days bring.</summary>
    public void TakeGifts()
    {
        // The star flies first.
        _town.Frames(90);
        while (_town.Game.PopupManager.TopPopupRequest
               is LevelUpPopupRequest or ReceiveRewardPopupRequest or DailyProgressPopupRequest or CollectVideoMultipliedRewardPopupRequest)
            Press("Take it");
    }

    public void Press(Component view) => _town.Click(view);

    /// <summary>Presses the button that says so.</summary>
    public void Press(string words) => Press(_town.FindAll<QVBButton>().Last(button => button.Texts.Any(text => text.Text == words)));

    private void Zoom(int notches)
    {
        _town.Wheel(_town.Centre, notches);
        _town.Frames(60);
    }

    private void LookAtStreets() => LookAt(new GridPoint(_middle.U, _middle.V));

    private void PutDown(BuildingProperties wish)
    {
        var ghost = _town.Find<BuildingPreviewView>().Preview;
        var place = _streets
            .SelectMany(street => street.Indices, (_, tile) => new GridArea(tile - new GridIndex(0, 1), ghost.Area.Size))
            .First(area => _town.Island.CanPlaceBuilding(wish, area, wish.SurfaceType, ignoreObject: null));
        _town.Drag(_town.ScreenAt(ghost.Area.Center), _town.ScreenAt(place.Center));
        Assert.Equal(place, ghost.Area);
        Press(_town.Find<BuildConfirmPopup>().ConfirmButton);

        // Whoever places a decoration is handed the next one.
        if (_town.Game.PopupManager.TopPopupRequest is BuildConfirmPopupRequest)
            Press(_town.Find<BuildConfirmPopup>().Object.GetInChildren<QVBButton>().First());
    }
}
