using System.Net;
using System.Reflection;
using Harborside.Protocol;
using Harborside.Server;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Harborside.Game.Tests.Backend;

/// <param name="Text">The body of the response if the request has failed, otherwise empty.</param>
/// <param name="Steps">The work of the database for the request, in units of ten instructions of SQLite's virtual machine.</param>
internal sealed record Reply(Route Route, HttpStatusCode Status, string Text, long Bytes, long Steps);

/// <summary>
/// Sends a valid request to every route of a server, including new ones. If a new route needs other fields, tests fail until
/// <see cref="DefaultFields"/> or <see cref="FieldsByRoute"/> contain them.
/// </summary>
internal sealed class AllRoutesClient : IDisposable
{
    private const string HomeAddress = "10.0.0.1";

    // Called last, because they end the account that the other routes need.
    private static readonly string[] LastRoutes = ["users/linkAccount", "users/deleteAccount"];

    private static readonly string Save = Uri.EscapeDataString(TavrinStringCompression.Pack("a town"));

    private static readonly string DefaultFields = string.Join(
        '&',
        "username=Wilma&password=oatmeal&linkCode=ABCDEFGH&sessionToken=x&userId=friend&displayName=friend&email=a@example.org&deviceId=desktop",
        "amount=20&eventId=1&totalScore=0&score=1&primaryScore=1&secondaryScore=1&tertiaryScore=1&xpLevel=1&playerLevel=1&minLevel=0&maxLevel=1000",
        "gameVersion=1.1.1&dataVersion=1&saveGuid=town&saveStateGuid=new&lastSeenSaveStateGuid=old&pushedMillis=1&giftType=cake&giftId=gift",
        $"saveGameBlob={Save}&visitingDataBlob={Save}&expireDurationSeconds=1&toUserId=friend&targetUserId=asking&inviteCode=STRANGER",
        "customDataKeysJSON=[\"x\"]&optionalProfileKeysJson=[\"x\"]&optionalCustomProfileKeysJson=[\"x\"]",
        "log=x&game_version=1&stacktrace=x&command=report&data={\"InstallId\":\"x\",\"ConsentGiven\":true,\"TimeAnswered\":1}",
        "userKey=x&action=account_delete");

    // Fields that replace or extend the default ones, by the last part of the route.
    private static readonly Dictionary<string, string> FieldsByRoute = new()
    {
        ["userprops.php"] = "userId=-1",
        ["api.php"] = "userId=-1",
        ["sendFriendRequestToUserId"] = "toUserId=stranger",
        ["declineFriendRequest"] = "friendUserId=asking",
        ["cancelFriendRequest"] = "friendUserId=asked",
        ["deleteFriend"] = "friendUserId=friend",
        ["archiveKeptCloudSave"] = "saveStateGuid=old",
    };

    // Creates the friends, codes, gifts and saves that the requests refer to. Runs before each request, because some requests delete them.
    private const string TestData =
        """
        INSERT OR IGNORE INTO accounts (id, name, created, secret) VALUES
            ('friend', 'friend', 1, 'f'), ('asking', 'a', 1, 'a'), ('asked', 'b', 1, 'b'), ('stranger', 'c', 1, 'c');
        INSERT OR REPLACE INTO friendships VALUES
            ($1, 'friend', 3, 1), ('friend', $1, 3, 1), ($1, 'asking', 2, 1), ('asking', $1, 1, 1), ($1, 'asked', 1, 1), ('asked', $1, 2, 1),
            ($1, 'neighbour-wilma', 3, 1);
        DELETE FROM friendships WHERE 'stranger' IN (user, other);
        INSERT OR REPLACE INTO friend_codes VALUES ('stranger', 'STRANGER');
        INSERT OR REPLACE INTO link_codes VALUES ('stranger', 'ABCDEFGH', $2);
        INSERT OR REPLACE INTO gifts VALUES ('gift', 'friend', $1, 'cake', 1, $2, 0, $1);
        INSERT INTO scores VALUES ('friend', 1, 1, 1, 1, 1) ON CONFLICT DO NOTHING;
        INSERT OR REPLACE INTO visits VALUES ('friend', '', 1, '', '');
        DELETE FROM saves WHERE user = $1 AND state IN ('old', 'new');
        INSERT INTO saves (user, game_version, level, town, state, device, pushed, payload) VALUES ($1, '', 1, '', 'old', 'desktop', 1, '');
        """;

    private readonly TestServer _server;
    private readonly ProxiedClients _clients;
    private readonly string _session, _player;
    private long _steps;

    public AllRoutesClient()
    {
        _server = new TestServer();
        _clients = new ProxiedClients(_server);
        _session = _clients.SignUpAsync("Wilma", HomeAddress).Result;
        _player = Database.Read("SELECT id FROM accounts", row => row.GetString(0)).Single();
        _server.Host.Get<AdministrationService>().Appoint("Wilma");
    }

    public Database Database => _server.Database;

    public void Dispose()
    {
        _clients.Dispose();
        _server.Dispose();
    }

    /// <summary>Adds other players with a row in every table.</summary>
    /// <param name="other">The id of the second player, in SQL, for rows that name one. Normally it is the friend of this player.</param>
    public void AddPlayers(int count, string other = "'friend'")
    {
        AddTestData();
        Database.Write(
            $"{Count(count)} INSERT INTO accounts (id, name, created, login, salt, secret) SELECT 'player ' || n, 'player ' || n, 1, n, n, n FROM numbers");
        foreach (var limit in Database.Limits.Where(limit => limit.Table != "accounts"))
            Fill(limit, count, "'player ' || n", _ => other, "'x' || n");

        // Each player has also sent a gift to the neighbour who is everybody's friend.
        Database.Write(
            $"""
            {Count(count)} INSERT INTO gifts (id, sender, receiver, type, created, expires, owner)
            SELECT 'for neighbour ' || n, 'player ' || n, $1, 'cake', 1, $2, 'player ' || n FROM numbers
            """,
            Neighbour.Wilma.Id, DateTimeOffset.UtcNow.AddDays(20).ToUnixTimeSeconds());
    }

    /// <summary>Fills every table with as many rows of this player as its limit allows, with the longest texts.</summary>
    public void FillUp()
    {
        foreach (var limit in Database.Limits.Where(limit => limit.Player != null))
        {
            var rows = Database.Read($"SELECT count(*) FROM {limit.Table} WHERE {limit.Player} = $1", row => row.GetInt32(0), _player).Single();
            Fill(
                limit, limit.Rows - rows, "$1", isKey => isKey ? "'player ' || n" : "'player ' || (1 + n % 100)", $"printf('%-{limit.MaxTextBytes - 10}s', n)");
        }
    }

    /// <summary>Adds rows with values that suit the columns of the table.</summary>
    /// <param name="owner">The account that the rows belong to, as an SQL expression.</param>
    /// <param name="other">The other accounts that the rows name, as an SQL expression. The argument tells whether the column is part of
    /// the key.</param>
    private void Fill(TableLimit limit, int rows, string owner, Func<bool, string> other, string text)
    {
        string[] accountColumns =
        [
            .. Database.Read("SELECT \"from\" FROM pragma_foreign_key_list($1) WHERE \"table\" = 'accounts'", row => row.GetString(0), limit.Table),
            "other", "sender", "receiver", "owner",
        ];
        var columns = Database.Read(
            "SELECT name, type, pk FROM pragma_table_info($1)",
            column => (column.GetString(0), column.GetString(1), column.GetBoolean(2)) switch
            {
                var (name, _, _) when (name == limit.Player || (limit.Player, name) is ("owner", "receiver")) && accountColumns.Contains(name) => owner,
                var (name, _, isKey) when accountColumns.Contains(name) => other(isKey),
                ("data", _, _) => $$"""'{"x":"' || {{text}} || '"}'""",
                ("status", _, _) => $"{(int)EGameFriendStatus.Friends}",
                ("number", _, _) => "NULL",
                ("since" or "created" or "seen" or "played" or "pushed" or "received", _, _) => "$2 - n % 60",
                ("ends" or "expires" or "forgotten" or "archived_until", _, _) => "$2 + 86400 + n",
                (_, "INTEGER", var isKey) => isKey ? "n" : "n % 60",
                (_, "BLOB", _) => "'x' || n",
                _ => text,
            },
            limit.Table);
        Database.Write(
            $"{Count(rows)} INSERT OR IGNORE INTO {limit.Table} SELECT {string.Join(", ", columns)} FROM numbers", _player,
            DateTimeOffset.UtcNow.ToUnixTimeSeconds());
    }

    private static string Count(int to) => $"WITH RECURSIVE numbers (n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM numbers WHERE n < {to})";

    private void AddTestData() => Database.Write(TestData, _player, DateTimeOffset.UtcNow.AddDays(20).ToUnixTimeSeconds());

    /// <summary>Asks the server to delete the account of the player.</summary>
    public Task<HttpStatusCode> DeleteAccountAsync() => _clients.SendAsync("api/harborside/users/deleteAccount", "", HomeAddress, _session);

    /// <summary>The tables in which any column contains the id of the player, in all databases of the server.</summary>
    public IReadOnlyList<string> FindTablesWithPlayer() =>
    [
        .. from database in new[] { Database, _server.Host.Reports.Database }
           from table in database.Read("SELECT name FROM sqlite_schema WHERE type = 'table'", row => row.GetString(0))
           let columns = database.Read("SELECT name FROM pragma_table_info($1)", row => row.GetString(0), table)
           let condition = string.Join(" OR ", columns.Select(column => $"instr(CAST(\"{column}\" AS BLOB), CAST($1 AS BLOB))"))
           where database.Read($"SELECT 1 FROM \"{table}\" WHERE {condition} LIMIT 1", _ => true, _player).Any()
           select table,
    ];

    /// <param name="except">The ends of the paths of routes that are skipped.</param>
    public async Task<List<Reply>> CallAllAsync(params string[] except)
    {
        var replies = new List<Reply>();
        foreach (var route in _server.Host.Services.SelectMany(service => service.Routes).Where(route => !except.Any(route.Path.EndsWith))
            .OrderBy(route => Array.FindIndex(LastRoutes, route.Path.EndsWith)))
        {
            replies.Add(await CallAsync(route));
        }
        return replies;
    }

    private async Task<Reply> CallAsync(Route route)
    {
        AddTestData();
        CountSteps();
        _steps = 0;
        var special = FieldsByRoute.GetValueOrDefault(route.Path.Split('/')[^1], "");
        using var content = route.TakesBytes ? new ByteArrayContent([]) : (HttpContent)ProxiedClients.Form(Fill(special));
        using var response =
            await _clients.PostAsync(route.Path.StartsWith("/requestableassets") ? $"{route.Path}laps/en.zip" : route.Path, content, HomeAddress, _session);
        var bytes = await response.Content.ReadAsByteArrayAsync();
        return new Reply(route, response.StatusCode, response.IsSuccessStatusCode ? "" : System.Text.Encoding.UTF8.GetString(bytes), bytes.Length, _steps);
    }

    // Leaves out default fields that the route replaces, because a form must not contain a field twice.
    private static string Fill(string special)
    {
        var names = special.Split('&').Select(field => $"{field.Split('=')[0]}=").ToList();
        return string.Join('&', DefaultFields.Split('&').Where(field => !names.Exists(name => field.StartsWith(name))).Append(special));
    }

    private void CountSteps()
    {
        var idle = typeof(Database).GetField("_idleConnections", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(Database);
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
