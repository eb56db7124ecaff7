using System.Reflection;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Persistence;

/// <summary>A group must contain what the annotations of its class declare: keys, types of values, references and subgroups.</summary>
internal sealed class DeclarationRule(Type type, PropertyDictionary root) : GameDataRule
{
    // Events refer to buildings of the game.
    private static readonly Lazy<PropertyDictionary> Game = new(() => PropertiesFileParser.LoadProperties("Properties/korv2.objects.properties"));

    private readonly IReadOnlyList<BalanceEnumKeysAttribute> _enumKeys = [.. type.GetCustomAttributes<BalanceEnumKeysAttribute>()];

    private readonly IReadOnlyList<(BaseBalancePropertyAttribute Declaration, Type ValueType)> _declarations =
    [
        .. type.GetCustomAttributes<BaseBalancePropertyAttribute>().Select(hidden => (hidden, hidden.ParseType ?? typeof(string))),
        .. type.GetProperties().SelectMany(property => property.GetCustomAttributes<BaseBalancePropertyAttribute>()
            .Select(declaration => (declaration, declaration.ParseType ?? property.PropertyType))),
    ];

    /// <summary>The keys that servers can't override.</summary>
    public IEnumerable<string> ProtectedKeys =>
        _declarations.Select(declared => declared.Declaration).OfType<BalancePropertyAttribute>()
            .Where(declaration => !declaration.Overridable).Select(declaration => declaration.Key);

    public bool Declares(string key) => _enumKeys.Count > 0 || _declarations.Any(declared => declared.Declaration.Key == key);

    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group) =>
    [
        .. _declarations.SelectMany(declared => FindFaults(group, declared.Declaration, declared.ValueType)
            .Select(fault => (declared.Declaration.Key, fault))),
        .. _enumKeys.SelectMany(names => group.Keys.Except(Enum.GetNames(names.EnumType).Except(names.IgnoredValues))
            .Select(key => (key, $"is no {names.EnumType.Name}"))),
    ];

    private static IEnumerable<string> FindValueFaults(string text, Type valueType)
    {
        var isGeneric = valueType.IsGenericType;
        if (isGeneric && valueType.GetGenericTypeDefinition() == typeof(PersistentProperty<>))
            return FindValueFaults(text, valueType.GetGenericArguments()[0]);
        try
        {
            return isGeneric && valueType.GetGenericTypeDefinition() == typeof(IReadOnlyList<>) && valueType.GetGenericArguments()[0] is var element
                ? [.. PropertiesParser.ParseList(text, part => PropertiesParser.Parse(element, part), PropertiesParser.GetListSeparator(element))
                    .SelectMany(FindUnknownCurrencies)]
                : FindUnknownCurrencies(PropertiesParser.Parse(valueType, text));
        }
        catch (Exception exception)
        {
            return [exception.Message];
        }
    }

    // The game tolerates them, because a server may be newer.
    private static IEnumerable<string> FindUnknownCurrencies(object value) =>
        (value as IEnumerable<Currency> ?? (value is Currency single ? [single] : []))
            .Where(currency => currency.IsValid && !Enum.IsDefined(typeof(CurrencyType), currency.Name))
            .Select(currency => $"names no currency: {currency.Name}");

    private IEnumerable<string> FindFaults(PropertyDictionary group, BaseBalancePropertyAttribute declaration, Type valueType)
    {
        var (key, nested) = (declaration.Key, declaration as BalanceNestedPropertyAttribute);
        if (!(nested == null ? group.HasProperty(key) : group.HasNestedPropertyDictionary(key)))
            return declaration.RequiredKey ? ["is missing"] : [];
        if (nested != null)
            return nested.Type == null || group.GetPropertyDictionary(key).Type == nested.Type ? [] : [$"must have the type {nested.Type}"];
        var text = group.GetProperty(key);
        return declaration is BalancePropertyReferenceAttribute reference
            ? GetNames(text).Where(name => !IsValid(reference, group, name)).Select(name => $"can't refer to {name}")
            : FindValueFaults(text, valueType);
    }

    // One name, a list, or amounts such as "tower,2,hut,1".
    private static IEnumerable<string> GetNames(string text) =>
        text.Trim('[', ']').Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Where((name, index) => (text.StartsWith('[') || index % 2 == 0) && name != "empty");

    private bool IsValid(BalancePropertyReferenceAttribute reference, PropertyDictionary group, string name)
    {
        var source = !reference.IsRootReference ? group : root.HasNestedPropertyDictionary(name) ? root : Game.Value;
        if (!source.HasNestedPropertyDictionary(name))
            return false;
        return reference is not BalanceBuildingReferencePropertyAttribute building
            || (Enum.TryParse<BuildingType>(source.GetPropertyDictionary(name).Type?.Replace("event", ""), ignoreCase: true, out var buildingType)
                && building.ExpectedBuildingTypes.HasFlag(buildingType));
    }
}
