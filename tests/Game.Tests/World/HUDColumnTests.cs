using Harborside.Game.UI;

namespace Harborside.Game.Tests.World;

public sealed class HUDColumnTests : IDisposable
{
    private readonly GameDriver _driver = new();

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Button_stays_under_the_mouse_when_others_in_its_column_appear_or_disappear()
    {
        var offers = _driver.Find<Columns>().Object.Children.Where(offer => offer.IsActive).Take(2).ToArray();
        var (leaving, remaining) = (offers[0], offers[1].Get<Component>()!);
        var position = _driver.PointOn(remaining);
        _driver.Move(position);
        _driver.Frames(5);
        leaving.IsActive = false;
        _driver.Frames(5);
        Assert.Equal(position, _driver.PointOn(remaining));

        leaving.IsActive = true;
        _driver.Frames(5);
        Assert.Equal(position, _driver.PointOn(remaining));

        leaving.IsActive = false;
        _driver.Move(_driver.Centre);
        _driver.Frames(5);
        Assert.True(_driver.PointOn(remaining).Y != position.Y, "The gap stays when the mouse has left");
    }
}
