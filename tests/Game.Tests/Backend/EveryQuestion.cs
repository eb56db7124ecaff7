using System.Net;
using System.Reflection;
using Harborside.Protocol;
using Harborside.Server;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Harborside.Game.Tests.Backend;

/// <param name="Text">What came back when it was no success.</param>
/// <param name="Steps">What SQLite did for it, in steps of its machine.</param>
internal sealed record Reply(Route Route, HttpStatusCode Status, string Text, long Bytes, long Steps);

/// <summary>
/// A player who asks a server all that can be asked, also what was added yesterday. A route that needs something new fails here until the usual form
/// has it.
/// </summary>
internal sealed class EveryQuestion : IDisposable
{
    private const string Home = "10.0.0.1";

    // They end what the others need.
    private static readonly string[] Last = ["users/linkAccount", "users/deleteAccount"];

    private static readonly string Town = Uri.EscapeDataString(TavrinStringCompression.Pack("a town"));

    private static readonly string Usual = string.Join(
        '&',
        "username=Wilma&password=oatmeal&linkCode=ABCDEFGH&sessionToken=x&userId=friend&displayName=friend&email=a@example.org&deviceId=desktop",
        "amount=20&eventId=1&totalScore=0&score=1&primaryScore=1&secondaryScore=1&tertiaryScore=1&xpLevel=1&playerLevel=1&minLevel=0&maxLevel=1000",
        "gameVersion=1.1.1&dataVersion=1&saveGuid=town&saveStateGuid=new&lastSeenSaveStateGuid=old&pushedMillis=1&giftType=cake&giftId=gift",
        $"saveGameBlob={Town}&visitingDataBlob={Town}&expireDurationSeconds=1&toUserId=friend&targetUserId=asking&inviteCode=STRANGER",
        "customDataKeysJSON=[\"x\"]&optionalProfileKeysJson=[\"x\"]&optionalCustomProfileKeysJson=[\"x\"]&log=x&game_version=1&stacktrace=x&command=report&data={\"InstallId\":\"x\",\"ConsentGiven\":true,\"TimeAnswered\":1}&userKey=x&action=account_delete");

    // What some are asked in another way.
    private static readonly Dictionary<string, string> Special = new()
    {
        ["userprops.php"] = "userId=-1",
        ["api.php"] = "userId=-1",
        ["sendFriendRequestToUserId"] = "toUserId=stranger",
        ["declineFriendRequest"] = "friendUserId=asking",
        ["cancelFriendRequest"] = "friendUserId=asked",
        ["deleteFriend"] = "friendUserId=friend",
        ["archiveKeptCloudSave"] = "saveStateGuid=old",
    };

    // Whom she knows, and what lies there, before each question.
    private const string World =
        """
        INSERT OR IGNORE INTO accounts (id, name, created, secret) VALUES ('friend', 'friend', 1, 'f'), ('asking', 'a', 1, 'a'), ('asked', 'b', 1, 'b'), ('stranger', 'c', 1, 'c');
        INSERT OR REPLACE INTO friendships VALUES ($1, 'friend', 3, 1), ('friend', $1, 3, 1), ($1, 'asking', 2, 1), ('asking', $1, 1, 1), ($1, 'asked', 1, 1), ('asked', $1, 2, 1), ($1, 'neighbour-wilma', 3, 1);
        DELETE FROM friendships WHERE 'stranger' IN (user, other);
        INSERT OR REPLACE INTO friend_codes VALUES ('stranger', 'STRANGER');
        INSERT OR REPLACE INTO link_codes VALUES ('stranger', 'ABCDEFGH', $2);
        INSERT OR REPLACE INTO gifts VALUES ('gift', 'friend', $1, 'cake', 1, $2, 0);
        INSERT INTO scores VALUES ('friend', 1, 1, 1, 1, 1) ON CONFLICT DO NOTHING;
        INSERT OR REPLACE INTO visits VALUES ('friend', '', 1, '', '');
        DELETE FROM saves WHERE user = $1 AND state IN ('old', 'new');
        INSERT INTO saves (user, game_version, level, town, state, device, pushed, payload) VALUES ($1, '', 1, '', 'old', 'desktop', 1, '');
        """;

    private readonly TestServer _server;
    private readonly Strangers _strangers;
    private readonly string _session, _player;
    private long _steps;

    public EveryQuestion()
    {
        _server = new TestServer();
        _strangers = new Strangers(_server);
        _session = _strangers.SignUpAsync("Wilma", Home).Result;
        _player = Database.Read("SELECT id FROM accounts", row => row.GetString(0)).Single();
        _server.Host.Get<AdministrationService>().Appoint("Wilma");
    }

    public Database Database => _server.Database;

    public void Dispose()
    {
        _strangers.Dispose();
        _server.Dispose();
    }

    /// <summary>Others who have done all that can be done here, also with one whom she knows. What the tables are for doesn't matter.</summary>
    public void AddPlayers(int count)
    {
        MeetOthers();
        Database.Write($"{Count(count)} INSERT INTO accounts (id, name, created, login, salt, secret) SELECT 'player ' || n, 'player ' || n, 1, n, n, n FROM numbers");
        foreach (var limit in Database.Limits.Where(limit => limit.Table != "accounts" && !limit.Table.EndsWith("_ladder")))
            Fill(limit, count, "'player ' || n", _ => "'friend'", "'x' || n");

        // Every player has left something for the neighbour who is everybody's friend.
        Database.Write(
            $"""
            {Count(count)} INSERT INTO gifts (id, sender, receiver, type, created, expires)
            SELECT 'for neighbour ' || n, 'player ' || n, $1, 'cake', 1, $2 FROM numbers
            """,
            Neighbour.Wilma.Id, DateTimeOffset.UtcNow.AddDays(20).ToUnixTimeSeconds());
    }

    /// <summary>She gets all that one player may have, with the longest texts.</summary>
    public void FillUp()
    {
        foreach (var limit in Database.Limits.Where(limit => limit.Player != null))
        {
            var rows = Database.Read($"SELECT count(*) FROM {limit.Table} WHERE {limit.Player} = $1", row => row.GetInt32(0), _player).Single();
            Fill(limit, limit.Rows - rows, "$1", isKey => isKey ? "'player ' || n" : "'player ' || (1 + n % 100)", $"printf('%-{limit.LongestText - 10}s', n)");
        }
    }

    /// <summary>Adds rows to a table, whatever it is for.</summary>
    /// <param name="owner">Who causes them, in SQL.</param>
    /// <param name="other">Whom else they name, as a part of the key or not.</param>
    private void Fill(Limit limit, int rows, string owner, Func<bool, string> other, string text)
    {
        string[] people = [.. Database.Read("SELECT \"from\" FROM pragma_foreign_key_list($1) WHERE \"table\" = 'accounts'", row => row.GetString(0), limit.Table), "other", "sender", "receiver"];
        var columns = Database.Read(
            "SELECT name, type, pk FROM pragma_table_info($1)",
            column => (column.GetString(0), column.GetString(1), column.GetBoolean(2)) switch
            {
                var (name, _, _) when name == (limit.Player is "owner" ? "receiver" : limit.Player) && people.Contains(name) => owner,
                var (name, _, isKey) when people.Contains(name) => other(isKey),
                ("data", _, _) => $$"""'{"x":"' || {{text}} || '"}'""",
                ("status", _, _) => $"{(int)EGameFriendStatus.Friends}",
                ("since" or "created" or "seen" or "played" or "pushed" or "received", _, _) => "$2 - n % 60",
                ("ends" or "expires" or "forgotten" or "archived_until", _, _) => "$2 + 86400 + n",
                (_, "INTEGER", var isKey) => isKey ? "n" : "n % 60",
                (_, "BLOB", _) => "'x' || n",
                _ => text,
            },
            limit.Table);
        Database.Write($"{Count(rows)} INSERT OR IGNORE INTO {limit.Table} SELECT {string.Join(", ", columns)} FROM numbers", _player, DateTimeOffset.UtcNow.ToUnixTimeSeconds());
    }

    private static string Count(int to) => $"WITH RECURSIVE numbers (n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM numbers WHERE n < {to})";

    private void MeetOthers() => Database.Write(World, _player, DateTimeOffset.UtcNow.AddDays(20).ToUnixTimeSeconds());

    /// <param name="besides">A route that isn't asked.</param>
    public async Task<List<Reply>> AskAsync(string besides = "none")
    {
        var replies = new List<Reply>();
        foreach (var route in _server.Host.Services.SelectMany(service => service.Routes).Where(route => !route.Path.EndsWith(besides))
            .OrderBy(route => Array.FindIndex(Last, route.Path.EndsWith)))
        {
            replies.Add(await AskAsync(route));
        }
        return replies;
    }

    private async Task<Reply> AskAsync(Route route)
    {
        MeetOthers();
        CountSteps();
        _steps = 0;
        var special = Special.GetValueOrDefault(route.Path.Split('/')[^1], "");
        using var content = route.TakesBytes ? new ByteArrayContent([]) : (HttpContent)Strangers.Form(Fill(special));
        using var answer = await _strangers.AskAsync(route.Path.StartsWith("/requestableassets") ? $"{route.Path}laps/en.zip" : route.Path, content, Home, _session);
        var bytes = await answer.Content.ReadAsByteArrayAsync();
        return new Reply(route, answer.StatusCode, answer.IsSuccessStatusCode ? "" : System.Text.Encoding.UTF8.GetString(bytes), bytes.Length, _steps);
    }

    // A form must not say a thing twice.
    private static string Fill(string special)
    {
        var names = special.Split('&').Select(field => $"{field.Split('=')[0]}=").ToList();
        return string.Join('&', Usual.Split('&').Where(field => !names.Exists(name => field.StartsWith(name))).Append(special));
    }

    private void CountSteps()
    {
        var idle = typeof(Database).GetField("_idle", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(Database);
        foreach (var connection in (IEnumerable<SqliteConnection>)idle!)
        {
            raw.sqlite3_progress_handler(
                connection.Handle,
                10,
                _ =>
                {
                    _steps++;
                    return 0;
                },
                null);
        }
    }
}
