using System.Globalization;
using System.Runtime.CompilerServices;
using Harborside.Game.UI;

namespace Harborside.Game.Tests;

internal static class EnglishLocaleSetup
{
    /// <summary>
    /// Makes English the language of all tests, because they compare texts, whatever the language and the region of the system are.
    /// </summary>
    [ModuleInitializer]
    internal static void Choose()
    {
        SystemLocale.DefaultLanguages = ["en"];
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
    }
}
