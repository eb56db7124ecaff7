using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;

namespace Harborside.Game.Quests;

/// <summary>Leads to the week of challenges, while there is one.</summary>
public sealed class WeeklyChallengesEventButton : GameplayEventButton<WeeklyChallengesEvent>, IHUDPart
{
    private readonly WeeklyChallengesEventManager _manager;

    public WeeklyChallengesEventButton(GameStage stage)
        : base(
            stage, stage.Game.Get<WeeklyChallengesEventManager>(), "stopwatch", "event_laps_title",
            new HUDRegionHideRequest(HUDRegionHideRequestSource.WeeklyChallengesEvent, HUDRegionType.WeeklyChallengesEventButton)) =>
        _manager = stage.Game.Get<WeeklyChallengesEventManager>();

    public static HUDPlace Place => new(HUDCorner.Offers, 200, HUDRegionType.WeeklyChallengesEventButton);

    protected override WeeklyChallengesEvent? CurrentEvent => _manager.CurrentEvent;

    protected override void Open(WeeklyChallengesEvent current) => _manager.OpenEventPopup();

    protected override void Follow(WeeklyChallengesEvent current) => Listen<Action<bool>>(
        OnRequiresAttentionChanged, on => current.RequiresAttentionChangedEvent += on, on => current.RequiresAttentionChangedEvent -= on);

    protected override bool RequiresAttention(WeeklyChallengesEvent current) => current.RequiresAttention;

    private void OnRequiresAttentionChanged(bool isRequired) => UpdateBadge();
}
