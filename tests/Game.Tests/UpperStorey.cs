using System.Runtime.CompilerServices;

namespace Harborside.Game.Tests;

internal static class UpperStorey
{
    /// <summary>Registers the features on top of the town, because the tests run the complete game.</summary>
    [ModuleInitializer]
    internal static void Open() => Attractions.Open();
}
