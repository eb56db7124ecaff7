namespace Harborside.Game.Persistence;

/// <summary>Settings of a build that are no game data: addresses, keys, links. A subclass names its file and has one property a setting.</summary>
public abstract class ProjectProperties(ProjectPropertyDictionary root)
{
    protected T GetOptionalValue<T>(string key, T defaultValue) => root.GetOptionalProperty(key, defaultValue);
}

/// <summary>Names the settings file of a class: "tavrin" stands for "Properties/tavrin.game.properties".</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ProjectPropertiesStorageAttribute(string fileName) : Attribute
{
    public string FileName => fileName;
}
