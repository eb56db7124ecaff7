using Harborside.Game.World;

namespace Harborside.Game.LiveOps;

/// <summary>Ends sales of expansions and islands when nothing is left to buy.</summary>
internal sealed class ExhaustedSales(LiveOpsEventQueryManager events, IslandsManager islands)
{
    private readonly LiveOpsEventQuery _expansions = events.GetQuery(LiveOpsEventType.Expansion);
    private readonly LiveOpsEventQuery _islands = events.GetQuery(LiveOpsEventType.Island);

    public void Start()
    {
        islands.AnyExpansionUnlockedEvent += EndExhausted;
        islands.IslandUnlockedEvent += _ => EndExhausted();
        _expansions.ActiveEventChangedEvent += _ => EndExhausted();
        _islands.ActiveEventChangedEvent += _ => EndExhausted();
        EndExhausted();
    }

    private void EndExhausted()
    {
        if (islands.HasUnlockedAllExpansions)
            (_expansions.RunningEvent as ExpansionSaleEvent)?.EndEvent();
        if (islands.AllIslandsUnlocked)
            (_islands.RunningEvent as IslandSaleEvent)?.EndEvent();
    }
}
