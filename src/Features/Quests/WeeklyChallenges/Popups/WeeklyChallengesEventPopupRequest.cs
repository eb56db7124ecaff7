using Harborside.Game.Popups;

namespace Harborside.Game.Quests;

/// <summary>Opens the weekly challenges.</summary>
public sealed class WeeklyChallengesEventPopupRequest(WeeklyChallengesEvent weeklyChallengesEvent)
    : PopupRequest(hiddenHudRegions: HUDRegionFlags.All)
{
    public WeeklyChallengesEvent WeeklyChallengesEvent => weeklyChallengesEvent;

    public override bool IsValid => weeklyChallengesEvent.LiveOpsEvent.IsActive;
}
