using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Ends sales of expansions and islands when nothing is left to buy, and events with extra experience at the maximum level.
/// </summary>
internal sealed class ExhaustedSales(LiveOpsEventQueryManager events, IslandsManager islands, XPLevel level)
{
    private readonly LiveOpsEventQuery _expansions = events.GetQuery(LiveOpsEventType.Expansion);
    private readonly LiveOpsEventQuery _islands = events.GetQuery(LiveOpsEventType.Island);
    private readonly LiveOpsEventQuery _extraXP = events.GetQuery(LiveOpsEventType.ExtraXP);

    public void Start()
    {
        islands.AnyExpansionUnlockedEvent += EndExhausted;
        islands.IslandUnlockedEvent += _ => EndExhausted();
        level.LevelTracker.ValueChangedEvent += (_, _) => EndExhausted();
        _expansions.ActiveEventChangedEvent += _ => EndExhausted();
        _islands.ActiveEventChangedEvent += _ => EndExhausted();
        EndExhausted();
    }

    private void EndExhausted()
    {
        if (islands.HasUnlockedAllExpansions)
            _expansions.RunningEvent?.ForceExpireEvent();
        if (islands.AllIslandsUnlocked)
            _islands.RunningEvent?.ForceExpireEvent();
        if (level.HasReachedMaxLevel)
            _extraXP.RunningEvent?.ForceExpireEvent();
    }
}
