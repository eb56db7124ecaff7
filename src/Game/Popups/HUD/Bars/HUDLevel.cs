using Harborside.Game.Core;
using Harborside.Game.Economy;

namespace Harborside.Game.Popups;

/// <summary>The level bar of the HUD, which celebrates each new level.</summary>
public sealed class HUDLevel : Component, IHUDPart
{
    public HUDLevel(GameStage stage)
    {
        Bar = new LevelBarView(stage, celebratesLevels: true);
        foreach (var type in (ReadOnlySpan<CurrencyType>)[CurrencyType.XP, CurrencyType.LevelUp, CurrencyType.LevelPercentage])
            stage.HUD.FlyingPictureTargets.CurrencyTargets[type] = Bar.CurrencyAnimationTarget;
        Bar.Object.Add(this);
    }

    public static HUDPlacement Place => new(HUDCorner.Wealth, 0, HUDRegionType.Level);

    public LevelBarView Bar { get; }
}
