namespace Harborside.Server;

/// <summary>Lets administrators look accounts up, mark cheaters and name other administrators. The first one is named when the server starts.</summary>
public sealed class AdministrationService(GameHost host) : IService
{
    private const string Game = "harborside";

    private readonly MembersTable _members = new(host.Database);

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
        host.Get<RankingService>().Forget(userId);
        host.Get<EventRankingService>().Forget(userId);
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
        if (_members.FindByLogin(login) is not { } member)
            return null;
        var player = _members.Find(member.Joined ?? member.Id)!;
        _members.SetAdministrator(player.Id, true);
        return player.Name;
    }

    /// <summary>The account that a request names. Its name is there to catch an id that was mistyped.</summary>
    public string GetNamedUser(Request request)
    {
        var member = Demand(_members.Find(request.GetText("userId")));
        return member.Name == request.GetText("displayName")
            ? member.Id
            : throw new Refusal(TavrinAPIResponseCode.AccountNotFound, "This account has another name");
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
            throw new Refusal(TavrinAPIResponseCode.BadRequest, "Nobody can revoke his own rights");
        _members.SetAdministrator(id, false);
    }

    private GetMasterAccountMetadataResponse Describe(Member? member) => new() { MasterAccountMetadata = ToMetadata(Demand(member)) };

    private object DescribeAll(Request request)
    {
        var member = Demand(_members.Find(request.GetText("userId")));
        return new GetMasterAccountsMetadataResponse
        {
            RequestedMasterAccountMetadata = ToMetadata(member),
            RelatedMasterAccounts = [.. _members.FindJoined(member.Joined ?? member.Id).Where(other => other.Id != member.Id).Select(ToMetadata)],
        };
    }

    private static Member Demand(Member? member) => member ?? throw new Refusal(TavrinAPIResponseCode.AccountNotFound, "There is no such account");

    private MasterAccountMetadata ToMetadata(Member member)
    {
        var guests = _members.FindJoined(member.Id).Where(other => other.Id != member.Id).Select(other => new AccountLinkMetadata { LinkedAccountId = other.Id }).ToList();
        return new MasterAccountMetadata
        {
            UserId = member.Id,
            DisplayName = member.Name,
            CreationTimeStamp = member.Created,
            MarkedAsCheater = member.IsCheater,
            HasUsernamePasswordAuth = member.HasPassword,
            HasAccountLinks = member.Joined != null || guests.Count > 0,
            IsAdmin = member.IsAdministrator,
            LinkedToAccounts = member.Joined is { } owner
                ? new Dictionary<string, AccountLinkMetadata> { [Game] = new() { LinkedAccountId = owner } }
                : new Dictionary<string, AccountLinkMetadata>(),
            LinkedFromAccounts = guests.Count > 0
                ? new Dictionary<string, IReadOnlyList<AccountLinkMetadata>> { [Game] = guests }
                : new Dictionary<string, IReadOnlyList<AccountLinkMetadata>>(),
        };
    }
}
