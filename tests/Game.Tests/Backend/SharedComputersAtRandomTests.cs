using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Tests.Backend;

/// <summary>
/// Players do random things with a bad connection, until the game is killed: they share computers, play without an account, continue on another computer while
/// a game is left open, and link and delete accounts. At the end, all that they have played must be in their town or their archive. Run more sequences with
/// SEEDS=1-200 ./test -class "*AtRandomTests"
/// </summary>
public sealed class SharedComputersAtRandomTests : TownTests
{
    private const string Guest = "", MarksKey = "Marks";

    private static readonly string[] Names = ["Wilma", "Theo", "Ottilie"];

    private readonly HashSet<string> _registered = [];
    private readonly List<(string Player, string Mark)> _played = [];
    private readonly List<string> _log = [];
    private bool _isLinked;

    public static TheoryData<int> Seeds()
    {
        var range = (Environment.GetEnvironmentVariable("SEEDS") ?? "1-2").Split('-').Select(int.Parse).ToArray();
        return [.. Enumerable.Range(range[0], range[^1] - range[0] + 1)];
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Players_who_share_two_computers_lose_nothing(int seed) => Run(seed, Names, ["home", "school"]);

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Player_with_three_computers_loses_nothing(int seed) => Run(seed, ["Wilma"], ["home", "laptop", "school"]);

    private void Run(int seed, string[] names, string[] computers)
    {
        var random = new Random(seed);
        using var proxy = new LossyProxy(_players.Host.Address, seed);
        for (var session = 0; session < 12; session++)
        {
            var isOffline = _registered.Count > 0 && random.Next(4) == 0;
            (proxy.LostRequests, proxy.LostAnswers) = random.Next(2) == 0 ? (0.2 * random.NextDouble(), 0.3 * random.NextDouble()) : (0, 0);
            Start(computers[random.Next(computers.Length)], isOffline ? UnreachableServer : proxy.Address, random.Next(1, 900));
            Pass(random.Next(30));
            MaybeAnswer(random);
            var name = names[random.Next(names.Length)];
            if (!isOffline && Player != name && random.Next(4) > 0)
            {
                SignOutIfSignedIn();
                if (random.Next(4) == 0)
                    Play($"{session} signed out");
                if (!_registered.Contains(name))
                    (proxy.LostRequests, proxy.LostAnswers) = (0, 0);
                ChangeTo(name);
                Pass(random.Next(20));
                MaybeAnswer(random);
            }
            if (session > 4 && !_isLinked && !isOffline && _registered.IsSupersetOf(["Wilma", "Theo"]))
            {
                (proxy.LostRequests, proxy.LostAnswers) = (0, 0);
                LinkTheoToWilma(playsBefore: random.Next(2) == 0 ? $"{session} before linking" : null);
                Pass(random.Next(10));
                MaybeAnswer(random);
            }
            Play($"{session}");
            Pass(random.Next(10));
            if (names.Length == 1 && Owner == "Wilma" && Player == "Wilma" && !isOffline && random.Next(2) == 0)
            {
                _players.PlayElsewhere("Wilma", TimeSpan.FromMinutes(random.Next(1, 200)), elsewhere => Play($"{session} elsewhere", elsewhere));
                Pass(random.Next(15));
                MaybeAnswer(random);
                if (!Server.CloudStorage.IsPlayedElsewhere)
                    Play($"{session} after returning");
                Pass(random.Next(10));
            }
            if (Owner == "Ottilie" && Player == "Ottilie" && !isOffline && random.Next(4) == 0)
            {
                (proxy.LostRequests, proxy.LostAnswers) = (0, 0);
                DeleteAccountOfOttilie();
            }
            if (random.Next(3) == 0)
            {
                _log.Add("kill");
                _players.Kill();
            }
        }

        (proxy.LostRequests, proxy.LostAnswers) = (0, 0);
        var found = FindAll(computers, proxy.Address);
        var missing = _played.Where(entry => !found[entry.Player].Contains(entry.Mark)).ToList();
        Assert.True(missing.Count == 0, $"Lost: {string.Join("; ", missing)}\n{string.Join('\n', _log)}");
    }

    // The account that is signed in.
    private static string Player => Server.CachedMasterAccountUserData?.DisplayName ?? Guest;

    private static StorageDictionary Marks => Model.StorageController.GameRoot.GetStorageDict(MarksKey);

    // The player to whom the open town belongs. If the account was deleted on another computer, the town is found again by registering with the same name.
    private static string Owner => Model.StorageController.CloudStorageRoot.Get("Login", Guest);

    /// <summary>Signs in all players on all computers, and returns what each of them finds in the town and in the archive.</summary>
    private Dictionary<string, HashSet<string>> FindAll(string[] computers, string server)
    {
        // Wilma also looks for towns without an account if nobody else is left.
        List<string> names = [.. _registered.Union(_played.Select(entry => entry.Player)).Except([Guest]).Union(["Wilma"])];
        var found = names.Append(Guest).ToDictionary(name => name, _ => new HashSet<string>());

        // At the end, the players return to the first computer. Their answers on the others may have replaced what they had found there.
        foreach (var (computer, name) in computers.Append(computers[0]).SelectMany(computer => names.Select(name => (computer, name))))
        {
            Start(computer, server, minutes: 60);
            Pass(15);
            Answer(isFirst: true);
            SignOutIfSignedIn();
            found[Guest].UnionWith(FindTownsWithoutAccount());
            _log.Add($"nobody on {computer}: {string.Join(", ", found[Guest])}");
            ChangeTo(name);
            Pass(15);
            Answer(isFirst: true);
            Pass(15);
            found[name] = [.. Marks.InternalDictionary.Keys, .. ReadArchive().SelectMany(save => Read(save).GetStorageDict(MarksKey).InternalDictionary.Keys)];
            _log.Add($"{name} on {computer}: {string.Join(", ", found[name])}");
        }

        // What was played without an account may have been taken along by any player.
        found[Guest].UnionWith(found.Values.SelectMany(marks => marks).ToList());
        return found;
    }

    private HashSet<string> FindTownsWithoutAccount()
    {
        HashSet<string> found = [.. Marks.InternalDictionary.Keys];
        while (Server.CloudStorage.OtherGuestTown != null)
        {
            Server.CloudStorage.LeaveOpenTown();
            Pass(5);
            if (Marks.InternalDictionary.Keys.All(found.Contains))
                break;
            found.UnionWith(Marks.InternalDictionary.Keys);
        }
        return found;
    }

    private void Start(string computer, string server, int minutes)
    {
        _players.StartOn(computer, TimeSpan.FromMinutes(minutes), server);
        _log.Add($"start on {computer}{(server == UnreachableServer ? " offline" : "")} as '{Player}' in the town of '{Owner}'");
    }

    private void Play(string mark, MultiDevicePlayers? players = null)
    {
        Build(1, players);
        Marks.Set(mark, true);
        Model.StorageController.Save();
        _played.Add((Owner, mark));
        _log.Add($"play {mark} as '{Player}' in the town of '{Owner}', {Server.CloudStorage.LastResolutionResult}");
        (players ?? _players).PlayUntil(() => !Server.CloudStorage.IsPushing);
    }

    private void ChangeTo(string name)
    {
        SignOutIfSignedIn();
        var isNew = _registered.Add(name);
        bool? isSignedIn = null;
        for (var attempt = 0; attempt < 6 && isSignedIn != true; attempt++)
        {
            isSignedIn = null;
            var (controller, password) = (Server.AuthenticationController, TavrinUtils.ToHashedString("oatmeal"));
            if (isNew)
                controller.RegisterUsernamePassword(name, password, Allow, _ => isSignedIn = false);
            else
                controller.AuthenticateUserName(name, password, _ => Allow(), _ => isSignedIn = false);
            _players.PlayUntil(() => isSignedIn != null);

            void Allow() => controller.SetSocialAuthenticationAllowed(true, () => isSignedIn = true, () => isSignedIn = false);
        }
        Pass(2);
        _log.Add($"sign in {name}{(isNew ? " for the first time" : "")}: '{Player}'");
    }

    private void SignOutIfSignedIn()
    {
        if (Server.IsAuthenticated)
            SignOut();
    }

    private void LinkTheoToWilma(string? playsBefore)
    {
        ChangeTo("Wilma");
        var code = CreateLinkCode();
        ChangeTo("Theo");
        if (playsBefore != null)
            Play(playsBefore);
        Server.LinkAccount(code, () => _isLinked = true, error => Assert.Fail(error.ErrorMessage));
        _players.PlayUntil(() => _isLinked);
        _log.Add("link Theo to Wilma");
    }

    // The open town stays on this computer without an account. All others are deleted, too.
    private void DeleteAccountOfOttilie()
    {
        _played.RemoveAll(entry => entry.Player == "Ottilie");
        _played.AddRange(Marks.InternalDictionary.Keys.Select(mark => (Guest, mark)));
        Assert.True(DeleteAccount());
        _registered.Remove("Ottilie");
        _log.Add("delete the account of Ottilie");
    }

    private void MaybeAnswer(Random random)
    {
        if (random.Next(3) > 0)
            Answer(isFirst: random.Next(2) == 0);
    }

    // Answers a question about towns, if there is one, and returns to this computer after playing elsewhere.
    private void Answer(bool isFirst)
    {
        foreach (var request in Model.Game!.PopupManager.OpenedPopupRequests.ToList())
        {
            if (request is CloudStorageConflictPopupRequest conflict)
            {
                var hasEnded = false;
                (isFirst ? conflict.LocalAction : conflict.RemoteAction)(() => hasEnded = true, () => hasEnded = true);
                _players.PlayUntil(() => hasEnded);
            }
            else if (request is GenericPopupRequest notice && (SaveChoice.IsAboutOpenTown(notice) || notice.AnalyticsScreenName == "played_elsewhere"))
                (isFirst || notice.RightButton == null ? notice.LeftButton : notice.RightButton)!.Action!();
            else
                continue;
            _log.Add($"answer {isFirst} to {request.GetType().Name}");
            Model.Game?.PopupManager.ClosePopup(request);
            Pass(5);
            return;
        }
    }

    private void Pass(int seconds)
    {
        for (var second = 0; second < seconds; second++)
            _players.Pass(1);
        _players.PlayUntil(() => !Loader.IsLoading && Model.Game != null);
    }
}
