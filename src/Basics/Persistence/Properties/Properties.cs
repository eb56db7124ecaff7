namespace Harborside.Game.Persistence;

/// <summary>
/// The game data of one session: one object for each <see cref="IPropertyGroup{TSelf}"/>. All are created at once, so that invalid data
/// causes an exception before the game starts.
/// </summary>
public sealed class Properties
{
    private const string ResourcePath = "Properties/korv2.objects.properties";

    private static readonly Lazy<IReadOnlyList<(Type Type, Func<IPropertyDictionaryRoot, Properties, object> Create)>> Classes = new(() =>
    [
        .. TypeDiscovery.FindTypes(typeof(IPropertyGroup<>)).Select(type =>
            (type, TypeDiscovery.GetMethod<Func<IPropertyDictionaryRoot, Properties, object>>(type, nameof(IPropertyGroup<>.Create)))),
    ]);

    private readonly IPropertyDictionaryRoot _root;
    private readonly Dictionary<Type, object> _groups = [];

    public Properties(IPropertyDictionaryRoot root)
    {
        _root = root;
        foreach (var (type, create) in Classes.Value)
        {
            // Another group may already have created it through Get.
            if (!_groups.ContainsKey(type))
                _groups[type] = create(root, this);
        }
    }

    /// <summary>Where the game data comes from.</summary>
    public string PropertiesSource => "Resources";

    /// <summary>Reads the game data with the overrides of servers.</summary>
    public static Properties Load(PropertyOverrideProviders overrideProviders) =>
        new(PropertiesFileParser.LoadProperties(ResourcePath, overrideProviders));

    public T Get<T>()
        where T : class, IPropertyGroup<T>
    {
        if (!_groups.TryGetValue(typeof(T), out var group))
            _groups[typeof(T)] = group = T.Create(_root, this);
        return (T)group;
    }
}
