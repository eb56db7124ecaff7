using System.Numerics;
using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>Plays like a new player: follows the tutorials and clicks what the screen shows.</summary>
internal sealed partial class Newcomer
{
    private const float Tolerance = 60, LongestDrag = 400;

    private readonly GameDriver _driver;
    private readonly GridIndex _middle;
    private readonly TutorialFollower _follower;

    public Newcomer(GameDriver driver)
    {
        _driver = driver;
        _follower = new TutorialFollower(driver, "hour");
        _middle = driver.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridIndex(driver.Camera.CameraPosition);
    }

    public long Cash => _driver.Game.Balance.GetValue(CurrencyType.Cash);

    public int Level => _driver.Game.XPLevel.Level;

    private IEnumerable<IBuilding> Buildings => _driver.Island.GridObjectCollection.Buildings;

    // The player can still move the camera while they place a building or draw roads.
    private bool IsInterrupted => _follower.HasTutorialOrDialog
        || _driver.Game.PopupManager.TopPopupRequest is not (null or BuildConfirmPopupRequest or RoadSelectionPopupRequest);

    /// <summary>Lets a minute pass, and collects what the town has earned.</summary>
    public void PlayMinute()
    {
        for (var second = 0; second < 60; second += 5)
            _driver.Pass(5);
        _driver.Frames(10);
        CollectRewards();
        LookAtRoads();
        foreach (var finished in Buildings.Where(building => building.State is BuildingState.WaitingForConstructionFinish).ToArray())
            ClickUntil(finished, () => finished.State is BuildingState.Normal);
        foreach (var shop in Buildings.OfType<ICommercialBuilding>().Where(shop => shop.ProfitCollectBehaviour != null).ToArray())
        {
            _driver.Click(shop);

            // The click may have hit the building in front and opened its popup.
            ClosePopups();
        }

        CollectRewards();
    }

    /// <summary>Buys the expansion that contains a tile, as soon as there is enough cash.</summary>
    public void BuyExpansion(GridIndex tile)
    {
        var block = _driver.Island.ExpansionManager.GetBlockForWorldIndex(tile)!;
        for (var minutes = 0; !_driver.Game.Balance.CanAfford(block.SaleCashPrice); minutes++)
        {
            Assert.True(minutes < 300, $"{Cash} for land that costs {block.SaleCashPrice}");
            PlayMinute();
        }

        // A balloon, a walker or a tutorial may get in the way of a click, so each try uses another tile.
        const int Tries = 8;
        var free = block.BuildableIndices.Where(index => !_driver.Island.IsometricGrid.IsOccupied(index)).ToList();
        for (var tries = 0; tries < Tries && !_driver.FindAll<BuyExpansionPopup>().Any(); tries++)
        {
            var middle = new GridArea(free[tries * free.Count / Tries], GridSize.One).Center;
            ClosePopups();
            LookAt(middle);
            _driver.Click(_driver.ScreenAt(middle));
        }
        Press(_driver.Find<BuyExpansionPopup>().CashButton);
        Assert.True(block.Unlocked, $"{Cash} for land that costs {block.SaleCashPrice}, below {_driver.Game.PopupManager.TopPopupRequest}");
    }

    /// <summary>Opens the chest on the expansion that contains a tile.</summary>
    public void OpenChest(GridIndex tile)
    {
        var chest = _driver.Island.GridObjectCollection.GridObjects.OfType<ExpansionChest>()
            .First(chest => chest.ExpansionBlock!.GridArea.IsWithinBounds(tile));
        var isOpen = false;
        chest.OpenedEvent += () => isOpen = true;
        ClickUntil(chest, () => isOpen);
        _driver.Frames(120);
        CollectRewards();
        Assert.DoesNotContain(chest, _driver.Island.GridObjectCollection.GridObjects);
    }

    /// <summary>Waits until the trader has an offer that the player can afford, and accepts it.</summary>
    public void Trade()
    {
        for (var visits = 100; visits > 0 && _driver.Game.CurrenciesTrader.CurrentOffer is not { CanAfford: true }; visits--)
        {
            // An offer stays for a day, and the player can't afford every one.
            _driver.Pass(TimeSpan.FromHours(6).TotalSeconds);
            CollectRewards();
        }

        var tent = _driver.Island.GridObjectCollection.FindSpecialBuildings<CurrenciesTraderBuilding>().Single();
        ClickUntil(tent, () => _driver.FindAll<CurrenciesTraderPopup>().Any());
        _driver.Picture("hour-trade");
        var offer = _driver.Find<CurrenciesTraderPopup>().Request!.CurrentOffer;
        if (_driver.Find<CurrenciesTraderPopup>().ContinueButton is { IsLive: true } introduction)
            Press(introduction);
        Press(_driver.Find<CurrenciesTraderPopup>().PurchaseButton);
        _driver.Frames(90);
        Assert.True(offer.HasPurchasedOffer, $"{offer}, below {_driver.Game.PopupManager.TopPopupRequest}");
    }

    /// <summary>
    /// Collects the rewards that are on the screen, such as those of a new level or day, and follows the tutorials after them.
    /// </summary>
    public void CollectRewards()
    {
        // The popup of a new level opens after the animation of a flying star.
        _driver.Frames(90);
        for (var gifts = 0; _driver.Game.PopupManager.TopPopupRequest is LevelUpPopupRequest or ReceiveRewardPopupRequest
                 or DailyProgressPopupRequest or CollectVideoMultipliedRewardPopupRequest
             || _driver.FindAll<TreasureChestPopupContentOverview>().Any(); gifts++)
        {
            Assert.True(gifts < 40, $"{_driver.Game.PopupManager.TopPopupRequest} can't be taken");
            PressAnyOf("Take it", "Take it all", "Open", "Continue");
        }
        if (_driver.Game.PopupManager.TopPopupRequest is TreasureChestPopupRequest)
            EmptyChest(_driver.Find<TreasureChestPopup>());
        FollowAdvisor();
    }

    /// <summary>Follows the tutorials and dialogs until none is active.</summary>
    public void FollowAdvisor()
    {
        while (_follower.HasTutorialOrDialog)
        {
            while (_follower.HasTutorialOrDialog)
                _follower.FollowHand();
            for (var waits = 0; waits < 60 && _driver.Game.PopupManager.TopPopupRequest is VideoPopupRequest; waits++)
                _driver.Frames(30);

            // The popup that the tutorial has explained is still open. The next tutorial may wait until it is closed.
            if (_driver.Game.PopupManager.TopPopupRequest is RoadSelectionPopupRequest)
                Press(_driver.Find<RoadSelectionPopup>().ApplyButtonTutorialMask);
            else if (_driver.FindAll<PopupFrame>().LastOrDefault() is { CloseButton: { } close })
                Press(close);
            else
                _driver.Game.PopupManager.CloseAllOpenPopups();
            _driver.Frames(30);
        }
    }

    // Clicks until the chest shows everything that it contained.
    private void EmptyChest(TreasureChestPopup popup)
    {
        for (var taps = 0; !popup.Overview.Object.IsActive; taps++)
        {
            Assert.True(taps < 60, "The chest never ends");
            Press(popup.Landmark.Object.IsActive ? popup.Landmark.ContinueButton
                : popup.Opening.ContinueButton.Object.IsActive ? popup.Opening.ContinueButton
                : popup.Opening.ChestView.Picture);
        }
        Press(popup.Overview.CollectButton);
        CollectRewards();
    }

    private void Press(Component view) => _driver.Click(view);

    private void PressAnyOf(params string[] labels) =>
        Press(_driver.FindAll<QVBButton>().Last(button => button.Texts.Any(text => labels.Contains(text.Text))));

    private void Open(IBuilding building) =>
        ClickUntil(building, () => _driver.FindAll<BuildingPopup>().Any(popup => popup.Building == building));

    // Repeats the click, because it may hit a walker, and because the first click on a shop only collects its profit.
    private void ClickUntil(IGridObject gridObject, Func<bool> isDone)
    {
        LookAt(gridObject.Area.Center);
        for (var tries = 8; tries > 0 && !isDone(); tries--)
        {
            ClosePopups();
            _driver.Click(gridObject);
        }

        Assert.True(isDone(), $"{gridObject} at {gridObject.Area}, below {_driver.Game.PopupManager.TopPopupRequest}");
    }

    // Closing a popup may open the next one, which has waited for it.
    private void ClosePopups()
    {
        for (var popups = 0; IsInterrupted; popups++)
        {
            Assert.True(popups < 40, $"{_driver.Game.PopupManager.TopPopupRequest} can't be closed, {_follower.Step}");
            CollectRewards();
            if (_driver.FindAll<PopupFrame>().LastOrDefault() is { CloseButton: { } close })
                Press(close);
            else if (_driver.FindAll<EventPresentationView>().LastOrDefault()?.CloseButton is { Object.IsActive: true } cross)
                Press(cross);

            // The player gets the contents of a chest from a tutorial even if its popup is closed.
            else if (_driver.Game.PopupManager.TopPopupRequest is TreasureChestPopupRequest)
                _driver.Game.PopupManager.CloseAllOpenPopups();
            else if (IsInterrupted)
                PressEscape();
        }
    }

    // For popups that have no close button, and whose other buttons would open more popups.
    private void PressEscape()
    {
        _driver.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Escape });
        _driver.Frames(60);
    }

    private void LookAtRoads() => LookAt(new GridPoint(_middle.U, _middle.V));

    // Drags the island until the position is near the centre of the screen.
    private void LookAt(GridPoint position)
    {
        ClosePopups();
        for (var drags = 0; _driver.Centre - _driver.ScreenAt(position) is var distance && distance.Length() > Tolerance; drags++)
        {
            Assert.True(drags < 40, $"The town doesn't move: {_follower.Step}, below {_driver.Game.PopupManager.TopPopupRequest}");
            var reach = Math.Min(distance.Length(), LongestDrag) / distance.Length();

            // A drag that begins on a coin or a ribbon collects it and doesn't move the camera, so each drag begins elsewhere.
            var start = _driver.Centre + (new Vector2((drags % 5) - 2, (drags % 3) - 1) * 60);
            _driver.Down(start);
            for (var step = 1; step <= 10; step++)
            {
                _driver.Move(start + (distance * reach * step / 10));
                _driver.Frames();
            }

            // A rest before the release prevents the island from moving on.
            _driver.Frames(20);
            _driver.Up(start + (distance * reach));
            _driver.Frames(20);

            // A popup or tutorial that has opened meanwhile would block the next drag.
            ClosePopups();
        }
    }
}
