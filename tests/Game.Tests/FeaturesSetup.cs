using System.Runtime.CompilerServices;

namespace Harborside.Game.Tests;

internal static class FeaturesSetup
{
    /// <summary>Tests play the whole game.</summary>
    [ModuleInitializer]
    internal static void Open() => Features.Register();
}
