namespace Harborside.Game.Persistence;

/// <summary>
/// Settings of a build that aren't game data: addresses, keys and links. A subclass names its file and has one property for each setting.
/// </summary>
public abstract class ProjectProperties(PropertyDictionary root)
{
    protected T GetOptionalValue<T>(string key, T defaultValue) => root.GetOptionalProperty(key, defaultValue);
}

/// <summary>
/// The name of the settings file of a class: "tavrin" means "Properties/tavrin.game.properties". Without this attribute it is the name of the
/// class.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ProjectPropertiesStorageAttribute(string fileName) : Attribute
{
    public string FileName => fileName;
}
