using Harborside.Game.UI;

namespace Harborside.Game.Tests.World;

public sealed class HUDColumnTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void Button_stays_under_the_mouse_when_others_in_its_column_appear_or_disappear()
    {
        var offers = _town.Find<Columns>().Object.Children.Where(offer => offer.IsActive).Take(2).ToArray();
        var (leaving, remaining) = (offers[0], offers[1].Get<Component>()!);
        var position = _town.PointOn(remaining);
        _town.Move(position);
        _town.Frames(5);
        leaving.IsActive = false;
        _town.Frames(5);
        Assert.Equal(position, _town.PointOn(remaining));

        leaving.IsActive = true;
        _town.Frames(5);
        Assert.Equal(position, _town.PointOn(remaining));

        leaving.IsActive = false;
        _town.Move(_town.Centre);
        _town.Frames(5);
        Assert.True(_town.PointOn(remaining).Y != position.Y, "The gap stays when the mouse has left");
    }
}
