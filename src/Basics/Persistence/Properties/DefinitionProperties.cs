namespace Harborside.Game.Persistence;

/// <summary>Describes the game data itself.</summary>
[BalancePropertyClass("definition", IsBaseKey = true)]
public sealed class DefinitionProperties(IPropertyDictionary group) : IPropertyGroup<DefinitionProperties>
{
    [BalanceProperty("lastModifiedUtc")]
    public DateTime LastModifiedUtc { get; } = group.GetProperty<DateTime>("lastModifiedUtc");

    public static DefinitionProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(root.GetPropertyDictionary("definition"));
}
