using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Shows how many presents the player has. It is visible together with the HUD button of the presents event.</summary>
public sealed class HUDPresentsEventCurrencyBar(GameStage stage)
    : HUDCurrencyBar(stage, CurrencyType.Present, Build.SmallCounter(), "parcels_catch")
{
    public static HUDPresentsEventCurrencyBar Create(GameStage stage) =>
        HUDRegion.Create(HUDRegionType.PresentsBar, new HUDPresentsEventCurrencyBar(stage), Vector2.UnitY);
}
