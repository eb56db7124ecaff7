using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Harborside.Server;

/// <summary>Registers and deletes accounts, and signs players in and out.</summary>
public sealed class AccountService(GameHost host) : IService
{
    public IEnumerable<Route> Routes =>
    [
        Route.ForGame("auth/authenticateUsernamePassword", SignInWithPassword) with { ChecksSecret = true },
        Route.ForGame("auth/authenticateGooglePlay", SignInEmbeddedPlayer) with { ChecksSecret = true },
        Route.ForGame("auth/signOut", SignOut),
        Route.ForGame("users/createUserUsernamePassword", Register) with { ChecksSecret = true },
        Route.ForPlayer("users/getCurrentMasterUser", request =>
            new GetMasterUserAccountResponse { MasterAccountData = Describe(GetAccount(request.UserId)) }),
        Route.ForPlayer("users/deleteAccount", Delete),
    ];

    internal AccountsTable Accounts { get; } = new(host.Database);

    internal SessionsTable Sessions { get; } = new(host.Database);

    /// <summary>The account to which this one was linked, or this one if it wasn't linked. Null if the account doesn't exist.</summary>
    public string? FindPlayer(string accountId) => Accounts.Find(accountId) is { } account ? account.Joined ?? account.Id : null;

    /// <summary>The name that other players see.</summary>
    public string GetDisplayName(string userId) => GetAccount(userId).DisplayName;

    internal Account GetAccount(string userId) =>
        Accounts.Find(userId) ?? throw new RequestRefusedException(TavrinAPIResponseCode.AccountNotFound, "This account no longer exists");

    internal static MasterAccountUserData Describe(Account account) => new()
    {
        UserId = account.Id,
        DisplayName = account.DisplayName,
        CreationTimeStamp = account.Created,
        MarkedAsCheater = account.IsCheater,
    };

    /// <summary>Begins a session, and adds it and the player's account to the response.</summary>
    /// <param name="accountId">An account of the player. It may have been linked to another one.</param>
    internal UserAuthenticateResponse BeginSession(UserAuthenticateResponse response, string accountId, DateTimeOffset now) => host.Database.Change(() =>
    {
        host.Database.DeleteExpired(now);
        var account = GetAccount(FindPlayer(accountId) ?? accountId);
        var (token, expires) = Sessions.Begin(account.Id, now);
        return response with
        {
            ResponseMessage = "Signed in",
            MasterAccountUserId = account.Id,
            SessionToken = token,
            SessionTokenExpirationTimeStamp = expires,
            MasterAccountData = Describe(account),
        };
    });

    private object Register(Request request)
    {
        var (name, password) = (request.GetText("username").Trim(), request.GetText("password"));
        if (name.Length is < 3 or > 25 || password.Length < 5)
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "Name or password have a wrong length");
        if (name.Any(letter => char.GetUnicodeCategory(letter) is UnicodeCategory.Format))
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "The name contains invisible characters");
        var (salt, hash) = Passwords.Hash(password);
        host.Database.Change(() =>
        {
            if (Accounts.FindByLogin(name) != null)
                throw new RequestRefusedException(TavrinAPIResponseCode.AccountExists, "This name is taken");
            Accounts.Add(name, name, salt, hash, request.Now);
        });
        return new CreateAccountUsernamePasswordResponse();
    }

    private object SignInWithPassword(Request request)
    {
        var name = request.GetText("username").Trim();
        return Accounts.FindByLogin(name) is { } account && Accounts.HasPassword(account.Id, request.GetText("password"))
            ? BeginSession(new UserAuthenticateUsernamePasswordResponse { Username = name }, account.Id, request.Now)
            : throw new RequestRefusedException(TavrinAPIResponseCode.InvalidCredential, "Name or password are wrong");
    }

    /// <summary>Signs in the only player of an embedded server, with a secret that the game has stored on this computer.</summary>
    private object SignInEmbeddedPlayer(Request request)
    {
        if (!host.Options.IsEmbedded)
            throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "This server requires a name and a password");
        var secret = SHA256.HashData(Encoding.UTF8.GetBytes(request.GetText("serverAuthCode")));
        var id = Accounts.FindBySecret(secret)?.Id;
        if (id == null && request.GetText("registerIfNotExist") != "True")
            throw new RequestRefusedException(TavrinAPIResponseCode.AccountNotFound, "There is no account with this secret");
        id ??= Accounts.Add(null, "", null, secret, request.Now);
        return BeginSession(new UserAuthenticateGooglePlayResponse { GooglePlayUserId = id }, id, request.Now);
    }

    private object SignOut(Request request)
    {
        Sessions.End(request.GetText("sessionToken"));
        return new TavrinBaseAPIResponse();
    }

    private object Delete(Request request)
    {
        Accounts.Delete(request.UserId);
        return new TavrinBaseAPIResponse();
    }
}
