using System.Runtime.CompilerServices;
using Harborside.Game.UI;

namespace Harborside.Game.Tests;

internal static class EnglishLocaleSetup
{
    /// <summary>Tests read English texts, whatever the language of the developer.</summary>
    [ModuleInitializer]
    internal static void Choose() => SystemLocale.DefaultLanguages = ["en"];
}
