using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Harborside.Server;

/// <summary>Registers and deletes accounts, and signs players in and out.</summary>
public sealed class AccountService(GameHost host) : IService
{
    // Wrong passwords for one account that one network, or one computer on which its player has played, can try in 15 minutes.
    private const int MaxAttemptsPerAccount = 10;
    // Wrong passwords for all accounts together that one network can try in 15 minutes: enough for a school class that has forgotten its passwords.
    private const int MaxAttemptsPerNetwork = 300;
    // Wrong passwords for one account in 15 minutes, from all computers together on which its player has never played.
    // One household can use up 50 of them, with its IPv4 address and its IPv6 networks.
    private const int MaxAttemptsFromUnknownComputers = 100;

    // In 15 minutes: enough for school classes that begin together.
    private const int MaxNewAccountsPerNetwork = 100;

    // Counts towards the upload quota of the network that registers an account: what all tables may store for it, without saves.
    // The default quota allows about 500 new accounts a month.
    private const long BytesPerAccount = 1 << 20;

    // The accounts that are being deleted, in many small transactions. An account that was linked to one of them meanwhile would add all its data to the last
    // transaction, and other requests couldn't write for a second.
    private readonly ConcurrentDictionary<string, bool> _deletions = [];

    private readonly UploadQuotaTable _uploadQuota = new(host);

    public IEnumerable<Route> Routes =>
    [
        Route.ForGame("auth/authenticateUsernamePassword", SignInWithPassword) with { Limiter = PasswordLimiter, WorksOnFullDisk = true },
        Route.ForGame("auth/authenticateGooglePlay", SignInEmbeddedPlayer),
        Route.ForGame("auth/signOut", SignOut) with { WorksOnFullDisk = true },
        Route.ForGame("users/createUserUsernamePassword", Register) with { Limiter = PasswordLimiter },
        Route.ForPlayer("users/getCurrentMasterUser", GetCurrentUser),
        Route.ForPlayer("users/deleteAccount", Delete) with { WorksOnFullDisk = true },
    ];

    internal AccountsTable Accounts { get; } = new(host.Database);

    internal SessionsTable Sessions { get; } = new(host.Database);

    internal AttemptsTable Attempts { get; } = new(host.Database);

    internal PasswordCheckLimiter PasswordLimiter { get; } = new();

    /// <summary>The player who is signed in with this session token; null if it is unknown or has expired.</summary>
    public string? FindUser(string token, DateTimeOffset now) => Sessions.FindUser(token, now);

    /// <summary>Remembers that the player plays the town with this session, so that it isn't deleted when many others begin.</summary>
    public void ProtectSession(Request request) => Sessions.Protect(request.UserId, request.Session);

    public bool Exists(string userId) => Accounts.Find(userId) != null;

    /// <summary>The account to which this one was linked, or this one if it wasn't linked. Null if the account doesn't exist.</summary>
    public string? FindPlayer(string accountId) => Accounts.FindPlayer(accountId);

    /// <summary>The accounts that were linked to this one.</summary>
    public List<string> FindLinked(string accountId) => Accounts.FindLinked(accountId);

    /// <summary>Refuses the request if its account was linked to another one, or deleted, since the request began.</summary>
    public void RefuseIfLinked(string userId)
    {
        if (Accounts.FindPlayer(userId) != userId)
            throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "This session has ended");
    }

    /// <summary>Whether the account is being deleted. It can't be linked to others then.</summary>
    public bool IsBeingDeleted(string userId) => _deletions.ContainsKey(userId);

    /// <summary>The name that other players see.</summary>
    public string GetDisplayName(string userId) => GetAccount(userId).DisplayName;

    private object Register(Request request)
    {
        var (name, password) = (request.GetText("username").Trim(), request.GetText("password"));
        if (name.Length is < 3 or > 25 || password.Length < 5)
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "Name or password have a wrong length");
        if (!AccountName.IsReadable(name))
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "The name has no visible character or changes the writing direction");
        return (!Accounts.TryFindPassword(name, out _, out _, out _) && TryAdd(request, name, password)) || IsRepeated(request, name, password)
            ? new CreateAccountUsernamePasswordResponse()
            : throw new RequestRefusedException(TavrinAPIResponseCode.AccountExists, "This name is taken");
    }

    /// <summary>Adds an account. Returns false if another player has just registered with this name.</summary>
    private bool TryAdd(Request request, string name, string password)
    {
        Attempts.Count("register", request.Caller.Groups, MaxNewAccountsPerNetwork, request.Now);
        var (salt, hash) = Passwords.Hash(password);
        return host.Database.Change(() =>
        {
            if (Accounts.TryFindPassword(name, out _, out _, out _))
                return false;
            _uploadQuota.Add(request.Caller, BytesPerAccount, request.Now, "accounts ");
            var account = Accounts.Add(name, name, salt, hash, request.Now.ToUnixTimeSeconds());
            if (request.GetOptionalText("deviceId") is not "" and var device)
                host.Get<SaveService>().Devices.SetState(account.Id, device, state: "", hasNews: false);
            return true;
        });
    }

    /// <summary>
    /// Whether a player registers again with the same name and password, because the response got lost. On another device, or once the town is played, it
    /// can be somebody else who has chosen the same, such as a pupil whose school uses one password: the town must not become theirs. After many other
    /// passwords, the name only counts as taken. They don't count as attempts to sign in: otherwise a school class that tries names could lock out their
    /// owners and itself.
    /// </summary>
    private bool IsRepeated(Request request, string name, string password)
    {
        Attempts.Count("taken names", request.Caller.Groups, MaxAttemptsPerNetwork, request.Now, TavrinAPIResponseCode.AccountExists);
        Attempts.Count($"taken name {AccountName.GetKey(name)}", MaxAttemptsPerAccount, request.Now, TavrinAPIResponseCode.AccountExists);
        return Accounts.TryFindPassword(name, out var id, out var salt, out var hash)
            && !host.Get<SaveService>().Devices.IsInUse(id, request.GetOptionalText("deviceId"))
            && Passwords.IsRight(password, salt, hash);
    }

    private object SignInWithPassword(Request request)
    {
        var (name, password) = (request.GetText("username").Trim(), request.GetText("password"));
        Accounts.TryFindPassword(name, out var id, out var salt, out var hash);
        var isKnownComputer = id != null && host.Get<SaveService>().Devices.Contains(id, request.GetOptionalText("deviceId"));
        var attempts = host.Database.Change(() => CountAttempt(request, AccountName.GetKey(name), isKnownComputer));
        if (id == null)
            Passwords.PretendToCheck(password);
        if (id == null || !Passwords.IsRight(password, salt, hash))
        {
            PasswordLimiter.CountWrongPassword(request.Caller);
            throw new RequestRefusedException(TavrinAPIResponseCode.InvalidCredential, "Name or password are wrong");
        }
        return host.Database.Change(() =>
        {
            attempts.ForEach(Attempts.Delete);

            // Other players may share this limit, so their wrong attempts still count.
            if (!isKnownComputer)
                Attempts.Subtract("sign in", request.Caller.Groups);

            // The account may have been linked to another one, or deleted, while the password was checked.
            var account = GetAccount(Accounts.FindPlayer(id) ?? id);
            Accounts.SetUsed(name, request.Now);
            return BeginSession(new UserAuthenticateUsernamePasswordResponse { Username = name }, account, request.Now);
        });
    }

    /// <summary>
    /// Counts an attempt to sign in before the password is checked, and refuses it if there were too many. Computers on which the player has registered or
    /// played have a count of their own, so that nobody else can lock the player out there by guessing passwords.
    /// </summary>
    /// <returns>The names of the counts to delete if the password is right.</returns>
    private List<string> CountAttempt(Request request, string name, bool isKnownComputer)
    {
        // Names of players contain no small letters here. So whatever name somebody chooses, it can't be taken for the name of another count.
        var (caller, all) = (request.Caller, $"sign in as {name}");
        if (isKnownComputer)
        {
            var own = $"{all} on {request.GetText("deviceId")}";
            Attempts.Count(own, MaxAttemptsPerAccount, request.Now);
            return [own];
        }
        Attempts.Count("sign in", caller.Groups, MaxAttemptsPerNetwork, request.Now);

        // A customer can have many IPv6 networks. Without a limit on all of them, one customer could use up the attempts of all unknown computers.
        var (customer, networks) = ($"{all} at", (List<Group>)[new(caller.Network), .. caller.Groups.Skip(1)]);
        Attempts.Count(customer, networks, MaxAttemptsPerAccount, request.Now);
        Attempts.Count(all, MaxAttemptsFromUnknownComputers, request.Now);
        return [all, .. networks.Select(network => $"{customer} {network.Name}")];
    }

    /// <summary>Signs in the only player of an embedded server, with a secret that the game has stored on this computer.</summary>
    private object SignInEmbeddedPlayer(Request request)
    {
        if (!host.Options.IsEmbedded || !request.Caller.IsLocal)
            throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "This server requires a name and a password");
        var secret = SHA256.HashData(Encoding.UTF8.GetBytes(request.GetText("serverAuthCode")));
        var account = Accounts.FindBySecret(secret);
        if (account == null && request.GetText("registerIfNotExist") != "True")
            throw new RequestRefusedException(TavrinAPIResponseCode.AccountNotFound, "There is no account with this secret");
        account ??= Accounts.Add(null, "", null, secret, request.Now.ToUnixTimeSeconds());
        return BeginSession(new UserAuthenticateGooglePlayResponse { GooglePlayUserId = account.Id }, account, request.Now);
    }

    /// <summary>Begins a session, and adds it and the account to the response.</summary>
    internal UserAuthenticateResponse BeginSession(UserAuthenticateResponse response, Account account, DateTimeOffset now)
    {
        var (token, ends) = Sessions.Begin(account.Id, now);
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
        Sessions.End(request.GetText("sessionToken"));
        return new TavrinBaseAPIResponse();
    }

    private object GetCurrentUser(Request request) =>
        new GetMasterUserAccountResponse { MasterAccountData = Describe(GetAccount(request.UserId)) };

    private object Delete(Request request)
    {
        // If the response about a link got lost, the player doesn't know that this session now belongs to the other account.
        if (request.GetOptionalText("masterAccountUserId") is { Length: > 0 } userId && userId != request.UserId)
            throw new RequestRefusedException(TavrinAPIResponseCode.Unknown, "This session belongs to another account");
        _deletions.TryAdd(request.UserId, true);
        try
        {
            // Otherwise the account to which this one was just linked would keep its friends and archive.
            // The transaction begins when the last link has ended, and later ones are refused.
            host.Database.Change(() => RefuseIfLinked(request.UserId));
            host.Get<SaveService>().DeleteSaves(request.UserId);
            host.Get<FriendService>().Gifts.DeleteAll(request.UserId);
            host.Get<VisitService>().DeleteVisits(request.UserId);
            Accounts.Delete(request.UserId);
        }
        finally
        {
            _deletions.TryRemove(request.UserId, out _);
        }
        host.Get<LinkService>().DeleteAttempts(request.UserId);
        host.Maintenance.TruncateLog();
        return new TavrinBaseAPIResponse();
    }

    internal MasterAccountUserData Describe(Account account) => new()
    {
        UserId = account.Id,
        DisplayName = account.DisplayName,
        CreationTimeStamp = account.Created,
        MarkedAsCheater = host.Get<AdministrationService>().IsCheater(account.Id),
    };

    internal Account GetAccount(string userId) =>
        Accounts.Find(userId) ?? throw new RequestRefusedException(TavrinAPIResponseCode.AccountNotFound, "This account no longer exists");
}
