namespace Harborside.Server;

/// <summary>
/// Limits concurrent requests that check a password, which is slow on purpose. So that guessing doesn't delay other players, at most half of
/// these requests can be for one network, and at most half for callers who have sent several wrong passwords lately.
/// </summary>
internal sealed class PasswordCheckLimiter() : ConcurrencyLimiter(MaxConcurrentRequests, MaxConcurrentRequests / 2)
{
    // The requests also wait for the database. If there were only as many as checks, those of a few players could keep others from signing in for seconds.
    private static readonly int MaxConcurrentRequests = 4 * Passwords.MaxConcurrentChecks;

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
