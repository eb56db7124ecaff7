using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>
/// Somebody who plays the real game with its own calls, as taps and popups make them. What all players do alike is here: they take what
/// the town has earned. What they spend it on makes them different.
/// </summary>
public abstract class Player(SimulatedGame game, Diary diary)
{
    // What Ottilie asks for in the first minutes.
    private static readonly (string Building, double Minute)[] FirstSteps =
        [("cottage", 0.7), ("cornerCafe", 2.2), ("postOffice", 3), ("flowerBed", 5)];

    private readonly DateTime _start = game.Now;
    private readonly Queue<(DateTime Time, long Earned)> _earnings = [];
    private int _firstStepsDone;

    protected GameSession Session => game.Session;

    protected BuildingPropertiesList Buildings => Session.Properties.BuildingPropertiesList;

    protected IEnumerable<Island> Islands => Session.IslandsManager.Islands.Where(island => island.IsActive);

    protected long Cash => Session.Balance.GetValue(CurrencyType.Cash);

    /// <summary>The cash that came in within the last day.</summary>
    protected long DailyIncome => CashEarned - _earnings.Peek().Earned;

    /// <summary>Since the beginning of the game.</summary>
    public long CashEarned => Cash + Session.Balance.GetTotalSpent(CurrencyType.Cash);

    /// <summary>What he does in a few seconds.</summary>
    public void Act()
    {
        _earnings.Enqueue((game.Now, CashEarned));
        while (_earnings.Peek().Time < game.Now.AddDays(-1))
            _earnings.Dequeue();
        AnswerPopups();
        foreach (var island in Islands)
            LookAfter(island);
        while (Session.XPLevel.LastRewardedLevel < Session.XPLevel.Level)
        {
            var level = Session.XPLevel.LastRewardedLevel + 1;
            Session.XPLevel.EarnLevelUpReward(level, onCompleted: () => Note($"level {level}"));
        }
        if (_firstStepsDone == FirstSteps.Length)
            Spend();
        else if ((game.Now - _start).TotalMinutes >= FirstSteps[_firstStepsDone].Minute
            && TryBuild(Session.IslandsManager.Islands[0], Buildings.GetBuildingProperties(FirstSteps[_firstStepsDone].Building)!))
            _firstStepsDone++;
        AnswerPopups();
    }

    protected abstract void Spend();

    /// <summary>What the player answers to popups that offer something for money.</summary>
    protected virtual void Answer(PopupRequest request)
    {
        switch (request)
        {
            case ReceiveRewardPopupRequest gift:
                Session.RewardDistributor.AddPendingReward(
                    gift.Reward, gift.BuildingObtainSource, gift.CurrenciesEarnedReason, earnSource: gift.EarnSource);
                gift.OnCollect?.Invoke(gift.Reward);
                break;
            case DailyProgressPopupRequest:
                Session.DailyProgressManager.Rewards.FirstOrDefault(reward => reward.State is DailyRewardState.Pending)?.Collect();
                break;
            case CollectVideoMultipliedRewardPopupRequest reward:
                reward.OnCollect?.Invoke();
                break;
            case BuyExpansionPopupRequest land:
                land.Block.TryPurchase(land.Block.CashPrice);
                break;
            case IslandPopupRequest { PortalBuilding.IsOnUnlockedExpansion: true } way
                when Session.IslandsManager.GetIsland(way.IslandId) is { LockState: IslandLockState.Locked } island:
                island.StartUnlocking(island.TimedPrice, instant: false);
                break;
            case MoreCashGoldPopupRequest shortage:
                shortage.PurchaseCallback?.Invoke(false);
                break;
            case CraneHireBuyPopupRequest hire:
                hire.OnCancel();
                break;
        }
    }

    protected void Note(string what) => diary.Note(game.Now, what);

    protected void AnswerPopups()
    {
        while (Session.PopupManager.TopPopupRequest is { } request)
        {
            Answer(request);
            Session.PopupManager.ClosePopup(request);
        }
    }

    /// <summary>Buys a building in the shop, puts it at the best place and lays a street to it.</summary>
    protected bool TryBuild(Island island, BuildingProperties building)
    {
        if (new TownPlan(island).FindPlace(building) is not var (place, street))
            return false;
        Session.IslandsManager.OpenIsland(island);
        var price = Session.BuildingsManager.GetConstructionCost(building);
        var request = new ShopBuildingBuilderRequest(
            building, new ManualBuildingImageData(Session.AccessoryIndexRegistrar.GetNextAccessoryIndex(building), Level: 0), price,
            building.ConstructionDurationSeconds, isCashBuilding: price.IsMatchingName(CurrencyType.Cash), allowBuildMore: true);
        IBuilding? built = null;
        island.BuildingBuilder.StartBuilding(request, place, moveCameraToTarget: true);
        island.BuildingBuilder.FinishProcess(finished => built = finished);
        AnswerPopups();
        island.BuildingBuilder.CancelProcess();
        if (built == null)
            return false;
        LayStreet(island, street);
        Note(building.BaseKey);
        return true;
    }

    protected void LayStreet(Island island, IReadOnlyList<GridIndex> street)
    {
        if (street.Count == 0)
            return;
        island.RoadBuilder.StartProcess(RoadType.Road);
        var process = island.RoadBuilder.CurrentProcess!;
        foreach (var index in street)
            process.PlaceRoad(index, canRotate: false, canRemove: false);
        process.ApplyRoads();
        AnswerPopups();
    }

    private void LookAfter(Island island)
    {
        foreach (var building in island.GridObjectCollection.Buildings.ToList())
        {
            if (building.State is BuildingState.WaitingForConstructionFinish)
                building.OnPressed();
            while (building is CommercialBuilding { ProfitCollectBehaviour.CanCollect: true, IsUpgrading: false })
                building.OnPressed();
        }
        foreach (var walker in island.WalkerSpawnerManager.FindWalkers(walker => walker.IsClickable))
        {
            walker.WalkerBalloon!.Shown();
            walker.OnClicked();
        }
        foreach (var block in island.ExpansionManager.AllExpansionBlocks)
        {
            if (block is not { Unlocked: true, Chest: { } chest })
                continue;
            chest.OnPressed();
            chest.EarnRewardWithPopup();
            Note("a chest");
        }
        AnswerPopups();
    }
}
