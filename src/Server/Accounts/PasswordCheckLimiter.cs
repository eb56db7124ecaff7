namespace Harborside.Server;

/// <summary>
/// Limits concurrent password checks, which are slow on purpose, to half of the processor's cores. So that guessing doesn't delay other
/// players, at most half of these checks can be for one network, and at most half for callers who have sent several wrong passwords lately.
/// </summary>
internal sealed class PasswordCheckLimiter() : ConcurrencyLimiter(MaxConcurrentChecks, MaxConcurrentChecks / 2)
{
    private static readonly int MaxConcurrentChecks = Math.Max(2, Environment.ProcessorCount / 2);

    // Three typing errors in 15 minutes are normal.
    private readonly TokenBucket _wrongPasswords = new(atOnce: 3, perSecond: 3 / TimeSpan.FromMinutes(15).TotalSeconds);

    /// <summary>Counts a wrong password of this caller.</summary>
    public void CountWrongPassword(Caller wrong) => _wrongPasswords.TryTake(wrong);

    protected override IEnumerable<Group> GetGroups(Caller caller)
    {
        if (caller.Groups is [.., var widest])
            yield return widest with { Share = 1 };
        if (_wrongPasswords.IsUsedUp(caller))
            yield return new Group("Callers with wrong passwords");
    }
}
