using System.Globalization;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>
/// Parses the list of store products. It has lines such as "gold_1.dollar = 2", one with the version of the list, and comments that begin
/// with "#".
/// </summary>
public static class PricePointsParser
{
    private const string Failure = "Failed to parse pricepoints: ";

    /// <summary>Returns false if there is an error in the list, and logs it. Products without a price or content are left out.</summary>
    /// <param name="version">The version of the list; -1 if it has none.</param>
    public static bool TryParsePricePoints(string? text, out List<KORV2StoreProduct> products, out int version)
    {
        (products, version) = ([], -1);
        try
        {
            if (string.IsNullOrEmpty(text))
                throw new FormatException("Empty response");
            var nodes = new OrderedDictionary<string, StorageDictionary>();
            if (!TryConvertResponseToDictionary(text, out var lines))
                return false;
            foreach (var (key, value) in lines)
            {
                var dot = key.LastIndexOf('.');
                if (key == "version" && !int.TryParse(value, NumberStyles.Number, CultureInfo.InvariantCulture, out version))
                    throw Cannot("version", value, "int.");
                if (dot < 0)
                    continue;
                var name = key[..dot];
                nodes.TryAdd(name, new StorageDictionary());
                SetField(nodes[name], key[(dot + 1)..], value);
            }
            if (nodes.Count == 0)
                throw new FormatException($"Non-empty response contains no pricepoints\nReponse={text}");
            products = nodes.Values.ToList().ConvertAll(node => new KORV2StoreProduct(node));
            if (!products[0].IsValid)
                throw new FormatException("First product is missing data");
            foreach (var product in products.Where(product => !product.IsValid))
                Log.Warning($"'{product.Identifier}' isn't offered, because its price in dollars or its content is missing or wrong.");
            products.RemoveAll(product => !product.IsValid);
            return true;
        }
        catch (FormatException exception)
        {
            Log.Error(Failure + exception.Message);
            return false;
        }
    }

    /// <summary>Reads the keys and values in their order. Returns false if a key comes twice, and logs it.</summary>
    public static bool TryConvertResponseToDictionary(string text, out OrderedDictionary<string, string> lines)
    {
        lines = [];
        foreach (var line in text.Split('\n'))
        {
            if (line.StartsWith('#') || line.IndexOf('=') is not (>= 0 and var equals))
                continue;
            var key = line[..equals].Trim();
            if (lines.TryAdd(key, line[(equals + 1)..].Trim()))
                continue;
            Log.Error($"{Failure}Duplicate key '{key}'");
            return false;
        }
        return true;
    }

    private static void SetField(StorageDictionary product, string field, string value)
    {
        switch (field)
        {
            case "name":
                product.Set("ProductIdentifier", value);
                break;
            case "description":
                product.Set("ProductDescription", value);
                break;
            case "dollar":
                SetPrice(product, "ProductDollarPrice", "$", "USD", ParsePrice("dollar", value));
                break;
            case "euro":
                SetPrice(product, "ProductEuroPrice", "€", "EUR", ParsePrice("euro", value));
                break;
            case "available":
                product.Set("Available", bool.TryParse(value, out var available) ? available : throw Cannot("available", value, "bool"));
                break;
            case "type":
                if (!Enum.TryParse<IAPType>(value, ignoreCase: true, out var type))
                {
                    type = IAPType.Unknown;
                    Log.Warning($"{Failure}Cannot convert type '{value}' to {nameof(IAPType)}. Fallback to {type}");
                }
                product.SetEnum("Type", type);
                break;
            default:
                product.GetStorageDict("CustomProperties").Set(field, value);
                break;
        }
    }

    private static decimal ParsePrice(string currency, string value) =>
        PropertiesParser.TryParse<decimal>(value, out _, out var price)
            ? price
            : throw Cannot($"{currency} price", value, "decimal");

    // A product can have two prices. The one that comes last in the list is shown.
    private static void SetPrice(StorageDictionary product, string key, string sign, string code, decimal price)
    {
        product.Set(key, price);
        product.Set("ProductPrice", price);
        product.Set("ProductFormattedPrice", string.Create(CultureInfo.InvariantCulture, $"{sign} {price:0.00}"));
        product.Set("ProductCurrencyCode", code);
    }

    private static FormatException Cannot(string what, string value, string type) => new($"Cannot convert {what} '{value}' to {type}");
}
