using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.LiveOps;

/// <summary>Ends sales of land and of islands when nothing is left to buy, and faster lessons when nothing is left to learn.</summary>
internal sealed class ExhaustedSales(LiveOpsEventQueryManager events, IslandsManager islands, XPLevel level)
{
    private readonly LiveOpsEventQuery _expansions = events.GetQuery(LiveOpsEventType.Expansion);
    private readonly LiveOpsEventQuery _islands = events.GetQuery(LiveOpsEventType.Island);
    private readonly LiveOpsEventQuery _lessons = events.GetQuery(LiveOpsEventType.ExtraXP);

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
            _lessons.RunningEvent?.ForceExpireEvent();
    }
}
