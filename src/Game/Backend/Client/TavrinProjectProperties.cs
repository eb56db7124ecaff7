using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>How the backend knows this game.</summary>
[ProjectPropertiesStorage("tavrin")]
public sealed class TavrinProjectProperties(ProjectPropertyDictionary root) : ProjectProperties(root)
{
    public static TavrinProjectProperties Current => ProjectPropertiesManager.GetProperties<TavrinProjectProperties>();

    public string GameCode => GetOptionalValue("gameCode", "");

    public string GameApiKey => GetOptionalValue("gameApiKey", "");
}
