namespace Harborside.Game.UI;

/// <summary>Reads the list of languages. Faulty entries are logged and skipped.</summary>
internal static class CultureList
{
    private const string CulturesFile = "Localization/Cultures.xml";

    private static readonly (string Node, string Name)[] Fields =
        [("TextAsset", "TextAssetName"), ("Identifier", "Identifier"), ("NativeName", "NativeName"), ("ISOCode", "ISOCode")];

    public static IReadOnlyList<Culture> Load() => Read(Resources.Content.ReadText(CulturesFile));

    /// <summary>Returns the languages, or at least English if the file can't be read.</summary>
    public static IReadOnlyList<Culture> Read(string? text)
    {
        List<Culture> cultures = [];
        try
        {
            var root = new XMLParser(text ?? throw new FileNotFoundException(CulturesFile)).Parse();
            if (root?.Value != "Cultures")
                throw new FormatException($"{Localization.LogPrefix}Unexpected document element: {root?.Value}");
            foreach (var element in root.Children.OfType<XMLElement>())
            {
                if (element.Value != "Culture")
                    Log.Warning($"{Localization.LogPrefix}Encountered an unexpected element in Cultures: {element.Value}");
                else
                    cultures.AddIfNotNull(TryRead(element));
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
        return cultures.Count > 0 ? cultures : [new Culture("English", Localization.Literal("English"), ["en-US"], null, "en")];
    }

    private static Culture? TryRead(XMLElement element)
    {
        try
        {
            return Read(element);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return null;
        }
    }

    private static Culture? Read(XMLElement element)
    {
        List<string> names = [];
        Dictionary<string, string> values = [];
        foreach (var child in element.Children.OfType<XMLElement>())
        {
            if (child.Value == "Name")
                names.Add(TextOf(child));
            else if (Fields.FirstOrDefault(field => field.Node == child.Value).Name is { } name)
            {
                if (values.TryGetValue(name, out var former))
                    Log.Warning($"{Localization.LogPrefix}Encountered a second {name} node for a Culture (existing {name} '{former}')");
                values[name] = TextOf(child);
            }
        }
        if (names.Count == 0)
        {
            Log.Warning($"{Localization.LogPrefix}No Names encountered for a Culture (skipping)");
            return null;
        }
        foreach (var (_, name) in Fields)
        {
            if (!values.ContainsKey(name))
                Log.Warning($"{Localization.LogPrefix}No {name} encountered for a Culture");
        }
        return new Culture(
            values.GetValueOrDefault("Identifier", ""),
            Localization.Literal(values["NativeName"]),
            names,
            values.GetValueOrDefault("TextAssetName"),
            values.GetValueOrDefault("ISOCode", ""));
    }

    private static string TextOf(XMLElement element) => element.Children.OfType<XMLText>().First().Value.Trim();
}
