using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>
/// Amounts of several currencies, in the order in which they were added. A missing currency counts as 0, also when sets are compared.
/// Arithmetic and filters give new sets; only <see cref="SetValue"/> and the removals change a set in place.
/// </summary>
public sealed partial class Currencies : IStorable, IEquatable<Currencies>, IEnumerable<Currency>
{
    private readonly OrderedDictionary<string, long> _amounts = [];

    /// <summary>Amounts of the same currency are added up.</summary>
    public Currencies(params IEnumerable<Currency> currencies) => Add(currencies);

    public Currencies(string name, long value) => SetValue(name, value);

    public Currencies(StorageDictionary storage)
    {
        foreach (var name in storage.InternalDictionary.Keys)
            SetValue(name, storage.Get(name, 0L));
    }

    /// <summary>The number of entries, including those of 0.</summary>
    public int KeyCount => _amounts.Count;

    /// <summary>Whether all amounts are 0.</summary>
    public bool IsEmpty => !Exists(static currency => currency.Value != 0);

    public long SumValues => _amounts.Values.Sum();

    /// <inheritdoc cref="GetCurrency(int)"/>
    public Currency this[int index] => GetCurrency(index);

    // A missing set counts as an empty one. The other set is then returned itself, not a copy.
    [return: NotNullIfNotNull(nameof(left)), NotNullIfNotNull(nameof(right))]
    public static Currencies? operator +(Currencies? left, Currencies? right) =>
        left is null ? right : right is null ? left : new Currencies(left).Add(right);

    public static Currencies operator +(Currencies? left, Currency right) => left + new Currencies(right);

    [return: NotNullIfNotNull(nameof(left)), NotNullIfNotNull(nameof(right))]
    public static Currencies? operator -(Currencies? left, Currencies? right) => left + -right;

    public static Currencies operator -(Currencies? left, Currency right) => left + -right;

    [return: NotNullIfNotNull(nameof(currencies))]
    public static Currencies? operator -(Currencies? currencies) => currencies?.Change(currency => -currency);

    /// <summary>Rounded to the nearest whole amounts, halves to the even ones.</summary>
    [return: NotNullIfNotNull(nameof(currencies))]
    public static Currencies? operator *(Currencies? currencies, decimal factor) => currencies?.Change(currency => currency * factor);

    [return: NotNullIfNotNull(nameof(currencies))]
    public static Currencies? operator *(decimal factor, Currencies? currencies) => currencies * factor;

    /// <summary>Rounded down.</summary>
    [return: NotNullIfNotNull(nameof(currencies))]
    public static Currencies? operator /(Currencies? currencies, decimal divisor) => currencies?.Change(currency => currency / divisor);

    public static bool operator ==(Currencies? left, Currencies? right) => left is null ? right is null : left.Equals(right);

    public static bool operator !=(Currencies? left, Currencies? right) => !(left == right);

    public long GetValue(string name) => _amounts.GetValueOrDefault(name);

    public long GetValue(CurrencyType type) => GetValue(type.ToCurrencyString());

    /// <summary>Adds up amounts. A name that is listed twice counts twice.</summary>
    public long SumValuesOfTypes(params IEnumerable<string> names) => names.Sum(GetValue);

    /// <inheritdoc cref="SumValuesOfTypes(IEnumerable{string})"/>
    public long SumValuesOfTypes(params IEnumerable<CurrencyType> types) => types.Sum(GetValue);

    /// <inheritdoc cref="SumValuesOfTypes(IEnumerable{string})"/>
    public long GetCombinedValue(params IEnumerable<string> names) => SumValuesOfTypes(names);

    /// <summary>Returns the entry at an index, or the invalid currency if the index is out of range.</summary>
    public Currency GetCurrency(int index) =>
        index >= 0 && index < KeyCount && _amounts.GetAt(index) is var (name, value) ? new Currency(name, value) : Currency.Invalid;

    public Currency GetCurrency(string name) => new(name, GetValue(name));

    public Currency GetCurrency(CurrencyType type) => GetCurrency(type.ToCurrencyString());

    /// <summary>Whether there is an entry for the currency, even if its amount is 0.</summary>
    public bool Contains(string name) => _amounts.ContainsKey(name);

    /// <inheritdoc cref="Contains(string)"/>
    public bool Contains(CurrencyType type) => Contains(type.ToCurrencyString());

    public bool ContainsPositive(string name) => GetValue(name) > 0;

    public bool ContainsPositive(CurrencyType type) => GetValue(type) > 0;

    public bool ContainsNegative() => Exists(currency => currency.Value < 0);

    /// <summary>Whether there is an entry for <see cref="Currency.Invalid"/>.</summary>
    public bool ContainsInvalid() => Contains(Currency.InvalidCurrency);

    /// <summary>Whether there are no entries for other currencies than these.</summary>
    public bool ContainsOnly(params IReadOnlyList<string> names) => !Exists(currency => !names.Contains(currency.Name));

    public void SetValue(string currency, long value)
    {
        if (string.IsNullOrEmpty(currency))
            throw new ArgumentException("Currency can't be null or empty.", nameof(currency));
        _amounts[currency] = value;
    }

    public void Remove(string name) => _amounts.Remove(name);

    public void Remove(CurrencyType type) => Remove(type.ToCurrencyString());

    /// <summary>Removes all entries that match, beginning with the last one.</summary>
    public void RemoveAll(Predicate<Currency> predicate)
    {
        for (var index = KeyCount - 1; index >= 0; index--)
        {
            if (predicate(this[index]))
                _amounts.RemoveAt(index);
        }
    }

    public Currencies OnlyPositive() => new(this.Where(currency => currency.Value > 0));

    public Currencies WithoutEmpty() => new(this.Where(currency => currency.Value != 0));

    /// <summary>Returns a copy without these currencies.</summary>
    public Currencies Filter(params IReadOnlyList<string> names) => new(this.Where(currency => !names.Contains(currency.Name)));

    /// <inheritdoc cref="Filter(IReadOnlyList{string})"/>
    public Currencies Filter(params IReadOnlyList<CurrencyType> types) => Filter([.. types.Select(type => type.ToCurrencyString())]);

    /// <summary>Returns only these currencies, in this order. None may be listed twice.</summary>
    public Currencies InverseFilter(params IReadOnlyList<string> names)
    {
        if (names.Distinct().Count() < names.Count)
            throw new ArgumentException("A currency is listed twice.", nameof(names));
        return new(names.Where(Contains).Select(GetCurrency));
    }

    /// <inheritdoc cref="InverseFilter(IReadOnlyList{string})"/>
    public Currencies InverseFilter(params IReadOnlyList<CurrencyType> types) => InverseFilter([.. types.Select(type => type.ToCurrencyString())]);

    /// <summary>Returns the part of the cost that this set doesn't cover; empty if it covers everything.</summary>
    public Currencies MissingCurrencies(Currencies cost) => new(cost.Select(MissingCurrency).Where(missing => missing.Value > 0));

    /// <summary>Returns the cost minus the amount in this set; 0 or less if this set covers it.</summary>
    public Currency MissingCurrency(Currency cost) => cost - GetValue(cost.Name);

    /// <summary>Limits the amounts of the input to those in this set.</summary>
    /// <param name="capUnknownWithZero">Whether a negative amount in this set limits the input to 0. Otherwise it means no limit.</param>
    public Currencies Cap(Currencies input, bool capUnknownWithZero) => new(input.Select(currency => GetValue(currency.Name) switch
    {
        >= 0 and var limit => currency.MinValue(limit),
        _ => capUnknownWithZero ? currency with { Value = 0 } : currency,
    }));

    /// <summary>Returns a copy in which one currency is multiplied, or this set itself if it doesn't contain the currency.</summary>
    public Currencies Multiply(string name, decimal factor)
    {
        if (!Contains(name))
            return this;
        var copy = new Currencies(this);
        copy.SetValue(name, Currency.Multiply(GetValue(name), factor));
        return copy;
    }

    /// <inheritdoc cref="Multiply(string, decimal)"/>
    public Currencies Multiply(CurrencyType type, decimal factor) => Multiply(type.ToCurrencyString(), factor);

    public bool Equals(Currencies? other) => other is not null
        && !Exists(currency => currency.Value != other.GetValue(currency.Name))
        && !other.Exists(currency => currency.Value != GetValue(currency.Name));

    public override bool Equals(object? obj) => Equals(obj as Currencies);

    public override int GetHashCode() =>
        this.Where(currency => currency.Value != 0).Aggregate(0, (hash, currency) => hash ^ currency.GetHashCode());

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        foreach (var (name, value) in _amounts)
            storage.Set(name, value);
        return storage;
    }

    public IEnumerator<Currency> GetEnumerator()
    {
        for (var index = 0; index < KeyCount; index++)
            yield return this[index];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private bool Exists(Predicate<Currency> predicate)
    {
        for (var index = 0; index < KeyCount; index++)
        {
            if (predicate(this[index]))
                return true;
        }
        return false;
    }

    private Currencies Change(Func<Currency, Currency> change) => new(this.Select(change));

    private Currencies Add(IEnumerable<Currency> currencies)
    {
        foreach (var (name, value) in currencies)
            SetValue(name, GetValue(name) + value);
        return this;
    }
}
