namespace Harborside.Studio;

/// <summary>Categories of assets. Each has a folder of the same name in <c>assets</c>.</summary>
public enum Category
{
    Buildings, Ground, Roads, Scenery, Site, Vehicles, People, Characters, Avatars, WorldMap, Icons, Interface, Sounds,
}
