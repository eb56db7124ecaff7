using Harborside.Game.UI;

namespace Harborside.Game.Tests.World;

public sealed class HUDColumnTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void Nothing_moves_away_below_the_mouse_when_offers_come_and_go()
    {
        var offers = _town.Find<Columns>().Object.Children.Where(offer => offer.IsActive).Take(2).ToArray();
        var (leaving, wanted) = (offers[0], offers[1].Get<Component>()!);
        var place = _town.PointOn(wanted);
        _town.Move(place);
        _town.Frames(5);
        leaving.IsActive = false;
        _town.Frames(5);
        Assert.Equal(place, _town.PointOn(wanted));

        leaving.IsActive = true;
        _town.Frames(5);
        Assert.Equal(place, _town.PointOn(wanted));

        leaving.IsActive = false;
        _town.Move(_town.Centre);
        _town.Frames(5);
        Assert.True(_town.PointOn(wanted).Y != place.Y, "The gap stays when the mouse has left");
    }
}
