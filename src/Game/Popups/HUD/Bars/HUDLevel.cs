using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>The level bar of the HUD, which celebrates each new level.</summary>
public sealed class HUDLevel : Component, IHUDPart
{
    public HUDLevel(GameStage stage)
    {
        Bar = new LevelBarView(stage, celebratesLevels: true);
        Bar.ReceiveExperience(stage.HUD.FlyingPictureTargets);
        Bar.Object.Add(this);
    }

    public static HUDPlacement Place => new(HUDCorner.Wealth, 0, HUDRegionType.Level);

    public LevelBarView Bar { get; }
}
