using Harborside.Game.Popups;

namespace Harborside.Game.Buildings;

/// <summary>Opens the warehouse.</summary>
public sealed class BuildingWarehousePopupRequest() : PopupRequest(hiddenHudRegions: HUDRegionFlags.All);
