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

/// <summary>Something that the class reads from its group.</summary>
public abstract class BaseBalancePropertyAttribute(string key) : Attribute
{
    public string Key => key;

    /// <summary>Whether the group must contain the key.</summary>
    public bool RequiredKey { get; init; } = true;

    /// <summary>The type of the value, if it isn't that of the property.</summary>
    public Type? ParseType { get; init; }
}

/// <summary>The value from which the property is created.</summary>
[AttributeUsage(AttributeTargets.Property, AllowMultiple = true)]
public class BalancePropertyAttribute(string key) : BaseBalancePropertyAttribute(key)
{
    /// <summary>Whether servers can override the value. If not, the game data marks it with "*".</summary>
    public bool Overridable { get; init; } = true;
}

/// <summary>A value that the class reads without a property of its own.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class BalanceHiddenPropertyAttribute(string key) : BalancePropertyAttribute(key);

/// <summary>The subgroup from which the property is created.</summary>
[AttributeUsage(AttributeTargets.Property, AllowMultiple = true)]
public sealed class BalanceNestedPropertyAttribute(string key) : BaseBalancePropertyAttribute(key)
{
    /// <summary>The type that the subgroup must have, if any.</summary>
    public string? Type { get; init; }
}

/// <summary>The value names other groups: one, a list, or amounts such as "tower,2,hut,1".</summary>
[AttributeUsage(AttributeTargets.Property, AllowMultiple = true)]
public class BalancePropertyReferenceAttribute(string key) : BaseBalancePropertyAttribute(key)
{
    /// <summary>Whether they are top-level groups instead of subgroups.</summary>
    public bool IsRootReference { get; init; }
}

/// <summary>The list has an even number of elements.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class BalanceListCountPropertiesAttribute(string key) : Attribute
{
    public string Key => key;

    public bool EvenCount { get; init; }
}

/// <summary>The elements of the list are in order.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class BalanceSortedArrayPropertiesAttribute(string key) : Attribute
{
    public string Key => key;

    public bool Ascending { get; init; } = true;

    public bool AllowEqual { get; init; }
}

/// <summary>Elements of the lists with the same index belong together.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class BalancePairedPropertiesAttribute(params string[] keys) : Attribute
{
    public IReadOnlyList<string> Keys => keys;
}

/// <summary>The lists have the same length.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class BalanceEquallySizedPropertiesAttribute(params string[] keys) : Attribute
{
    public IReadOnlyList<string> Keys => keys;
}

/// <summary>All keys of the group are names of an enum.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class BalanceEnumKeysAttribute(Type enumType, params string[] ignoredValues) : Attribute
{
    public Type EnumType => enumType;

    /// <summary>Names that aren't keys.</summary>
    public IReadOnlyList<string> IgnoredValues => ignoredValues;
}
