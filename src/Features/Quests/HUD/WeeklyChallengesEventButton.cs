using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>HUD button that opens the weekly challenges. It shows the building that the player can win.</summary>
public sealed class WeeklyChallengesEventButton : GameplayEventButton<WeeklyChallengesEvent, WeeklyChallengesLiveOpsEvent>, IHUDPart
{
    private const float RewardSize = 84, FrontSize = 44;

    private readonly Image _reward = Build.Picture(null, RewardSize, RewardSize), _front = Build.Picture(null, FrontSize, FrontSize);

    public WeeklyChallengesEventButton(GameStage stage)
        : base(
            stage, stage.Game.WeeklyChallengesEventManager, "stopwatch",
            new HUDRegionHideRequest(HUDRegionHideRequestSource.WeeklyChallengesEvent, HUDRegionType.WeeklyChallengesEventButton)) =>
        Button.With(_reward, 0.5f, 0.42f).With(_front, 0.16f, 0.2f);

    public static HUDPlacement Place => new(HUDCorner.Offers, 200, HUDRegionType.WeeklyChallengesEventButton);

    protected override void Open(WeeklyChallengesEvent current) => current.OpenEventPopup();

    protected override void Show(WeeklyChallengesEvent current, Sprite picture)
    {
        base.Show(current, picture);
        _reward.Sprite = BuildingPicture.GetPicture(current.Properties.BuildingReward, imageData: null);
        _front.Sprite = current.Assets?.HudButtonFront;
        _front.Object.IsActive = _front.Sprite != null;
    }

    protected override void Subscribe(WeeklyChallengesEvent current) => Listen<Action<bool>>(
        _ => UpdateBadge(), on => current.RequiresAttentionChangedEvent += on, on => current.RequiresAttentionChangedEvent -= on);

    protected override bool RequiresAttention(WeeklyChallengesEvent current) => current.RequiresAttention;
}
