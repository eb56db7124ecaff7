using Harborside.Game.Buildings;

namespace Harborside.Game.Quests;

/// <summary>Opens a building that converts currencies, preferably one that can begin at once.</summary>
public class ShowConverterQuestActions(Game game)
    : ShowBuildingOnIslandQuestActions<CommercialBuilding>(game, building => building.IsConverter, opens: true)
{
    protected override CommercialBuilding? FindBuilding() => FindBuilding(building => building.CanConvert) ?? base.FindBuilding();
}
