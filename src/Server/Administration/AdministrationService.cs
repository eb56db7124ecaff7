namespace Harborside.Server;

/// <summary>Lets administrators look up accounts, mark cheaters and appoint other administrators.</summary>
public sealed class AdministrationService(GameHost host) : IService
{
    private const string GameId = "harborside";

    public IEnumerable<Route> Routes =>
    [
        For("setUserAdmin", request => Mark(request, (id, _) => Accounts.SetAdministrator(id, true))),
        For("revokeUserAdmin", request => Mark(request, Revoke)),
        For("markUserAsCheater", request => Mark(request, (id, _) => MarkCheater(id))),
        For("unmarkUserAsCheater", request => Mark(request, (id, _) => UnmarkCheater(id))),
        For("getUserMetadataById", request => Describe(Accounts.Find(request.GetText("userId")))),
        For("getUserMetadataByUsername", request => Describe(Accounts.FindByLogin(request.GetText("username")))),
        For("getUserMetadataByDisplayName", request => Describe(Accounts.FindByName(request.GetText("displayName")))),
        For("getAllMasterAccountMetadatasById", DescribeAll),
        For("getAllMasterAccountMetadatasByUsername", request => Describe(Accounts.FindByLogin(request.GetText("username")))),
        For("getAllMasterAccountMetadatasByDisplayName", request => Describe(Accounts.FindByName(request.GetText("displayName")))),
    ];

    private AccountsTable Accounts => host.Get<AccountService>().Accounts;

    /// <summary>Excludes a player from all leaderboards, and deletes the player's scores.</summary>
    public void ExcludeFromLeaderboards(string userId)
    {
        Accounts.SetUnranked(userId, true);
        host.Get<LeaderboardService>().DeleteScore(userId);
        host.Get<EventLeaderboardService>().DeleteScores(userId);
    }

    /// <summary>
    /// Copies the cheater mark and the exclusion from leaderboards to the account to which this one is linked, but not administrator
    /// rights.
    /// </summary>
    public void CopyMarks(string userId, string otherId)
    {
        var account = host.Get<AccountService>().GetAccount(userId);
        if (account.IsCheater)
            MarkCheater(otherId);
        else if (account.IsUnranked)
            ExcludeFromLeaderboards(otherId);
    }

    /// <summary>
    /// The player whose account a request names by id and display name. Both must match, so that a mistyped id is noticed. If the account
    /// was linked to another one, that one is the player's.
    /// </summary>
    public string GetNamedUser(Request request)
    {
        var account = Require(Accounts.Find(request.GetText("userId")));
        return account.DisplayName == request.GetText("displayName")
            ? account.Joined ?? account.Id
            : throw new RequestRefusedException(TavrinAPIResponseCode.AccountNotFound, "This account has another name");
    }

    private static Route For(string name, Func<Request, object> handle) => Route.ForAdministrator($"admin/users/{name}", handle);

    private object Mark(Request request, Action<string, Request> mark)
    {
        mark(GetNamedUser(request), request);
        return new TavrinBaseAPIResponse();
    }

    private void MarkCheater(string id)
    {
        Accounts.SetCheater(id, true);
        ExcludeFromLeaderboards(id);
    }

    private void UnmarkCheater(string id)
    {
        Accounts.SetCheater(id, false);
        Accounts.SetUnranked(id, false);
    }

    // Administrators can't revoke their own rights, so that at least one always remains.
    private void Revoke(string id, Request request)
    {
        if (id == request.UserId)
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "Administrators can't revoke their own rights");
        Accounts.SetAdministrator(id, false);
    }

    private GetMasterAccountMetadataResponse Describe(Account? account) => new() { MasterAccountMetadata = ToMetadata(Require(account)) };

    private object DescribeAll(Request request)
    {
        var account = Require(Accounts.Find(request.GetText("userId")));
        return new GetMasterAccountsMetadataResponse
        {
            RequestedMasterAccountMetadata = ToMetadata(account),
            RelatedMasterAccounts = [.. FindPlayerAccounts(account.Joined ?? account.Id).Where(other => other.Id != account.Id).Select(ToMetadata)],
        };
    }

    // An account and all that were linked to it.
    private IEnumerable<Account> FindPlayerAccounts(string id) => [Require(Accounts.Find(id)), .. Accounts.FindLinked(id)];

    private static Account Require(Account? account) =>
        account ?? throw new RequestRefusedException(TavrinAPIResponseCode.AccountNotFound, "There is no such account");

    private MasterAccountMetadata ToMetadata(Account account)
    {
        var linkedAccounts = Accounts.FindLinked(account.Id).ConvertAll(other => Link(other.Id, other.Linked));
        return new MasterAccountMetadata
        {
            UserId = account.Id,
            DisplayName = account.DisplayName,
            CreationTimeStamp = account.Created,
            MarkedAsCheater = account.IsCheater,
            HasUsernamePasswordAuth = account.HasPassword,
            HasAccountLinks = account.Joined != null || linkedAccounts.Count > 0,
            IsAdmin = account.IsAdministrator,
            LinkedToAccounts = account.Joined is { } owner
                ? new Dictionary<string, AccountLinkMetadata> { [GameId] = Link(owner, account.Linked) }
                : new Dictionary<string, AccountLinkMetadata>(),
            LinkedFromAccounts = linkedAccounts.Count > 0
                ? new Dictionary<string, IReadOnlyList<AccountLinkMetadata>> { [GameId] = linkedAccounts }
                : new Dictionary<string, IReadOnlyList<AccountLinkMetadata>>(),
        };

        static AccountLinkMetadata Link(string id, long time) => new() { LinkedAccountId = id, LinkedAtTimestamp = time };
    }
}
