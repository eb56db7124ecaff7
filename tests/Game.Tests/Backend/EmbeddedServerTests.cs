using System.Net;
using Harborside.Game.Backend;
using Harborside.Game.Economy;
using Harborside.Game.Tests.World;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>The server that is embedded in the game.</summary>
public sealed class EmbeddedServerTests : IDisposable
{
    private readonly GameDriver _driver = new(hasServer: true);

    private TavrinServer Server => _driver.Game.GameServer.TavrinServer;

    private string File => Path.Combine(_driver.Application.DataFolder, "Server", "server.db");

    public void Dispose() => _driver.Dispose();

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(null)]
    public void Database_that_is_damaged_or_from_another_version_is_replaced_by_a_new_one_that_receives_the_local_save(int? damagedPage)
    {
        AwaitPush();
        _driver.Game.Balance.EarnCurrencies(Currency.CashCurrency(1234), CurrenciesEarnedReason.Unknown);
        var cash = _driver.Game.Balance.GetValue(CurrencyType.Cash);
        _driver.Application.Quit();
        if (damagedPage is { } page)
        {
            using var file = System.IO.File.OpenWrite(File);
            file.Position = page * 4096;
            file.Write(Enumerable.Repeat((byte)'?', 40_000).ToArray());
        }
        else
        {
            using var database = new Database(File);
            database.Write("PRAGMA user_version = 1000");
        }
        _driver.Restart(TimeSpan.FromMinutes(1));
        AwaitPush();
        Assert.Equal(cash, _driver.Game.Balance.GetValue(CurrencyType.Cash));
        Assert.True(System.IO.File.Exists($"{File}.replaced"));
    }

    /// <summary>A web page in the player's browser could fill the disk with reports otherwise.</summary>
    [Theory]
    [InlineData(null, HttpStatusCode.OK)]
    [InlineData("https://example.org", HttpStatusCode.NotFound)]
    public void Requests_of_web_pages_are_refused(string? origin, HttpStatusCode expected)
    {
        using var client = new HttpClient();
        using var request = new HttpRequestMessage(HttpMethod.Post, $"{ServerAddresses.Current.GamesApi}/v2/playstore/anr.php");
        request.Content = ProxiedClients.Form("data=x");
        if (origin != null)
            request.Headers.Add("Origin", origin);
        using var response = client.Send(request, TestContext.Current.CancellationToken);
        Assert.Equal(expected, response.StatusCode);
    }

    private void AwaitPush()
    {
        Polling.Until(() => Server.CloudStorage.Step > CloudSaveStep.Reading, () => _driver.Pass(1));
        _driver.Game.SaveSoon();
        using var database = new Database(File);
        Polling.Until(() => database.Read("SELECT 1 FROM saves", _ => true).Count > 0, () => _driver.Pass(1));
    }
}
