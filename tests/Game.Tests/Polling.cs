using System.Runtime.CompilerServices;

namespace Harborside.Game.Tests;

/// <summary>Waits for conditions that depend on other threads, the disk or a server.</summary>
internal static class Polling
{
    // Long enough that even on a busy machine only a condition that is never met fails.
    private static readonly TimeSpan Timeout = TimeSpan.FromMinutes(2);

    /// <param name="meanwhile">Called before each check of the condition, for example to run a frame.</param>
    public static void Until(
        Func<bool> condition, Action? meanwhile = null, [CallerArgumentExpression(nameof(condition))] string expression = "")
    {
        var isMet = SpinWait.SpinUntil(
            () =>
            {
                meanwhile?.Invoke();
                return condition();
            },
            Timeout);
        Assert.True(isMet, $"Still not true after {Timeout}: {expression}");
    }
}
