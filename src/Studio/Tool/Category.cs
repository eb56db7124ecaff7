namespace Harborside.Studio;

/// <summary>Folders of assets.</summary>
public enum Category
{
    Buildings, Ground, Roads, Scenery, Site, Vehicles, People, Characters, Avatars, WorldMap, Icons, Interface, Sounds,
}
