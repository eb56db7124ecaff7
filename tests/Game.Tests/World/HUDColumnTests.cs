using Harborside.Game.UI;

namespace Harborside.Game.Tests.World;

public sealed class HUDColumnTests : IDisposable
{
    private readonly GameDriver _driver = new();

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Nothing_moves_away_below_the_mouse_when_offers_come_and_go()
    {
        var offers = _driver.Find<Columns>().Object.Children.Where(offer => offer.IsActive).Take(2).ToArray();
        var (leaving, wanted) = (offers[0], offers[1].Get<Component>()!);
        var place = _driver.PointOn(wanted);
        _driver.Move(place);
        _driver.Frames(5);
        leaving.IsActive = false;
        _driver.Frames(5);
        Assert.Equal(place, _driver.PointOn(wanted));

        leaving.IsActive = true;
        _driver.Frames(5);
        Assert.Equal(place, _driver.PointOn(wanted));

        leaving.IsActive = false;
        _driver.Move(_driver.Centre);
        _driver.Frames(5);
        Assert.True(_driver.PointOn(wanted).Y != place.Y, "The gap stays when the mouse has left");
    }
}
