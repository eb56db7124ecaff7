namespace Harborside.Game.LiveOps;

/// <summary>Tells the rest of the game which events are running.</summary>
public sealed class LiveOpsEventQueryManager
{
    /// <summary>What experience is multiplied with: 1 without an event.</summary>
    public decimal GetXPMultiplier() => 1;
}
