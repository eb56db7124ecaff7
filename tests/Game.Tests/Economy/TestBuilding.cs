using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Economy;

/// <summary>A building that is nothing but a name.</summary>
internal sealed class TestBuilding(string name, BuildingType type = BuildingType.Residential) : BuildingProperties(
    CreateGroup(name), new BuildingXpSourcesProperties(new PropertyDictionary()),
    new BuildingPropertyMultipliers(MultiplierProperties.CreateEmpty(), default))
{
    public override BuildingType BuildingType => type;

    public override IGridObject<TownIsland> CreateTile(
        StorageDictionary storage, GridIndex index, BuildingObtainSource source, BuildingDependencies dependencies) =>
        throw new NotSupportedException();

    // Whatever a building needs is empty.
    private static CheckedGroup CreateGroup(string name) =>
        new((PropertyDictionary)TestEconomy.Parse($"{name}.type = test").GetPropertyDictionary(name), (_, _) => { }, new HashSet<string>());
}
