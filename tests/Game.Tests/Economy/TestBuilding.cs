using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Persistence;

namespace Harborside.Game.Tests.Economy;

/// <summary>The properties of a building that has only a name and a type.</summary>
internal sealed class TestBuilding(string name, BuildingType type = BuildingType.Residential) : BuildingProperties(
    CreateGroup(name), new BuildingXpSourcesProperties(new PropertyDictionary()),
    new BuildingPropertyMultipliers(MultiplierProperties.CreateEmpty(), default))
{
    public override BuildingType BuildingType => type;

    // All other values are missing.
    private static CheckedGroup CreateGroup(string name) =>
        new((PropertyDictionary)TestEconomy.Parse($"{name}.type = test").GetPropertyDictionary(name), (_, _) => { }, new HashSet<string>());
}
