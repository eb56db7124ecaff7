using System.Runtime.CompilerServices;

namespace Harborside.Game.Tests;

internal static class FeaturesSetup
{
    /// <summary>Registers the features on top of the town, because the tests run the complete game.</summary>
    [ModuleInitializer]
    internal static void Open() => Features.Register();
}
