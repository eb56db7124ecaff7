using System.Collections;
using System.Numerics;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>How the player takes the profit: all with one tap, or in parts, with a tap for each or as long as he holds on.</summary>
public sealed partial class CommercialBuilding
{
    private const float SecondsBetweenParts = 0.13f;
    private const float DragThreshold = 60;

    private Routine? _partsRoutine;
    private Vector2 _pressedDownPosition;

    public event Action<Currencies, decimal>? ProfitCollectedEvent;

    public bool IsCollecting => _partsRoutine is { IsRunning: true };

    /// <summary>Pays out profit, its experience apart from the rest because it is shown in another way.</summary>
    public static void EarnProfit(
        Currencies profit, Balance balance, CurrenciesEarnedReason reason, decimal xpMultiplier, object earnSource)
    {
        if (profit.Filter(CurrencyType.XP) is { KeyCount: > 0 } money)
            balance.EarnCurrencies(money, reason, new FlyingCurrenciesData(earnSource));
        if (profit.GetCurrency(CurrencyType.XP) is { Value: > 0 } experience)
        {
            balance.EarnCurrencies(
                experience, reason, new FlyingCurrenciesData(earnSource, (int)decimal.Round(xpMultiplier), xpMultiplier));
        }
    }

    public override void OnPressDown(Vector2 position)
    {
        _pressedDownPosition = position;
        if (!IsCollecting && ProfitCollectBehaviour is MultiTapProfitCollectBehaviour)
            _partsRoutine = Dependencies.RoutineRunner.BeginRoutine(CollectParts());
        base.OnPressDown(position);
    }

    public override void OnPressUp()
    {
        _partsRoutine?.Stop();
        base.OnPressUp();
    }

    /// <summary>Whoever moves the town didn't mean the building.</summary>
    public override void OnDrag(Vector2 position)
    {
        if (Vector2.Distance(position, _pressedDownPosition) >= DragThreshold)
            _partsRoutine?.Stop();
        base.OnDrag(position);
    }

    public override void OnPressed()
    {
        if (State is BuildingState.Normal && !IsUpgrading && Collect())
            return;
        base.OnPressed();
    }

    /// <summary>Collects all parts that are left, as one amount.</summary>
    public void CollectRest() => Collect(isWhole: true);

    private IEnumerator CollectParts()
    {
        while (Collect())
            yield return new WaitRealSeconds(SecondsBetweenParts);
    }

    // For when nobody could take any longer what still waits here.
    private void CollectAll()
    {
        while (Collect())
        {
        }
    }

    private bool Collect(bool isWhole = false)
    {
        if (ProfitCollectBehaviour is not { CanCollect: true } behaviour)
            return false;
        var xpMultiplier = Dependencies.Sales.GetXPMultiplier();
        var profit = behaviour.Collect();
        while (isWhole && behaviour.CanCollect)
            profit += behaviour.Collect();
        profit = profit.Multiply(CurrencyType.XP, xpMultiplier);
        if (!behaviour.CanCollect)
        {
            Dependencies.GameStats?.ProfitCollected();
            ProfitCollectBehaviour = null;
        }
        EarnProfit(profit, Dependencies.Balance, behaviour.CurrenciesEarnedReason, xpMultiplier, this);
        ProfitCollectedEvent?.Invoke(profit, xpMultiplier);
        if (ProfitCollectBehaviour == null)
            FinishWaitingForCollection();
        return true;
    }

    private void FinishWaitingForCollection()
    {
        if (!_isEarning)
            return;
        AvailableProfitChangedEvent?.Invoke(null);
        GoOnEarning();
    }
}
