using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>The name and the key with which the game identifies itself to the backend.</summary>
[ProjectPropertiesStorage("tavrin")]
public sealed class TavrinProjectProperties(PropertyDictionary root) : ProjectProperties(root)
{
    public static TavrinProjectProperties Current => ProjectPropertiesManager.GetProperties<TavrinProjectProperties>();

    public string GameCode => GetOptionalValue("gameCode", "");

    public string GameApiKey => GetOptionalValue("gameApiKey", "");

    public string GraphViewer => GetOptionalValue("graphViewer", "");
}
