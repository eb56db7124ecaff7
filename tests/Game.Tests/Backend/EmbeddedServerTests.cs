using Harborside.Game.Backend;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>The server that is embedded in the game, when its database is damaged or comes from a newer version.</summary>
public sealed class EmbeddedServerTests : IDisposable
{
    private readonly Town _town = new(hasServer: true);

    private TavrinServer Server => _town.Game.GameServer.TavrinServer;

    private string File => Path.Combine(_town.Application.DataFolder, "Server", "server.db");

    public void Dispose() => _town.Dispose();

    [Fact]
    public void After_a_downgrade_the_player_is_told_once_why_they_are_signed_out_and_still_gets_events()
    {
        AwaitPush();
        using (var database = new Database(File))
            database.Write("UPDATE steps SET count = count + 1 WHERE subject = 'saves'");
        _town.Restart(TimeSpan.FromHours(1));
        Patience.Await(IsExplained, () => _town.Pass(1));
        _town.Frames(60);
        _town.Picture("account-outdated");
        Assert.False(Server.IsAuthenticated);
        Assert.True(Server.AuthenticationController.AuthenticationAllowed);
        using (var client = new HttpClient())
        using (var answer = new StreamReader(client.Send(
            new HttpRequestMessage(HttpMethod.Get, Servers.Current.Inside), TestContext.Current.CancellationToken).Content.ReadAsStream(TestContext.Current.CancellationToken)))
            Assert.Contains("sales", answer.ReadToEnd());
        _town.Game.PopupManager.CloseAllPopups();

        _town.Restart(TimeSpan.FromHours(1));
        for (var second = 0; second < 600; second++)
        {
            _town.Pass(1);
            Assert.False(IsExplained());
        }

        bool IsExplained() => _town.Game.PopupManager.IsPopupRequested<GenericPopupRequest>(request => request.AnalyticsScreenName == "account_outdated");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Damaged_database_is_replaced_by_a_new_one_that_receives_the_local_save(int firstPage)
    {
        AwaitPush();
        _town.Game.Balance.EarnCurrencies(Currency.CashCurrency(1234), CurrenciesEarnedReason.Unknown);
        var cash = _town.Game.Balance.GetValue(CurrencyType.Cash);
        _town.Application.Quit();
        using (var file = System.IO.File.OpenWrite(File))
        {
            file.Position = firstPage * 4096;
            file.Write(Enumerable.Repeat((byte)'?', 40_000).ToArray());
        }
        _town.Restart(TimeSpan.FromMinutes(1));
        AwaitPush();
        Assert.Equal(cash, _town.Game.Balance.GetValue(CurrencyType.Cash));
        Assert.True(System.IO.File.Exists(Path.Combine(Path.GetDirectoryName(File)!, "damaged_server.db")));
    }

    private void AwaitPush()
    {
        Patience.Await(() => Server.CloudStorage.HasRead, () => _town.Pass(1));
        _town.Game.SaveSoon();
        using var database = new Database(File);
        Patience.Await(() => database.Read("SELECT 1 FROM saves", _ => true).Count > 0, () => _town.Pass(1));
    }
}
