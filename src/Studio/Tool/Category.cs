namespace Harborside.Studio;

/// <summary>Folders of assets. Pictures of one category share their atlases.</summary>
public enum Category
{
    Buildings, Ground, Roads, Scenery, Site, Vehicles, People, Characters, Avatars, WorldMap, Icons, Interface, Sounds,
}
