namespace Harborside.Game.LiveOps;

/// <summary>What all new events are told: who they are, when they run, and the packs with which they announce themselves.</summary>
/// <param name="PreStartDays">For how long before its start the event is announced.</param>
public sealed record LiveOpsEventSettings(
    long Id,
    DateTime StartDateTime,
    DateTime EndDateTime,
    double PreStartDays = 0,
    string PreStartAnnouncementKey = "",
    string StartAnnouncementKey = "",
    string EndAnnouncementKey = "");
