using Harborside.Game.Core;
using Harborside.Game.Economy;

namespace Harborside.Game.Popups;

/// <summary>The level bar that celebrates each new level.</summary>
public sealed class HUDLevel : Component, IHUDPart
{
    public static HUDPlace Place => new(HUDCorner.Wealth, 0, HUDRegionType.Level);

    public required LevelBarView Bar { get; init; }

    public static Component Create(GameStage stage)
    {
        var bar = LevelBarView.Create(celebratesLevels: true);
        bar.Initialize(stage);
        foreach (var type in (ReadOnlySpan<CurrencyType>)[CurrencyType.XP, CurrencyType.LevelUp, CurrencyType.LevelPercentage])
            stage.HUD.Gains.CurrencyTargets[type] = bar.CurrencyAnimationTarget;
        return bar.Object.Add(new HUDLevel { Bar = bar });
    }
}
