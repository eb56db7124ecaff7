using System.Globalization;
using System.Numerics;
using Harborside.Game.Economy;

namespace Harborside.Game.Foundation;

/// <summary>Small extensions: forms of web requests, counters in dictionaries, names of types, and rectangles of the interface.</summary>
public static class Extensions
{
    public static void AddField(this List<KeyValuePair<string, string>> form, string name, long value) =>
        form.Add(new(name, value.ToString(CultureInfo.InvariantCulture)));

    public static void AddField(this List<KeyValuePair<string, string>> form, string name, bool value) => form.Add(new(name, $"{value}"));

    /// <summary>Adds the amount of one currency.</summary>
    public static void AddField(this List<KeyValuePair<string, string>> form, string name, Currencies currencies, CurrencyType type) =>
        form.AddField(name, currencies.GetValue(type));

    /// <summary>Counts a key. One that is missing begins with 1.</summary>
    public static void Increment<TKey, TCount>(this Dictionary<TKey, TCount> counts, TKey key)
        where TKey : notnull
        where TCount : INumber<TCount> =>
        counts[key] = counts.GetValueOrDefault(key, TCount.Zero) + TCount.One;

    /// <summary>The name of a type for messages, such as "Dictionary&lt;String,Int32&gt;".</summary>
    public static string GetFriendlyName(this Type type) => type.IsGenericType
        ? $"{type.Name.Split('`')[0]}<{string.Join(",", type.GetGenericArguments().Select(GetFriendlyName))}>"
        : type.Name;

    /// <summary>Whether at least one corner of the other object is inside this one, on the screen.</summary>
    public static bool Contains(this UIRect rect, UIRect other)
    {
        var (area, inner) = (rect.GetWorldRect(), other.GetWorldRect());
        return area.Contains(inner.Min) || area.Contains(inner.Max)
            || area.Contains(new Vector2(inner.X, inner.Top)) || area.Contains(new Vector2(inner.Right, inner.Y));
    }
}
