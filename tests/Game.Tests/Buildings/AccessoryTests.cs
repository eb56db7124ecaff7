using Harborside.Game.Buildings;
using Harborside.Game.Tests.Economy;

namespace Harborside.Game.Tests.Buildings;

public sealed class AccessoryTests : IDisposable
{
    private readonly TestTime _time = new();

    // The studio paints it in four colours.
    private readonly TestBuilding _cottage = new("cottage");
    private readonly AccessoryIndexRegistrar _registrar = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void The_next_copy_looks_like_none_that_the_player_has()
    {
        Assert.Equal(4, AccessoryUtilities.GetAccessoryGroupCount(_cottage));
        var usages = Enumerable.Range(0, 4).Select(index => new AccessoryIndexUsage(_cottage, index)).ToList();
        Assert.Equal(0, _registrar.GetNextAccessoryIndex(_cottage));
        usages.ForEach(_registrar.RegisterAccessoryIndexUsage);
        Assert.InRange(_registrar.GetNextAccessoryIndex(_cottage), 0, 3);

        _registrar.RegisterAccessoryIndexUsage(new AccessoryIndexUsage(_cottage, 1));
        _registrar.DeregisterAccessoryIndexUsage(usages[1]);
        _registrar.DeregisterAccessoryIndexUsage(usages[2]);
        Assert.Equal(2, _registrar.GetNextAccessoryIndex(_cottage));
        Assert.Equal(2, _registrar.GetRandomUnusedAccessoryIndex(_cottage));
    }

    [Fact]
    public void A_building_with_one_look_has_no_variations()
    {
        var office = new TestBuilding("postOffice");
        Assert.Equal((0, -1, -1), (
            AccessoryUtilities.GetAccessoryGroupCount(office), AccessoryUtilities.GetRandomAccessoryIndex(office),
            _registrar.GetNextAccessoryIndex(office)));
    }
}
