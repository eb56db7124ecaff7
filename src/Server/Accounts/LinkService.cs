namespace Harborside.Server;

/// <summary>Links accounts to each other, and signs devices in, with codes that players create on another device.</summary>
public sealed class LinkService(GameHost host) : IService
{
    // Wrong codes in 15 minutes: of one player, and of all devices without an account in one network.
    private const int MaxAttemptsPerPlayer = 10, MaxAttemptsPerNetwork = 100;

    // In AttemptsTable, the name of the caller's group follows this text.
    private const string AttemptsName = "link code";

    private readonly LinkCodesTable _linkCodes = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        Route.ForGame("auth/authenticateLinkCode", SignInWithCode) with { Limiter = AccountService.PasswordLimiter },
        Route.ForPlayer("users/getLinkCode", GetLinkCode),
        Route.ForPlayer("users/getLinkCodeMetaData", GetLinkCodeMetadata),
        Route.ForPlayer("users/linkAccount", Link),
    ];

    private AccountService AccountService => host.Get<AccountService>();

    /// <summary>Deletes the count of the codes that a player has tried, when the account is deleted.</summary>
    public void DeleteAttempts(string userId) => AccountService.Attempts.Delete($"{AttemptsName} {userId}");

    /// <summary>
    /// Signs in a device with a link code that the player has created on another one. The device gets a login of its own, so that the
    /// player needn't type a name and a password.
    /// </summary>
    private object SignInWithCode(Request request)
    {
        var (owner, code) = FindOwner(request, request.Caller.Groups, MaxAttemptsPerNetwork);
        var (login, (salt, hash)) = ($"{Guid.NewGuid():N}", Passwords.Hash(request.GetText("password")));
        return host.Database.Change(() =>
        {
            UseCode(owner, code);
            AccountService.Accounts.Join(AccountService.Accounts.Add(login, "", salt, hash, request.Now.ToUnixTimeSeconds()).Id, owner);
            AccountService.Accounts.SetUsed(login, request.Now);
            return AccountService.BeginSession(
                new UserAuthenticateUsernamePasswordResponse { Username = login }, AccountService.GetAccount(owner), request.Now);
        });
    }

    private object GetLinkCode(Request request)
    {
        // Signing a device in with the code reads the player's gifts while no other request can write, so there mustn't be thousands. Deleting them can take
        // seconds. It happens here, because others who sign in would wait for it there.
        host.Get<FriendService>().Gifts.DeleteExcess(request.UserId, request.UserId);
        return host.Database.Change(() =>
        {
            // A code for an account that was just linked to another one could link the two in a circle.
            AccountService.RefuseIfLinked(request.UserId);
            return new GetAccountLinkCodeResponse { LinkCode = _linkCodes.Create(request.UserId, request.Now) };
        });
    }

    private object GetLinkCodeMetadata(Request request)
    {
        var (owner, _) = FindOwner(request, [new Group(request.UserId)], MaxAttemptsPerPlayer);
        return new GetAccountLinkMetadataResponse
        {
            LinkCode = request.GetText("linkCode"),
            AccountLinkMetadata = new AccountLinkingMetadata
            {
                DisplayName = AccountService.GetAccount(owner).DisplayName,
                PlayerLevel = host.Get<SaveService>().GetLevel(owner),
            },
        };
    }

    private object Link(Request request)
    {
        var (owner, code) = FindOwner(request, [new Group(request.UserId)], MaxAttemptsPerPlayer);
        RefuseIfTooLarge(request, owner);
        host.Get<FriendService>().Gifts.DeleteExcess(request.UserId, owner);
        host.Get<VisitService>().DeleteVisits(request.UserId);
        return host.Database.Change(() => Link(request, owner, code));
    }

    private UserLinkAccountResponse Link(Request request, string owner, string code)
    {
        AccountService.RefuseIfLinked(request.UserId);
        if (AccountService.IsBeingDeleted(request.UserId) || AccountService.IsBeingDeleted(owner))
            throw new RequestRefusedException(TavrinAPIResponseCode.Unknown, "One of the accounts is being deleted");

        // The player may have got more friends meanwhile.
        RefuseIfTooLarge(request, owner);
        UseCode(owner, code);
        AccountService.Accounts.Join(request.UserId, owner);

        // The game asks the player which of the two towns to keep, but only on the computer that still has this one. The player may never use it again.
        host.Get<SaveService>().Saves.ArchiveNewest(request.UserId, request.Now);
        host.Get<AdministrationService>().CopyMarks(request.UserId, owner);

        // Other devices that are signed in to the linked account continue with its new one, and its link code becomes invalid.
        AccountService.Sessions.Move(request.UserId, owner);
        _linkCodes.Delete(request.UserId);
        var (token, ends) = AccountService.Sessions.Begin(owner, request.Now);
        return new UserLinkAccountResponse
        {
            SessionToken = token,
            SessionTokenExpirationTimeStamp = ends,
            MasterAccountData = AccountService.Describe(AccountService.GetAccount(owner)),
        };
    }

    /// <summary>
    /// Refuses to link accounts that have too much together. The database would refuse that too, but only after moving the gifts. Other requests
    /// can't write meanwhile, and players could repeat it without end.
    /// </summary>
    private void RefuseIfTooLarge(Request request, string owner)
    {
        if (!AccountService.Accounts.CanJoin(request.UserId, owner))
            throw new RequestRefusedException(TavrinAPIResponseCode.Unknown, "This account has too many linked ones");
        if (!host.Get<FriendService>().Friendships.CanJoin(request.UserId, owner))
            throw new RequestRefusedException(TavrinAPIResponseCode.Unknown, "The two accounts have too many friends");
        if (!host.Get<SaveService>().Saves.CanJoin(request.UserId, owner))
            throw new RequestRefusedException(TavrinAPIResponseCode.Unknown, "The archives of the two accounts are too large");
    }

    private (string Owner, string Code) FindOwner(Request request, IReadOnlyList<Group> groups, int maxAttempts)
    {
        // Not Unauthorized, after which the game would begin a new session.
        AccountService.Attempts.Count(AttemptsName, groups, maxAttempts, request.Now, TavrinAPIResponseCode.LinkingAccountInvalidAuthData);
        var code = request.GetText("linkCode").Trim().ToUpperInvariant();
        var owner = _linkCodes.FindUser(code, request.Now) ?? throw NoSuchCode();
        AccountService.Attempts.Subtract(AttemptsName, groups);
        return owner != request.UserId
            ? (owner, code)
            : throw new RequestRefusedException(TavrinAPIResponseCode.LinkingSameAccountBlocked, "This is the account's own code");
    }

    private void UseCode(string owner, string code)
    {
        if (!_linkCodes.TryUse(owner, code))
            throw NoSuchCode();
    }

    private static RequestRefusedException NoSuchCode() => new(TavrinAPIResponseCode.LinkCodeInvalidOrExpired, "There is no such code");
}
