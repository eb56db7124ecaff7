using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;

namespace Harborside.Game.Quests;

/// <summary>Leads to the week of challenges, while there is one.</summary>
public sealed class WeeklyChallengesEventButton(GameStage stage)
    : GameplayEventButton<WeeklyChallengesEvent, WeeklyChallengesLiveOpsEvent>(
        stage, stage.Game.Get<WeeklyChallengesEventManager>(), "stopwatch", "event_laps_title",
        new HUDRegionHideRequest(HUDRegionHideRequestSource.WeeklyChallengesEvent, HUDRegionType.WeeklyChallengesEventButton)), IHUDPart
{
    public static HUDPlace Place => new(HUDCorner.Offers, 200, HUDRegionType.WeeklyChallengesEventButton);

    protected override void Open(WeeklyChallengesEvent current) => current.OpenEventPopup();

    protected override void Follow(WeeklyChallengesEvent current) => Listen<Action<bool>>(
        _ => UpdateBadge(), on => current.RequiresAttentionChangedEvent += on, on => current.RequiresAttentionChangedEvent -= on);

    protected override bool RequiresAttention(WeeklyChallengesEvent current) => current.RequiresAttention;
}
