using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

public static class BuildingsOfProperties
{
    extension(Properties properties)
    {
        public BuildingPropertiesList BuildingPropertiesList => properties.Get<BuildingPropertiesList>();
    }
}
