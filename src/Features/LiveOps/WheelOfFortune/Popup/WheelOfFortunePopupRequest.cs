using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

public sealed class WheelOfFortunePopupRequest() : PopupRequest(hiddenHudRegions: HUDRegionFlags.All);
