namespace Harborside.Server;

/// <summary>
/// Passwords are slow to check on purpose. Guesses must leave some cores to those who play, and some room to those who know what they say: neither
/// one network nor all that have been wrong lately fill more than half of it.
/// </summary>
internal sealed class PasswordCheckLimiter() : ConcurrencyLimiter(AtOnce, AtOnce / 2)
{
    private static readonly int AtOnce = Math.Max(2, Environment.ProcessorCount / 2);

    // Anybody can mistype.
    private readonly TokenBucket _mistakes = new(atOnce: 3, perSecond: 3 / TimeSpan.FromMinutes(15).TotalSeconds);

    public void Remember(Caller wrong) => _mistakes.TryTake(wrong);

    protected override IEnumerable<Group> GetGroups(Caller caller)
    {
        if (caller.Groups is [.., var widest])
            yield return widest with { Share = 1 };
        if (_mistakes.IsUsedUp(caller))
            yield return new Group("Those who were wrong");
    }
}
