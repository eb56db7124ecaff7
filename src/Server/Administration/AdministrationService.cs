namespace Harborside.Server;

/// <summary>Lets administrators look up accounts, mark cheaters and appoint other administrators. The option --administrator appoints the first one.</summary>
public sealed class AdministrationService(GameHost host) : IService
{
    private const string GameId = "harborside";

    private readonly AccountFlagsTable _accounts = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        For("setUserAdmin", request => Mark(request, (id, _) => _accounts.SetAdministrator(id, true))),
        For("revokeUserAdmin", request => Mark(request, Revoke)),
        For("markUserAsCheater", request => Mark(request, (id, _) => MarkCheater(id))),
        For("unmarkUserAsCheater", request => Mark(request, (id, _) => UnmarkCheater(id))),
        For("getUserMetadataById", request => Describe(_accounts.Find(request.GetText("userId")))),
        For("getUserMetadataByUsername", request => Describe(_accounts.FindByLogin(request.GetText("username")))),
        For("getUserMetadataByDisplayName", request => Describe(_accounts.FindByName(request.GetText("displayName")))),
        For("getAllMasterAccountMetadatasById", DescribeAll),
        For("getAllMasterAccountMetadatasByUsername", request => Describe(_accounts.FindByLogin(request.GetText("username")))),
        For("getAllMasterAccountMetadatasByDisplayName", request => Describe(_accounts.FindByName(request.GetText("displayName")))),
    ];

    public bool IsCheater(string userId) => _accounts.Find(userId)?.IsCheater == true;

    public bool IsAdministrator(string userId) => _accounts.Find(userId)?.IsAdministrator == true;

    /// <summary>Runs an action that adds a player's score to a leaderboard, unless the player is excluded from leaderboards.</summary>
    public void RunIfRanked(string userId, Action rank) => host.Database.Change(() =>
    {
        host.Get<AccountService>().RefuseIfLinked(userId);
        if (!IsUnranked(userId))
            rank();
    });

    /// <summary>Excludes a player from all leaderboards, and deletes the player's scores.</summary>
    public void ExcludeFromLeaderboards(string userId) => host.Database.Change(() =>
    {
        _accounts.SetUnranked(userId, true);
        host.Get<LeaderboardService>().DeleteScore(userId);
        host.Get<EventLeaderboardService>().DeleteScores(userId);
    });

    /// <summary>
    /// Copies the cheater mark and the exclusion from leaderboards to the account to which this one is linked, but not administrator
    /// rights.
    /// </summary>
    public void CopyMarks(string userId, string otherId)
    {
        if (IsCheater(userId))
            MarkCheater(otherId);
        else if (IsUnranked(userId))
            ExcludeFromLeaderboards(otherId);
    }

    /// <summary>Makes the player with this login an administrator. Returns the player's display name, or null if there is no such login.</summary>
    public string? Appoint(string login)
    {
        if (_accounts.FindByLogin(login) is not { } account)
            return null;
        var player = _accounts.Find(account.Joined ?? account.Id)!;
        _accounts.SetAdministrator(player.Id, true);
        return player.Name;
    }

    /// <summary>
    /// The player whose account a request names by id and display name. Both must match, so that a mistyped id is noticed. If the account
    /// was linked to another one, that one is the player's.
    /// </summary>
    public string GetNamedUser(Request request)
    {
        var account = Require(_accounts.Find(request.GetText("userId")));
        return account.Name == request.GetText("displayName")
            ? account.Joined ?? account.Id
            : throw new RequestRefusedException(TavrinAPIResponseCode.AccountNotFound, "This account has another name");
    }

    private static Route For(string name, Func<Request, object> handle) => Route.ForAdministrator($"admin/users/{name}", handle);

    private object Mark(Request request, Action<string, Request> mark)
    {
        mark(GetNamedUser(request), request);
        return new TavrinBaseAPIResponse();
    }

    private bool IsUnranked(string userId) => _accounts.Find(userId)?.IsUnranked == true;

    private void MarkCheater(string id) => host.Database.Change(() =>
    {
        _accounts.SetCheater(id, true);
        ExcludeFromLeaderboards(id);
    });

    private void UnmarkCheater(string id) => host.Database.Change(() =>
    {
        _accounts.SetCheater(id, false);
        _accounts.SetUnranked(id, false);
    });

    // Administrators can't revoke their own rights, so that at least one always remains.
    private void Revoke(string id, Request request)
    {
        if (id == request.UserId)
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "Administrators can't revoke their own rights");
        _accounts.SetAdministrator(id, false);
    }

    private GetMasterAccountMetadataResponse Describe(AccountRecord? account) => new() { MasterAccountMetadata = ToMetadata(Require(account)) };

    private object DescribeAll(Request request)
    {
        var account = Require(_accounts.Find(request.GetText("userId")));
        return new GetMasterAccountsMetadataResponse
        {
            RequestedMasterAccountMetadata = ToMetadata(account),
            RelatedMasterAccounts = [.. _accounts.FindJoined(account.Joined ?? account.Id).Where(other => other.Id != account.Id).Select(ToMetadata)],
        };
    }

    private static AccountRecord Require(AccountRecord? account) =>
        account ?? throw new RequestRefusedException(TavrinAPIResponseCode.AccountNotFound, "There is no such account");

    private MasterAccountMetadata ToMetadata(AccountRecord account)
    {
        var linkedAccounts = _accounts.FindJoined(account.Id).Where(other => other.Id != account.Id)
            .Select(other => new AccountLinkMetadata { LinkedAccountId = other.Id }).ToList();
        return new MasterAccountMetadata
        {
            UserId = account.Id,
            DisplayName = account.Name,
            CreationTimeStamp = account.Created,
            MarkedAsCheater = account.IsCheater,
            HasUsernamePasswordAuth = account.HasPassword,
            HasAccountLinks = account.Joined != null || linkedAccounts.Count > 0,
            IsAdmin = account.IsAdministrator,
            LinkedToAccounts = account.Joined is { } owner
                ? new Dictionary<string, AccountLinkMetadata> { [GameId] = new() { LinkedAccountId = owner } }
                : new Dictionary<string, AccountLinkMetadata>(),
            LinkedFromAccounts = linkedAccounts.Count > 0
                ? new Dictionary<string, IReadOnlyList<AccountLinkMetadata>> { [GameId] = linkedAccounts }
                : new Dictionary<string, IReadOnlyList<AccountLinkMetadata>>(),
        };
    }
}
