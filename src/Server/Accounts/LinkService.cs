namespace Harborside.Server;

/// <summary>Links accounts to each other, with codes that players create on another device.</summary>
public sealed class LinkService(GameHost host) : IService
{
    private readonly LinkCodesTable _linkCodes = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("users/getLinkCode", request => new GetAccountLinkCodeResponse { LinkCode = _linkCodes.Create(request.UserId, request.Now) }),
        Route.ForPlayer("users/getLinkCodeMetaData", GetLinkCodeMetadata) with { ChecksSecret = true },
        Route.ForPlayer("users/linkAccount", Link) with { ChecksSecret = true },
    ];

    private AccountService AccountService => host.Get<AccountService>();

    private object GetLinkCodeMetadata(Request request)
    {
        var owner = FindOwner(request);
        return new GetAccountLinkMetadataResponse
        {
            LinkCode = request.GetText("linkCode"),
            AccountLinkMetadata = new AccountLinkingMetadata
            {
                DisplayName = AccountService.GetDisplayName(owner),
                PlayerLevel = host.Get<SaveService>().GetLevel(owner),
            },
        };
    }

    private object Link(Request request)
    {
        var owner = FindOwner(request);
        AccountService.Accounts.Join(request.UserId, owner, request.Now);
        host.Get<AdministrationService>().CopyMarks(request.UserId, owner);

        // Other devices that are signed in to the linked account continue with its new one.
        AccountService.Sessions.Move(request.UserId, owner);
        _linkCodes.Delete(request.UserId);
        _linkCodes.Delete(owner);
        var (token, expires) = AccountService.Sessions.Begin(owner, request.Now);
        return new UserLinkAccountResponse
        {
            SessionToken = token,
            SessionTokenExpirationTimeStamp = expires,
            MasterAccountData = AccountService.Describe(AccountService.GetAccount(owner)),
        };
    }

    private static string GetCode(Request request) => request.GetText("linkCode").Trim().ToUpperInvariant();

    private string FindOwner(Request request)
    {
        var owner = _linkCodes.FindUser(GetCode(request), request.Now)
            ?? throw new RequestRefusedException(TavrinAPIResponseCode.LinkCodeInvalidOrExpired, "There is no such code");
        return owner != request.UserId
            ? owner
            : throw new RequestRefusedException(TavrinAPIResponseCode.LinkingSameAccountBlocked, "This is the account's own code");
    }
}
