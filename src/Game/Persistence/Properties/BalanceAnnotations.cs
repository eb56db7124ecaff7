namespace Harborside.Game.Persistence;

/// <summary>
/// Names the groups of game data from which a class is created: all groups of a type, or a single group. Like all annotations here, it is
/// only read by the tests that check the game data.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class BalancePropertyClassAttribute(string key) : Attribute
{
    public string Key => key;

    /// <summary>Whether the key is the name of a group instead of a type.</summary>
    public bool IsBaseKey { get; init; }
}

/// <summary>The elements of the list are in ascending order.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class BalanceSortedArrayPropertiesAttribute(string key) : Attribute
{
    public string Key => key;

    public bool AllowEqual { get; init; }
}

/// <summary>The lists have the same length, because elements with the same index belong together.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class BalanceEquallySizedPropertiesAttribute(params string[] keys) : Attribute
{
    public IReadOnlyList<string> Keys => keys;
}
