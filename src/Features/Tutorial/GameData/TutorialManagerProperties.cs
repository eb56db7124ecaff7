using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using static Harborside.Game.Core.TutorialType;

namespace Harborside.Game.Tutorial;

/// <summary>The game data of all tutorials, in nodes with the names of <see cref="TutorialType"/>.</summary>
public sealed class TutorialManagerProperties(IPropertyDictionary tutorials, BuildingPropertiesList buildings)
    : IPropertyGroup<TutorialManagerProperties>
{
    private readonly Dictionary<TutorialType, TutorialProperties> _tutorials = Enum.GetValues<TutorialType>().Where(type => type != None)
        .ToDictionary(type => type, type => tutorials.GetNestedPropertyDictionary($"{type}", group => Read(type, group, buildings)));

    public TutorialProperties this[TutorialType type] => _tutorials[type];

    public static TutorialManagerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("tutorials"), properties.BuildingPropertiesList);

    private static TutorialProperties Read(TutorialType type, IPropertyDictionary group, BuildingPropertiesList buildings) => type switch
    {
        BuildResidential or BuildCommercial or BuildCommunity => new BuildBuildingTutorialProperties(group, buildings),
        UpgradeBuilding or FortuneSpinner or DragRoads or PortalBuilding or ShopSurfaceFilter => new LevelTutorialProperties(group),
        _ => new TutorialProperties(group),
    };
}
