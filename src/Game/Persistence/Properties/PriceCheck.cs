using System.Collections;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Harborside.Game.Economy;

namespace Harborside.Game.Persistence;

/// <summary>Recognizes prices of 0 or less in game data.</summary>
internal static partial class PriceCheck
{
    /// <summary>Returns whether the value belongs to a price, and any of its amounts is 0 or less.</summary>
    /// <param name="fullKey">The key with its groups. Those of prices contain words such as "price" or "cost".</param>
    public static bool IsFree(string fullKey, object? value) => PriceWords().IsMatch(fullKey) && HasFreeAmount(value);

    private static bool HasFreeAmount(object? value) => value switch
    {
        Currency price => price.Value <= 0,
        Range<decimal> factor => factor.Minimum <= 0,
        ITuple pair => HasFreeAmount(pair[1]),
        int or long or decimal => Convert.ToDecimal(value) <= 0,
        IEnumerable list => list.Cast<object>().Any(HasFreeAmount),
        _ => false,
    };

    [GeneratedRegex("([cC]ost|[pP]rice)s?(?![a-z])|InstantGold|upgradeCash|unlockCurrency")]
    private static partial Regex PriceWords();
}
