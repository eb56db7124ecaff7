using System.Runtime.CompilerServices;

namespace Harborside.Game.Tests;

internal static class UpperStorey
{
    /// <summary>Tests play the whole game.</summary>
    [ModuleInitializer]
    internal static void Open() => Attractions.Open();
}
