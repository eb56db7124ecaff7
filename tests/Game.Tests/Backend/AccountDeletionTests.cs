using System.Net;
using System.Net.Http.Json;
using Harborside.Protocol;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

public sealed class AccountDeletionTests : IDisposable
{
    private const string Delete = "api/harborside/users/deleteAccount";
    private const string HomeAddress = "10.0.0.1", OtherAddress = "10.0.0.2";

    private readonly TestServer _server;
    private readonly ProxiedClients _clients;

    public AccountDeletionTests()
    {
        _server = new TestServer(options: new() { TransferTimeout = TimeSpan.FromSeconds(2) });
        _clients = new ProxiedClients(_server);
    }

    public void Dispose()
    {
        _clients.Dispose();
        _server.Dispose();
    }

    /// <summary>Otherwise the linked account would be deleted too.</summary>
    [Fact]
    public async Task Account_cannot_be_linked_to_one_that_is_being_deleted()
    {
        var (theo, wilma) = (await _clients.SignUpAsync("Theo", HomeAddress), await _clients.SignUpAsync("Wilma", OtherAddress));
        using var response = await _clients.PostAsync("api/harborside/users/getLinkCode", ProxiedClients.Form(""), HomeAddress, theo);
        var code = (await response.Content.ReadFromJsonAsync<GetAccountLinkCodeResponse>(TestContext.Current.CancellationToken))!.LinkCode!.Code;

        // They are deleted in several transactions.
        const int Saves = 30;
        for (var save = 0; save < Saves; save++)
        {
            _server.Database.Write(
                """
                INSERT INTO saves (user, game_version, level, town, state, device, pushed, payload, archived_until)
                SELECT id, '1.1.1', 3, 'town', $1, 'desktop', 1, zeroblob(700000), 4000000000 FROM accounts WHERE name = 'Theo'
                """,
                $"{save}");
        }
        var deletion = _clients.SendAsync(Delete, "", HomeAddress, theo);
        Polling.Until(() => _server.Database.Read("SELECT count(*) FROM saves", row => row.GetInt32(0)).Single() < Saves, () => Thread.Sleep(1));
        Assert.NotEqual(HttpStatusCode.OK, await _clients.SendAsync("api/harborside/users/linkAccount", $"linkCode={code}", OtherAddress, wilma));
        Assert.Equal(HttpStatusCode.OK, await deletion);
        Assert.Equal("Wilma", _server.Database.Read("SELECT name FROM accounts", row => row.GetString(0)).Single());
    }

    /// <summary>Otherwise a device that signs in with the linked account couldn't repeat the deletion.</summary>
    [Fact]
    public async Task Linked_account_still_exists_if_the_server_crashes_before_it_has_deleted_the_main_one()
    {
        var (theo, _) = (await _clients.SignUpAsync("Theo", HomeAddress), await _clients.SignUpAsync("Wilma", OtherAddress));
        _server.Database.Write("UPDATE accounts SET joined = (SELECT id FROM accounts WHERE name = 'Theo') WHERE name = 'Wilma'");
        _server.Database.Write("CREATE TRIGGER crash BEFORE DELETE ON accounts WHEN OLD.name = 'Theo' BEGIN SELECT RAISE(ABORT, 'crash'); END");
        Assert.NotEqual(HttpStatusCode.OK, await _clients.SendAsync(Delete, "", HomeAddress, theo));
        Assert.Equal(2, _server.Database.Read("SELECT count(*) FROM accounts", row => row.GetInt32(0)).Single());
    }
}
