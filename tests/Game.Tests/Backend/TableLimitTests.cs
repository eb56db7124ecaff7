using System.Net;
using System.Net.Http.Json;
using Harborside.Protocol;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>Every table of the server, including new ones, limits how much a single player can store.</summary>
public sealed class TableLimitTests : IDisposable
{
    private const string Api = "api/harborside/", HomeAddress = "93.184.7.1";

    private readonly TestServer _server = new(options: new() { MaxSaveBytesPerMonth = 4 << 20 });
    private readonly ProxiedClients _clients;

    public TableLimitTests() => _clients = new ProxiedClients(_server);

    private IEnumerable<Database> Files => [_server.Database, _server.Host.Reports.Database];

    public void Dispose()
    {
        _clients.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Each_table_has_a_limit_for_each_player_and_each_text()
    {
        foreach (var file in Files)
        {
            string[] ownTables = ["steps", "expiry"];
            Assert.Equal(
                file.Read("SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'", row => row.GetString(0))
                    .Except(ownTables).Order(),
                file.Limits.Select(limit => limit.Table).Order());
            var rows = new TableRows(file);
            foreach (var limit in file.Limits.Where(limit => limit.Player != null))
            {
                file.Change(() => Fill(rows, limit));
                rows.Add(limit, TableRows.Wilma);
                Assert.Equal(1, rows.Count(limit, TableRows.Wilma));

                // Each new row counts those of its player. That must only read an index, because no other request can write meanwhile.
                Assert.Matches(
                    "^SEARCH .* USING (COVERING INDEX|INTEGER PRIMARY KEY|PRIMARY KEY)",
                    file.Read($"EXPLAIN QUERY PLAN SELECT count(*) FROM {limit.Table} WHERE {limit.Player} = 1", row => row.GetString(3)).Single());
            }
            foreach (var (limit, text) in file.Limits.SelectMany(limit => file.Read(
                "SELECT name FROM pragma_table_info($1) WHERE type IN ('TEXT', 'BLOB')", row => (limit, row.GetString(0)), limit.Table)))
            {
                Assert.Throws<RequestRefusedException>(
                    () => rows.Add(limit, TableRows.Wilma, text: (text, new string('x', Math.Max(limit.MaxTextBytes, limit.MaxBlobBytes) + 1))));
            }
        }
    }

    [Fact]
    public void Table_without_a_limit_cannot_be_created()
    {
        Assert.Throws<InvalidOperationException>(() => _server.Database.Upgrade("postcards", [], "CREATE TABLE postcards (text TEXT)"));
        Assert.Empty(_server.Database.Read("SELECT 1 FROM sqlite_schema WHERE name = 'postcards'", _ => true));
    }

    /// <summary>
    /// Tables whose rows belong to no account are limited for each address. A new table of this kind needs an entry in floods.
    /// </summary>
    [Fact]
    public async Task Rows_without_an_account_are_limited_for_each_address()
    {
        var (text, ads, growth) = (new string('x', 59_000), string.Join(',', Enumerable.Repeat("""{"id":"1"}""", 200)), new UploadQuotaTable(_server.Host));
        Dictionary<string, object> nothing = [], much = new() { ["text"] = new string('x', 900_000) };
        var session = await _clients.SignUpAsync("Mallory", HomeAddress);
        var figures = AnalyticsFormat.Write("", [new AnalyticsEvent("flood", 1, much, nothing, nothing, nothing)]);
        var floods = new Dictionary<string, Func<int, string, Task>>
        {
            ["accounts"] = (number, from) => _clients.SendAsync($"{Api}users/createUserUsernamePassword", $"username=Mallory {number}&password=oatmeal", from),
            ["attempts"] = (number, from) => _clients.SendAsync($"{Api}auth/authenticateUsernamePassword", $"username={number}&password=guess", from),
            ["players"] = (_, from) => _clients.SendAsync("v2/playstore/userprops.php", "userId=-1&userKey=", from),
            ["consents"] =
                (_, from) => _clients.SendAsync("consent/", $$"""data={"InstallId":"{{text[..400]}}","ConsentGiven":true,"TimeAnswered":1}""", from),
            ["figures"] = (_, from) => _clients.SendAsync("events", new ByteArrayContent(figures), from),
            ["reports"] = (_, from) => _clients.SendAsync("error.php", $"log=x&game_version=1&stacktrace={text}", from),
            ["promotion"] = (_, from) => _clients.SendAsync("promotion/", $$"""command=report&data={"ads":[{{ads}}]}""", from),
            ["growth"] = (number, _) => Task.Run(
                () => growth.Add(Caller.Of(IPAddress.Parse($"2001:db8:1:{number % 256:x}::1")), 1 << 20, DateTimeOffset.UtcNow))
                .ContinueWith(_ => { }, TaskScheduler.Default),
            ["scores_ladder"] = (number, from) => _clients.SendAsync(
                $"{Api}simpleLeaderboards/postscore", $"xpLevel=1&primaryScore={number}&secondaryScore=1&tertiaryScore=1", from, session),
            ["event_scores_ladder"] = (number, from) => _clients.SendAsync(
                $"{Api}eventleaderboards/v1/postscore", $"xpLevel=1&eventId={number}&score={number}", from, session),
        };
        floods["consent_bytes"] = floods["consents"];
        var network = 0;
        foreach (var (file, table) in Files.SelectMany(file => file.Limits.Where(limit => limit.Player == null).Select(limit => (file, limit.Table)))
            .Append((_server.Database, "accounts")))
        {
            var home = $"10.0.{network++}.1";
            await FloodAsync(0, 256);
            var rows = Count();
            Assert.NotEqual(0, rows);
            await FloodAsync(256, 20);
            Assert.InRange(Count(), rows, rows * 1.1);

            Task FloodAsync(int first, int count) => Parallel.ForEachAsync(
                Enumerable.Range(first, count), new ParallelOptions { MaxDegreeOfParallelism = 10 }, async (number, _) => await floods[table](number, home));

            int Count() => file.Read($"SELECT count(*) FROM {table}", row => row.GetInt32(0)).Single();
        }
    }

    /// <summary>New devices and sessions of a player replace older ones, but not those in use.</summary>
    [Fact]
    public async Task Signing_in_on_many_computers_does_not_end_the_session_in_use()
    {
        var activeSession = await _clients.SignUpAsync("Wilma", HomeAddress);
        for (var computer = 0; computer < 60; computer++)
            Assert.Equal(
                HttpStatusCode.OK,
                await _clients.SendAsync($"{Api}cloudsaving/v2/getCloudSave", $"deviceId={computer}&takeOver=True", HomeAddress, activeSession));
        var (oldSession, newSession) = (await _clients.SignInAsync("Wilma", HomeAddress), "");
        _server.Database.Write("UPDATE sessions SET ends = ends - 60");
        for (var time = 0; time < 60; time++)
            newSession = await _clients.SignInAsync("Wilma", HomeAddress);
        using var response = await _clients.PostAsync($"{Api}cloudsaving/v2/keepTurn", ProxiedClients.Form("deviceId=59"), HomeAddress, activeSession);
        Assert.False((await response.Content.ReadFromJsonAsync<TavrinKeepTurnResponse>(TestContext.Current.CancellationToken))!.IsPlayedElsewhere);
        Assert.Equal((HttpStatusCode)418, await _clients.SendAsync($"{Api}users/getCurrentMasterUser", "", HomeAddress, oldSession));
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync($"{Api}users/getCurrentMasterUser", "", HomeAddress, newSession));
    }

    /// <summary>Each time, the computer gets a login of its own.</summary>
    [Fact]
    public async Task Signing_in_with_many_link_codes_does_not_end_the_login_of_a_computer_in_use()
    {
        var wilma = await _clients.SignUpAsync("Wilma", HomeAddress);
        var login = await SignInWithCodeAsync();
        _server.Database.Write("UPDATE accounts SET used = 0 WHERE login = $1", login);
        for (var computer = 1; computer < 100; computer++)
        {
            _server.Database.Write(
                "INSERT INTO accounts (id, name, created, login, secret, joined, used) SELECT $1, '', 0, $1, '', id, $1 FROM accounts WHERE name = 'Wilma'",
                computer);
        }
        await _clients.SignInAsync(login, HomeAddress);
        await SignInWithCodeAsync();
        Assert.NotEqual("", await _clients.SignInAsync(login, HomeAddress));
        Assert.Equal(100, _server.Database.Read("SELECT 1 FROM accounts WHERE joined IS NOT NULL", _ => true).Count);

        async Task<string> SignInWithCodeAsync()
        {
            using var created = await _clients.PostAsync($"{Api}users/getLinkCode", ProxiedClients.Form(""), HomeAddress, wilma);
            var code = (await created.Content.ReadFromJsonAsync<GetAccountLinkCodeResponse>())!.LinkCode!.Code;
            using var signedIn = await _clients.PostAsync(
                $"{Api}auth/authenticateLinkCode", ProxiedClients.Form($"linkCode={code}&password=oatmeal"), HomeAddress);
            return (await signedIn.Content.ReadFromJsonAsync<UserAuthenticateUsernamePasswordResponse>())!.Username;
        }
    }

    private static void Fill(TableRows rows, TableLimit limit)
    {
        var refused = 0;
        for (var row = 0; row < limit.Rows + 10; row++)
        {
            try
            {
                rows.Add(limit, TableRows.Mallory);
            }
            catch (RequestRefusedException)
            {
                refused++;
            }
        }
        Assert.Equal(limit.Rows, rows.Count(limit, TableRows.Mallory));
        Assert.Equal(limit.EvictionOrder != null || limit.Rows == 1 ? 0 : 10, refused);
    }
}
