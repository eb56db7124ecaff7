using System.Runtime.CompilerServices;
using Harborside.Game.UI;

namespace Harborside.Game.Tests;

internal static class EnglishLocaleSetup
{
    /// <summary>Makes English the language of all tests, because they compare texts, whatever the language of the system is.</summary>
    [ModuleInitializer]
    internal static void Choose() => SystemLocale.DefaultLanguages = ["en"];
}
