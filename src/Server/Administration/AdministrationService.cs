namespace Harborside.Server;

/// <summary>Lets administrators look accounts up, mark cheaters and name other administrators. The first one is named when the server starts.</summary>
public sealed class AdministrationService(GameHost host) : IService
{
    private const string Game = "harborside";

    private readonly AccountFlagsTable _members = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        For("setUserAdmin", request => Mark(request, (id, _) => _members.SetAdministrator(id, true))),
        For("revokeUserAdmin", request => Mark(request, Revoke)),
        For("markUserAsCheater", request => Mark(request, (id, _) => MarkCheater(id))),
        For("unmarkUserAsCheater", request => Mark(request, (id, _) => Forgive(id))),
        For("getUserMetadataById", request => Describe(_members.Find(request.GetText("userId")))),
        For("getUserMetadataByUsername", request => Describe(_members.FindByLogin(request.GetText("username")))),
        For("getUserMetadataByDisplayName", request => Describe(_members.FindByName(request.GetText("displayName")))),
        For("getAllMasterAccountMetadatasById", DescribeAll),
        For("getAllMasterAccountMetadatasByUsername", request => Describe(_members.FindByLogin(request.GetText("username")))),
        For("getAllMasterAccountMetadatasByDisplayName", request => Describe(_members.FindByName(request.GetText("displayName")))),
    ];

    public bool IsCheater(string userId) => _members.Find(userId)?.IsCheater == true;

    public bool IsAdministrator(string userId) => _members.Find(userId)?.IsAdministrator == true;

    /// <summary>Runs what gives a player his place in a ranking. Cheaters and those who were taken out have none.</summary>
    public void Rank(string userId, Action rank) => host.Database.Change(() =>
    {
        if (!IsUnranked(userId))
            rank();
    });

    /// <summary>Takes somebody out of all rankings, for good.</summary>
    public void Unrank(string userId) => host.Database.Change(() =>
    {
        _members.SetUnranked(userId, true);
        host.Get<LeaderboardService>().Forget(userId);
        host.Get<EventLeaderboardService>().Forget(userId);
    });

    /// <summary>Marks stay with whoever becomes a part of another account. Rights don't.</summary>
    public void HandOver(string userId, string otherId)
    {
        if (IsCheater(userId))
            MarkCheater(otherId);
        else if (IsUnranked(userId))
            Unrank(otherId);
    }

    /// <summary>Gives the name of the player who is an administrator now; null when nobody signs in as this one.</summary>
    public string? Appoint(string login)
    {
        if (_members.FindByLogin(login) is not { } account)
            return null;
        var player = _members.Find(account.Joined ?? account.Id)!;
        _members.SetAdministrator(player.Id, true);
        return player.Name;
    }

    /// <summary>The account that a request names. Its name is there to catch an id that was mistyped.</summary>
    public string GetNamedUser(Request request)
    {
        var account = Demand(_members.Find(request.GetText("userId")));
        return account.Name == request.GetText("displayName")
            ? account.Id
            : throw new RequestRefusedException(TavrinAPIResponseCode.AccountNotFound, "This account has another name");
    }

    private static Route For(string name, Func<Request, object> handle) => Route.ForAdministrator($"admin/users/{name}", handle);

    private object Mark(Request request, Action<string, Request> mark)
    {
        mark(GetNamedUser(request), request);
        return new TavrinBaseAPIResponse();
    }

    private bool IsUnranked(string userId) => _members.Find(userId)?.IsUnranked == true;

    private void MarkCheater(string id) => host.Database.Change(() =>
    {
        _members.SetCheater(id, true);
        Unrank(id);
    });

    private void Forgive(string id) => host.Database.Change(() =>
    {
        _members.SetCheater(id, false);
        _members.SetUnranked(id, false);
    });

    // So there is always one left.
    private void Revoke(string id, Request request)
    {
        if (id == request.UserId)
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "Nobody can revoke his own rights");
        _members.SetAdministrator(id, false);
    }

    private GetMasterAccountMetadataResponse Describe(AccountRecord? account) => new() { MasterAccountMetadata = ToMetadata(Demand(account)) };

    private object DescribeAll(Request request)
    {
        var account = Demand(_members.Find(request.GetText("userId")));
        return new GetMasterAccountsMetadataResponse
        {
            RequestedMasterAccountMetadata = ToMetadata(account),
            RelatedMasterAccounts = [.. _members.FindJoined(account.Joined ?? account.Id).Where(other => other.Id != account.Id).Select(ToMetadata)],
        };
    }

    private static AccountRecord Demand(AccountRecord? account) =>
        account ?? throw new RequestRefusedException(TavrinAPIResponseCode.AccountNotFound, "There is no such account");

    private MasterAccountMetadata ToMetadata(AccountRecord account)
    {
        var guests = _members.FindJoined(account.Id).Where(other => other.Id != account.Id)
            .Select(other => new AccountLinkMetadata { LinkedAccountId = other.Id }).ToList();
        return new MasterAccountMetadata
        {
            UserId = account.Id,
            DisplayName = account.Name,
            CreationTimeStamp = account.Created,
            MarkedAsCheater = account.IsCheater,
            HasUsernamePasswordAuth = account.HasPassword,
            HasAccountLinks = account.Joined != null || guests.Count > 0,
            IsAdmin = account.IsAdministrator,
            LinkedToAccounts = account.Joined is { } owner
                ? new Dictionary<string, AccountLinkMetadata> { [Game] = new() { LinkedAccountId = owner } }
                : new Dictionary<string, AccountLinkMetadata>(),
            LinkedFromAccounts = guests.Count > 0
                ? new Dictionary<string, IReadOnlyList<AccountLinkMetadata>> { [Game] = guests }
                : new Dictionary<string, IReadOnlyList<AccountLinkMetadata>>(),
        };
    }
}
