using System.Security.Cryptography;
using System.Text;

namespace Harborside.Server;

/// <summary>Registers players, signs them in, and joins their devices.</summary>
public sealed class AccountService(GameHost host) : IService
{
    private const int MaxAttemptsPerAccount = 10;
    private const int MaxAttemptsPerNetwork = 100;
    private const int MaxAttemptsOfStrangers = 50;

    // In 15 minutes: enough for school classes that begin together.
    private const int MaxNewAccountsPerNetwork = 100;

    // What may collect in all tables, besides towns: so a household has some hundred new ones in a month.
    private const long RoomOfAccount = 1 << 20;

    // How the attempts to use a code are counted: this, and who tries.
    private const string LinkCodeAttempt = "link code";

    private readonly AccountsTable _accounts = new(host.Database);
    private readonly SessionsTable _sessions = new(host.Database);
    private readonly LinkCodesTable _linkCodes = new(host.Database);
    private readonly AttemptsTable _attempts = new(host.Database);
    private readonly RegionsTable _regions = new(host.Database);
    private readonly UploadQuotaTable _growth = new(host);

    private readonly PasswordCheckLimiter _passwords = new();

    public IEnumerable<Route> Routes =>
    [
        Route.ForGame("auth/authenticateUsernamePassword", SignInWithPassword) with { Limiter = _passwords, WorksOnFullDisk = true },
        Route.ForGame("auth/authenticateGooglePlay", SignInOwnPlayer),
        Route.ForGame("auth/authenticateLinkCode", SignInWithCode) with { Limiter = _passwords },
        Route.ForGame("auth/signOut", SignOut) with { WorksOnFullDisk = true },
        Route.ForGame("users/createUserUsernamePassword", Register) with { Limiter = _passwords },
        Route.ForPlayer("users/getCurrentMasterUser", GetCurrentUser),
        Route.ForPlayer("users/deleteAccount", Delete) with { WorksOnFullDisk = true },
        Route.ForPlayer("users/getLinkCode", GetLinkCode),
        Route.ForPlayer("users/getLinkCodeMetaData", GetLinkCodeMetadata),
        Route.ForPlayer("users/linkAccount", Link),
    ];

    /// <summary>Whose session this is; null when it is nobody's.</summary>
    public string? FindUser(string token, DateTimeOffset now) => _sessions.FindUser(token, now);

    /// <summary>The player is at work on his town with this session.</summary>
    public void Keep(Request request) => _sessions.Keep(request.UserId, request.Session);

    public bool Exists(string userId) => _accounts.Find(userId) != null;

    /// <summary>Who plays as this account, which may have joined another one; null when nobody does.</summary>
    public string? FindPlayer(string accountId) => _accounts.FindPlayer(accountId);

    /// <summary>Refuses an account that has joined another one, or was deleted, since the request began.</summary>
    public void RefuseJoined(string userId)
    {
        if (_accounts.FindPlayer(userId) != userId)
            throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "This session has ended");
    }

    /// <summary>The name that others see.</summary>
    public string GetDisplayName(string userId) => GetAccount(userId).DisplayName;

    private object Register(Request request)
    {
        var (name, password) = (request.GetText("username").Trim(), request.GetText("password"));
        if (name.Length is < 3 or > 25 || password.Length < 5)
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "Name or password have a wrong length");
        if (!AccountName.IsReadable(name))
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "The name has no visible character or changes the writing direction");
        _attempts.Count("register", request.Caller.Groups, MaxNewAccountsPerNetwork, request.Now);
        var (salt, hash) = Passwords.Hash(password);
        var isNew = host.Database.Change(() =>
        {
            if (_accounts.TryFindPassword(name, out _, out _, out _))
                return false;
            _growth.Add(request.Caller, RoomOfAccount, request.Now, "accounts ");
            _accounts.Add(name, name, salt, hash, request.Now.ToUnixTimeSeconds());
            return true;
        });

        // An answer that got lost on the way makes a player register once more.
        return isNew || TryPassword(request, name, password) != null
            ? new CreateAccountUsernamePasswordResponse()
            : throw new RequestRefusedException(TavrinAPIResponseCode.AccountExists, "This name is taken");
    }

    private object SignInWithPassword(Request request)
    {
        var (name, password) = (request.GetText("username").Trim(), request.GetText("password"));
        var id = TryPassword(request, name, password)
            ?? throw new RequestRefusedException(TavrinAPIResponseCode.InvalidCredential, "Name or password are wrong");
        return host.Database.Change(() =>
        {
            // The account may have joined another one, or been deleted, while the password was checked.
            var account = GetAccount(_accounts.FindPlayer(id) ?? id);
            _regions.Add(account.Id, request.Caller.Region, request.Now);
            _regions.Add(account.Id, request.Caller.AddressHash, request.Now);
            return Begin(new UserAuthenticateUsernamePasswordResponse { Username = name }, account, request.Now);
        });
    }

    /// <summary>Gives the player whose name and password these are; null when they are wrong.</summary>
    private string? TryPassword(Request request, string name, string password)
    {
        var isKnown = _accounts.TryFindPassword(name, out var id, out var salt, out var hash);
        var attempts = host.Database.Change(() => CountAttempt(request, AccountName.GetKey(name), id));
        if (!isKnown)
            Passwords.PretendToCheck(password);
        if (!isKnown || !Passwords.IsRight(password, salt, hash))
        {
            _passwords.Remember(request.Caller);
            return null;
        }
        host.Database.Change(() =>
        {
            attempts.ForEach(_attempts.Forget);

            // Other players may share this limit, so their wrong attempts still count.
            _attempts.TakeBack("sign in", request.Caller.Groups);
        });
        return id;
    }

    /// <summary>
    /// Many guesses of one are refused, and many of all strangers together. Whoever calls from where the player has signed in before is none
    /// of them, so that nobody can lock him out; nor can a customer of the same provider, as long as the player's address stays.
    /// </summary>
    /// <returns>What the right password makes good.</returns>
    private List<string> CountAttempt(Request request, string name, string? id)
    {
        var caller = request.Caller;
        _attempts.Count("sign in", caller.Groups, MaxAttemptsPerNetwork, request.Now);
        var own = $"sign in {name} {caller.Network}";
        _attempts.Count(own, MaxAttemptsPerAccount, request.Now);
        if (IsKnown(caller.AddressHash))
            return [own];
        var all = $"sign in {name} from {(IsKnown(caller.Region) ? caller.Region : "strangers")}";
        _attempts.Count(all, MaxAttemptsOfStrangers, request.Now);
        return [own, all];

        bool IsKnown(string place) => id != null && _regions.Knows(id, place, request.Now);
    }

    /// <summary>Inside a game there is one player, and a secret that lies beside his town proves who he is.</summary>
    private object SignInOwnPlayer(Request request)
    {
        if (!host.Options.IsEmbedded || !request.Caller.IsLocal)
            throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "This server knows its players by name and password");
        var secret = SHA256.HashData(Encoding.UTF8.GetBytes(request.GetText("serverAuthCode")));
        var account = _accounts.FindBySecret(secret);
        if (account == null && request.GetText("registerIfNotExist") != "True")
            throw new RequestRefusedException(TavrinAPIResponseCode.AccountNotFound, "This player is new");
        account ??= _accounts.Add(null, "", null, secret, request.Now.ToUnixTimeSeconds());
        return Begin(new UserAuthenticateGooglePlayResponse { GooglePlayUserId = account.Id }, account, request.Now);
    }

    /// <summary>Another computer of a player, on which nobody is signed in. It gets a login of its own, so that he needn't type one there.</summary>
    private object SignInWithCode(Request request)
    {
        var (owner, code) = FindOwner(request, request.Caller.Groups);
        var (login, (salt, hash)) = ($"{Guid.NewGuid():N}", Passwords.Hash(request.GetText("password")));
        return host.Database.Change(() =>
        {
            UseCode(owner, code);
            _accounts.Join(_accounts.Add(login, "", salt, hash, request.Now.ToUnixTimeSeconds()).Id, owner);
            return Begin(new UserAuthenticateUsernamePasswordResponse { Username = login }, GetAccount(owner), request.Now);
        });
    }

    private UserAuthenticateResponse Begin(UserAuthenticateResponse response, Account account, DateTimeOffset now)
    {
        var (token, ends) = _sessions.Begin(account.Id, now);
        return response with
        {
            MasterAccountUserId = account.Id,
            SessionToken = token,
            SessionTokenExpirationTimeStamp = ends,
            MasterAccountData = Describe(account),
        };
    }

    private object SignOut(Request request)
    {
        _sessions.End(request.GetText("sessionToken"));
        return new TavrinBaseAPIResponse();
    }

    private object GetCurrentUser(Request request) =>
        new GetMasterUserAccountResponse { MasterAccountData = Describe(GetAccount(request.UserId)) };

    private object Delete(Request request)
    {
        host.Get<SaveService>().DeleteSaves(request.UserId);
        _accounts.Delete(request.UserId);
        _attempts.Forget($"{LinkCodeAttempt} {request.UserId}");
        host.Maintenance.TruncateLog();
        return new TavrinBaseAPIResponse();
    }

    private object GetLinkCode(Request request) =>
        new GetAccountLinkCodeResponse { LinkCode = _linkCodes.Create(request.UserId, request.Now) };

    private object GetLinkCodeMetadata(Request request)
    {
        var (owner, _) = FindOwner(request, [new Group(request.UserId)]);
        return new GetAccountLinkMetadataResponse
        {
            LinkCode = request.GetText("linkCode"),
            AccountLinkMetadata = new AccountLinkingMetadata
            {
                DisplayName = GetAccount(owner).DisplayName,
                PlayerLevel = host.Get<SaveService>().GetLevel(owner),
            },
        };
    }

    private object Link(Request request)
    {
        var (owner, code) = FindOwner(request, [new Group(request.UserId)]);
        return host.Database.Change(() =>
        {
            RefuseJoined(request.UserId);
            UseCode(owner, code);
            _accounts.Join(request.UserId, owner);
            host.Get<AdministrationService>().HandOver(request.UserId, owner);

            // Nobody may go on as the player that is gone, nor join him.
            _sessions.Move(request.UserId, owner);
            _linkCodes.Delete(request.UserId);
            var (token, ends) = _sessions.Begin(owner, request.Now);
            return new UserLinkAccountResponse
            {
                SessionToken = token,
                SessionTokenExpirationTimeStamp = ends,
                MasterAccountData = Describe(GetAccount(owner)),
            };
        });
    }

    private (string Owner, string Code) FindOwner(Request request, IReadOnlyList<Group> whoAsks)
    {
        _attempts.Count(LinkCodeAttempt, whoAsks, MaxAttemptsPerAccount, request.Now);
        var code = request.GetText("linkCode").Trim().ToUpperInvariant();
        var owner = _linkCodes.FindUser(code, request.Now) ?? throw NoSuchCode();
        _attempts.TakeBack(LinkCodeAttempt, whoAsks);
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

    private MasterAccountUserData Describe(Account account) => new()
    {
        UserId = account.Id,
        DisplayName = account.DisplayName,
        CreationTimeStamp = account.Created,
        MarkedAsCheater = host.Get<AdministrationService>().IsCheater(account.Id),
    };

    private Account GetAccount(string userId) =>
        _accounts.Find(userId) ?? throw new RequestRefusedException(TavrinAPIResponseCode.AccountNotFound, "This account is gone");
}
