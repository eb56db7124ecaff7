using Harborside.Game.Buildings;
using Harborside.Game.Tests.Economy;

namespace Harborside.Game.Tests.Buildings;

public sealed class AccessoryTests : IDisposable
{
    private readonly TestTime _time = new();

    // Has pictures in four colours, which are its accessories.
    private readonly TestBuilding _cottage = new("cottage");
    private readonly AccessoryIndexRegistrar _registrar = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Next_copy_of_a_building_gets_an_unused_colour()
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
    public void Building_with_a_single_picture_has_no_accessories()
    {
        var office = new TestBuilding("postOffice");
        Assert.Equal((0, -1, -1), (
            AccessoryUtilities.GetAccessoryGroupCount(office), AccessoryUtilities.GetRandomAccessoryIndex(office),
            _registrar.GetNextAccessoryIndex(office)));
    }
}
