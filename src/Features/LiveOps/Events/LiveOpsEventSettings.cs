namespace Harborside.Game.LiveOps;

/// <summary>
/// The settings that all types of events have in common. The keys are those of the asset packs of the three announcements.
/// </summary>
/// <param name="PreStartDays">Number of days between the first announcement and the start.</param>
public sealed record LiveOpsEventSettings(
    long Id,
    DateTime StartDateTime,
    DateTime EndDateTime,
    double PreStartDays = 0,
    string PreStartAnnouncementKey = "",
    string StartAnnouncementKey = "",
    string EndAnnouncementKey = "");
