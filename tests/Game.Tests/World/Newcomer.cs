using System.Numerics;
using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>Plays as people do: reads what is on the screen, and presses it.</summary>
internal sealed partial class Newcomer
{
    private const float Near = 60, LongestDrag = 400;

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

    // Whoever is placing something looks round meanwhile.
    private bool IsDisturbed => _follower.IsSpokenTo
        || _driver.Game.PopupManager.TopPopupRequest is not (null or BuildConfirmPopupRequest or RoadSelectionPopupRequest);

    /// <summary>Lets a minute pass, and collects what the town has earned.</summary>
    public void PlayMinute()
    {
        for (var second = 0; second < 60; second += 5)
            _driver.Pass(5);
        _driver.Frames(10);
        TakeGifts();
        LookAtStreets();
        foreach (var finished in Buildings.Where(building => building.State is BuildingState.WaitingForConstructionFinish).ToArray())
            ClickUntil(finished, () => finished.State is BuildingState.Normal);
        foreach (var shop in Buildings.OfType<ICommercialBuilding>().Where(shop => shop.ProfitCollectBehaviour != null).ToArray())
        {
            _driver.Click(shop);

            // He may have hit the house in front.
            CloseWindows();
        }

        TakeGifts();
    }

    /// <summary>Buys the land on which a tile lies.</summary>
    public void BuyLand(GridIndex tile)
    {
        var block = _driver.Island.ExpansionManager.GetBlockForWorldIndex(tile)!;
        for (var minutes = 0; !_driver.Game.Balance.CanAfford(block.CashPrice); minutes++)
        {
            Assert.True(minutes < 300, $"{Cash} for land that costs {block.CashPrice}");
            PlayMinute();
        }

        // A balloon may hang before it, and somebody may walk by just then, or speak: he clicks beside them.
        const int Tries = 8;
        var free = block.BuildableIndices.Where(index => !_driver.Island.IsometricGrid.IsOccupied(index)).ToList();
        for (var tries = 0; tries < Tries && !_driver.FindAll<BuyExpansionPopup>().Any(); tries++)
        {
            var middle = new GridArea(free[tries * free.Count / Tries], GridSize.One).Center;
            CloseWindows();
            LookAt(middle);
            _driver.Click(_driver.ScreenAt(middle));
        }
        Press(_driver.Find<BuyExpansionPopup>().CashButton);
        Assert.True(block.Unlocked);
    }

    /// <summary>Opens the chest on the land on which a tile lies.</summary>
    public void OpenChest(GridIndex tile)
    {
        var chest = _driver.Island.GridObjectCollection.GridObjects.OfType<ExpansionChest>()
            .First(chest => chest.ExpansionBlock!.GridArea.Contains(tile));
        var isOpen = false;
        chest.OpenedEvent += () => isOpen = true;
        ClickUntil(chest, () => isOpen);
        _driver.Frames(120);
        TakeGifts();
        Assert.DoesNotContain(chest, _driver.Island.GridObjectCollection.GridObjects);
    }

    /// <summary>Waits for an offer of the trader that can be paid, and takes it.</summary>
    public void Trade()
    {
        for (var visits = 100; visits > 0 && _driver.Game.CurrenciesTrader.CurrentOffer is not { CanAfford: true }; visits--)
        {
            // An offer stays for four hours, and not every one can be paid.
            _driver.Pass(TimeSpan.FromHours(1).TotalSeconds);
            TakeGifts();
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

    /// <summary>Takes what new levels and days bring.</summary>
    public void TakeGifts()
    {
        // The star flies first.
        _driver.Frames(90);
        for (var gifts = 0; _driver.Game.PopupManager.TopPopupRequest is LevelUpPopupRequest or ReceiveRewardPopupRequest
                 or DailyProgressPopupRequest or CollectVideoMultipliedRewardPopupRequest
             || _driver.FindAll<TreasureChestPopupContentOverview>().Any(); gifts++)
        {
            Assert.True(gifts < 40, $"{_driver.Game.PopupManager.TopPopupRequest} can't be taken");
            PressAnyOf("Take it", "Take it all", "Open", "Go on");
        }
        if (_driver.Game.PopupManager.TopPopupRequest is TreasureChestPopupRequest)
            EmptyChest(_driver.Find<TreasureChestPopup>());
        FollowAdvisor();
    }

    /// <summary>Does what he is told, until nobody tells him anything.</summary>
    public void FollowAdvisor()
    {
        while (_follower.IsSpokenTo)
        {
            while (_follower.IsSpokenTo)
                _follower.FollowHand();
            for (var waits = 0; waits < 60 && _driver.Game.PopupManager.TopPopupRequest is VideoPopupRequest; waits++)
                _driver.Frames(30);

            // What he was shown is still open. Once it is closed, there may be more to tell.
            if (_driver.Game.PopupManager.TopPopupRequest is RoadSelectionPopupRequest)
                Press(_driver.Find<RoadSelectionPopup>().ApplyButton);
            else if (_driver.FindAll<PopupFrame>().LastOrDefault() is { CloseButton: { } close })
                Press(close);
            else
                _driver.Game.PopupManager.CloseAllOpenPopups();
            _driver.Frames(30);
        }
    }

    // He knocks until nothing more comes out.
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
        TakeGifts();
    }

    private void Press(Component view) => _driver.Click(view);

    private void PressAnyOf(params string[] words) =>
        Press(_driver.FindAll<QVBButton>().Last(button => button.Texts.Any(text => words.Contains(text.Text))));

    private void Open(IBuilding building) =>
        ClickUntil(building, () => _driver.FindAll<BuildingPopup>().Any(popup => popup.Building == building));

    // Somebody may walk by just then, and a shop hands over first what it has earned.
    private void ClickUntil(IGridObject gridObject, Func<bool> isDone)
    {
        LookAt(gridObject.Area.Center);
        for (var tries = 8; tries > 0 && !isDone(); tries--)
        {
            CloseWindows();
            _driver.Click(gridObject);
        }

        Assert.True(isDone(), $"{gridObject} at {gridObject.Area}, below {_driver.Game.PopupManager.TopPopupRequest}");
    }

    // What has waited behind one window comes when it is closed.
    private void CloseWindows()
    {
        for (var windows = 0; IsDisturbed; windows++)
        {
            Assert.True(windows < 40, $"{_driver.Game.PopupManager.TopPopupRequest} can't be closed, {_follower.Step}");
            TakeGifts();
            if (_driver.FindAll<PopupFrame>().LastOrDefault() is { CloseButton: { } close })
                Press(close);
            else if (_driver.FindAll<EventPresentationView>().LastOrDefault()?.CloseButton is { Object.IsActive: true } cross)
                Press(cross);

            // What is in a chest that he was led to is his in any case.
            else if (_driver.Game.PopupManager.TopPopupRequest is TreasureChestPopupRequest)
                _driver.Game.PopupManager.CloseAllOpenPopups();
            else if (IsDisturbed)
                PressEscape();
        }
    }

    // The buttons of some windows only lead him further.
    private void PressEscape()
    {
        _driver.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Escape });
        _driver.Frames(60);
    }

    private void LookAtStreets() => LookAt(new GridPoint(_middle.U, _middle.V));

    // Drags the town along until the place is in the middle of the screen.
    private void LookAt(GridPoint place)
    {
        CloseWindows();
        for (var drags = 0; _driver.Centre - _driver.ScreenAt(place) is var way && way.Length() > Near; drags++)
        {
            Assert.True(drags < 40, $"The town doesn't move: {_follower.Step}, below {_driver.Game.PopupManager.TopPopupRequest}");
            var reach = Math.Min(way.Length(), LongestDrag) / way.Length();

            // What lies under his hand may be a coin or a ribbon, which is drawn across and moves nothing. He tries beside it.
            var hand = _driver.Centre + (new Vector2((drags % 5) - 2, (drags % 3) - 1) * 60);
            _driver.Down(hand);
            for (var step = 1; step <= 10; step++)
            {
                _driver.Move(hand + (way * reach * step / 10));
                _driver.Frames();
            }

            // Whoever stops before he lets go throws nothing.
            _driver.Frames(20);
            _driver.Up(hand + (way * reach));
            _driver.Frames(20);

            // Nobody looks away from who is talking to him.
            CloseWindows();
        }
    }
}
