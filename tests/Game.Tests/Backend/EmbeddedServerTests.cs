using System.Net;
using Harborside.Game.Backend;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>The server that is embedded in the game, when its database is damaged or comes from a newer version.</summary>
public sealed class EmbeddedServerTests : IDisposable
{
    private readonly GameDriver _driver = new(hasServer: true);

    private TavrinServer Server => _driver.Game.GameServer.TavrinServer;

    private string File => Path.Combine(_driver.Application.DataFolder, "Server", "server.db");

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void After_a_downgrade_the_player_is_told_once_why_they_are_signed_out_and_still_gets_events()
    {
        AwaitPush();
        using (var database = new Database(File))
            database.Write("UPDATE steps SET count = count + 1 WHERE subject = 'saves'");
        _driver.Restart(TimeSpan.FromHours(1));
        Polling.Until(IsExplained, () => _driver.Pass(1));
        _driver.Frames(60);
        _driver.Picture("account-outdated");
        Assert.False(Server.IsAuthenticated);
        Assert.True(Server.AuthenticationController.AuthenticationAllowed);
        using (var client = new HttpClient())
        using (var response = new StreamReader(client.Send(
            new HttpRequestMessage(HttpMethod.Get, ServerAddresses.Current.EmbeddedServer), TestContext.Current.CancellationToken).Content.ReadAsStream(
                TestContext.Current.CancellationToken)))
            Assert.Contains("sales", response.ReadToEnd());
        _driver.Game.PopupManager.CloseAllPopups();

        _driver.Restart(TimeSpan.FromHours(1));
        for (var second = 0; second < 600; second++)
        {
            _driver.Pass(1);
            Assert.False(IsExplained());
        }

        bool IsExplained() => _driver.Game.PopupManager.IsPopupRequested<GenericPopupRequest>(request => request.AnalyticsScreenName == "account_outdated");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Damaged_database_is_replaced_by_a_new_one_that_receives_the_local_save(int firstPage)
    {
        AwaitPush();
        _driver.Game.Balance.EarnCurrencies(Currency.CashCurrency(1234), CurrenciesEarnedReason.Unknown);
        var cash = _driver.Game.Balance.GetValue(CurrencyType.Cash);
        _driver.Application.Quit();
        using (var file = System.IO.File.OpenWrite(File))
        {
            file.Position = firstPage * 4096;
            file.Write(Enumerable.Repeat((byte)'?', 40_000).ToArray());
        }
        _driver.Restart(TimeSpan.FromMinutes(1));
        AwaitPush();
        Assert.Equal(cash, _driver.Game.Balance.GetValue(CurrencyType.Cash));
        Assert.True(System.IO.File.Exists(Path.Combine(Path.GetDirectoryName(File)!, "damaged_server.db")));
    }

    /// <summary>This server has no limits, so a web page in the player's browser could fill the disk with reports.</summary>
    [Theory]
    [InlineData(null, HttpStatusCode.OK)]
    [InlineData("https://example.org", HttpStatusCode.NotFound)]
    public void Requests_of_web_pages_are_refused(string? origin, HttpStatusCode expected)
    {
        using var client = new HttpClient();
        using var request = new HttpRequestMessage(HttpMethod.Post, $"{ServerAddresses.Current.EmbeddedServer}/anr.php");
        request.Content = ProxiedClients.Form("data=x");
        if (origin != null)
            request.Headers.Add("Origin", origin);
        using var response = client.Send(request, TestContext.Current.CancellationToken);
        Assert.Equal(expected, response.StatusCode);
    }

    private void AwaitPush()
    {
        Polling.Until(() => Server.CloudStorage.HasRead, () => _driver.Pass(1));
        _driver.Game.SaveSoon();
        using var database = new Database(File);
        Polling.Until(() => database.Read("SELECT 1 FROM saves", _ => true).Count > 0, () => _driver.Pass(1));
    }
}
