using System.Collections;
using System.Numerics;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>How the player collects the profit: all with one click, or in parts, with a click for each or by holding the button.</summary>
public sealed partial class CommercialBuilding
{
    private const float HoldCollectDelay = 0.13f;
    private const float HoldCollectDragThreshold = 60;

    private Routine? _partsRoutine;
    private Vector2 _pressedDownPosition;

    public event Action<Currencies, decimal>? ProfitCollectedEvent;

    public bool IsCollecting => _partsRoutine is { IsRunning: true };

    /// <summary>Pays out profit, its experience apart from the rest because it is shown in another way.</summary>
    public static void EarnProfit(
        Currencies profit, Balance balance, CurrenciesEarnedReason reason, decimal xpMultiplier, object earnSource)
    {
        if (profit.Filter(CurrencyType.XP) is { KeyCount: > 0 } withoutExperience)
            balance.EarnCurrencies(withoutExperience, reason, new FlyingCurrenciesData(earnSource));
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

    /// <summary>Stops collecting parts when the pointer has moved far, because the player is moving the camera then.</summary>
    public override void OnDrag(Vector2 position)
    {
        if (Vector2.Distance(position, _pressedDownPosition) >= HoldCollectDragThreshold)
            _partsRoutine?.Stop();
        base.OnDrag(position);
    }

    public override void OnPressed()
    {
        if (State is BuildingState.Normal && !IsUpgrading && Collect())
            return;
        base.OnPressed();
    }

    private IEnumerator CollectParts()
    {
        while (Collect())
            yield return new WaitRealSeconds(HoldCollectDelay);
    }

    // Collects the remaining profit for the player when the building is demolished or starts a conversion.
    private void CollectAll()
    {
        while (Collect())
        {
        }
    }

    private bool Collect()
    {
        if (ProfitCollectBehaviour is not { CanCollect: true } behaviour)
            return false;
        var xpMultiplier = Dependencies.Sales.GetXPMultiplier();
        var profit = behaviour.Collect().Multiply(CurrencyType.XP, xpMultiplier);
        if (!behaviour.CanCollect)
        {
            Dependencies.GameStats?.ProfitCollected();
            ProfitCollectBehaviour = null;
        }
        EarnProfit(profit, Dependencies.Balance, behaviour.CurrenciesEarnedReason, xpMultiplier, this);

        // The next profit begins even if a listener fails.
        Application.Guard(() => ProfitCollectedEvent?.Invoke(profit, xpMultiplier));
        if (ProfitCollectBehaviour == null)
            FinishWaitingForCollection();
        return true;
    }

    private void FinishWaitingForCollection()
    {
        if (!_isEarning)
            return;
        AvailableProfitChangedEvent?.Invoke(null);
        ContinueEarning();
    }
}
