using System.Runtime.CompilerServices;

namespace Harborside.Game.Tests;

/// <summary>Waits for what happens outside the game: on another core, on the disk, on a server.</summary>
internal static class Polling
{
    // Only what never comes takes that long, whatever else the machine has to do.
    private static readonly TimeSpan Longest = TimeSpan.FromMinutes(2);

    /// <param name="meanwhile">What is done again and again until then, such as a frame.</param>
    public static void Until(
        Func<bool> condition, Action? meanwhile = null, [CallerArgumentExpression(nameof(condition))] string awaited = "")
    {
        var isMet = SpinWait.SpinUntil(
            () =>
            {
                meanwhile?.Invoke();
                return condition();
            },
            Longest);
        Assert.True(isMet, $"It never came to this: {awaited}");
    }
}
