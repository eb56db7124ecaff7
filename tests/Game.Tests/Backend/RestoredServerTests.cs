using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;

namespace Harborside.Game.Tests.Backend;

/// <summary>
/// The database of the server was replaced by a backup, which lacks the newest saves. The players' computers still have them.
/// </summary>
public sealed class RestoredServerTests : IDisposable
{
    private static readonly string[] Tables = ["saves", "devices"];

    private readonly MultiDevicePlayers _players = new();

    private static long Cash => MultiDevicePlayers.Model.Game!.Balance.GetValue(CurrencyType.Cash);

    private static CloudStorage CloudStorage => MultiDevicePlayers.Model.Forever.GameServer.TavrinServer.CloudStorage;

    public void Dispose() => _players.Dispose();

    [Theory]
    [InlineData("desktop", false)]
    [InlineData("desktop", true)]
    [InlineData("laptop", false)]
    [InlineData("laptop", true)]
    public void Player_keeps_the_newer_town_on_their_computer(string computerOfBackup, bool wasMinimised)
    {
        _players.StartOn(computerOfBackup);
        _players.SignUp("Wilma");
        Play(cash: 1234);
        if (computerOfBackup != "desktop")
        {
            _players.StartOn("desktop");
            _players.SignIn("Wilma");
        }
        _players.StartOn("desktop");
        _players.PlayUntil(() => CloudStorage is { HasRead: true, IsPushing: false });
        BackUpServer();
        Play(cash: 1000);
        Play(cash: 1000);
        var cash = Cash;
        if (wasMinimised)
            _players.Minimise(TimeSpan.FromMinutes(5));
        _players.StartOn("elsewhere");
        RestoreServer();

        _players.StartOn("desktop");
        _players.PlayUntil(() => CloudStorage is { HasRead: true, LastResolutionResult: ConflictResolver.ConflictSolution.None });
        Assert.Equal(cash, Cash);
    }

    [Fact]
    public void Player_gets_the_newer_town_back_when_only_the_computer_was_restored_from_a_backup()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Play(cash: 1234);
        _players.StartOn("elsewhere");
        _players.CopyFiles("desktop", "backup");
        _players.StartOn("desktop");
        Play(cash: 1000);
        var cash = Cash;
        _players.StartOn("elsewhere");
        _players.CopyFiles("backup", "desktop");

        // The player only looks at the town while there is no connection.
        _players.StartOn("desktop", server: "http://127.0.0.1:1");
        Assert.NotEqual(cash, Cash);
        _players.StartOn("desktop");
        _players.PlayUntil(() => CloudStorage is { HasRead: true, LastResolutionResult: ConflictResolver.ConflictSolution.None });
        Assert.Equal(cash, Cash);
    }

    private void BackUpServer()
    {
        foreach (var table in Tables)
            _players.Host.Database.Write($"CREATE TABLE backup_{table} AS SELECT * FROM {table}");
    }

    private void RestoreServer()
    {
        foreach (var table in Tables)
        {
            _players.Host.Database.Write($"DELETE FROM {table}");
            _players.Host.Database.Write($"INSERT INTO {table} SELECT * FROM backup_{table}");
        }
    }

    private void Play(int cash)
    {
        _players.SimulateInput();
        var game = MultiDevicePlayers.Model.Game!;
        game.Balance.EarnCurrencies(Currency.CashCurrency(cash), CurrenciesEarnedReason.Unknown);

        // A town of level 1 counts as new and never competes with another one.
        if (game.XPLevel.Level == 1)
            game.Balance.EarnCurrencies(Currency.XPCurrency(100), CurrenciesEarnedReason.Unknown);
        MultiDevicePlayers.Model.StorageController.Save();
        _players.PlayUntil(() => !CloudStorage.IsPushing);
    }
}
