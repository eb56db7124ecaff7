namespace Harborside.Game.LiveOps;

/// <summary>One run of the presents event.</summary>
public sealed record PresentsEvent(DateTime StartTime, GameplayEventState CurrentState);
