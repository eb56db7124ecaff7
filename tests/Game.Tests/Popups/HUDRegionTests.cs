using Harborside.Game.Popups;
using static Harborside.Game.Popups.HUDRegionType;

namespace Harborside.Game.Tests.Popups;

public sealed class HUDRegionTests
{
    [Fact]
    public void HUD_region_is_hidden_until_all_hide_requests_are_withdrawn()
    {
        using var time = new TestTime();
        HUDRegion[] regions = [.. new[] { ShopButton, MapButton, Level }.Select(AddRegion)];
        var updater = time.Root.Add(new HUDRegionUpdater());
        updater.Add(regions);
        var map = Hide(HUDRegionFlags.BottomLeft);
        var shop = Hide(ShopButton);
        var same = Hide(ShopButton);

        updater.RequestHide(map, hideInstant: true);
        updater.RequestHide(shop, hideInstant: true);
        Assert.Equal([Level], Shown());
        updater.RequestShow(map, showInstant: true);
        Assert.Equal([MapButton, Level], Shown());
        updater.RequestShow(same, showInstant: true);
        Assert.Equal([MapButton, Level], Shown());
        updater.RequestShow(shop, showInstant: true);
        Assert.Equal([ShopButton, MapButton, Level], Shown());

        updater.RequestHide(map, hideInstant: true);
        regions[0].ForceShowForDuration(2);
        Assert.Equal([ShopButton, Level], Shown());
        time.Pass(3);
        Assert.Equal([Level], Shown());

        HUDRegion AddRegion(HUDRegionType type) =>
            new SceneObject($"{type}", new UIRect(), time.Root).Add(new HUDRegion(type));

        IEnumerable<HUDRegionType> Shown() => regions.Where(region => region.IsVisible).Select(region => region.HudRegionType);

        static HUDRegionHideRequest Hide(HUDRegionFlags flags) => new(HUDRegionHideRequestSource.Popup, flags);
    }
}
