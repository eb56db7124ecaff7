using Harborside.Game.Backend;
using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.Tests.Backend;

/// <summary>Players who share a computer. Each has a town there, and so has the guest, who plays while nobody is signed in.</summary>
public sealed class SharedComputerTownsTests : TownTests
{
    [Fact]
    public void Signing_in_and_out_only_changes_which_town_is_open()
    {
        var ofWilma = SignUpElsewhere("Wilma", 1234);
        var ofTheo = SignUpElsewhere("Theo", 20);
        _players.StartOn("family");
        Build(70_000);
        var ofBrother = Cash;

        // The open town could be hers. So she is asked once, and the other one goes into her archive as the game says.
        _players.SignIn("Wilma");
        Choose(request => request.RemoteAction);
        Settle();
        Assert.Equal((ofWilma, ofBrother), (Cash, GetCash(Assert.Single(ReadArchive()))));
        for (var day = 0; day < 2; day++)
        {
            SignOut();
            Assert.Equal(ofBrother, Cash);
            if (day == 0)
                _players.StartOn("family");
            else
                _players.PlayElsewhere("Wilma", TimeSpan.FromHours(1), elsewhere => ofWilma = Build(3, elsewhere));
            ofBrother = Build(5);
            _players.SignIn("Wilma");
            Settle();
            Assert.Equal((ofWilma, false), (Cash, IsAsked));
            ofWilma = Build(7);
        }

        // She doesn't want the other town, but it could still be his. At first he signs out without an answer.
        SignOut();
        _players.SignIn("Theo");
        _players.PlayUntil(() => IsAsked);
        SignOut();
        Assert.Equal(ofBrother, Cash);
        _players.SignIn("Theo");
        Choose(request => request.RemoteAction);
        Settle();
        Assert.Equal(ofTheo, Cash);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void New_player_tells_whether_to_continue_a_town_without_an_account(bool isContinued)
    {
        _players.StartOn("school");
        _players.SignUp("Theo");
        Build(70_000);
        var ofTheo = Cash;
        SignOut();
        Build(5);
        var played = Cash;
        _players.SignUp("Max");
        AnswerAboutOpenTown(isContinued);
        Settle();
        Assert.Equal((isContinued, !isContinued), (Cash == played, Model.Game!.XPLevel.Level == 1));
        SignOut();
        Assert.Equal(!isContinued, Cash == played);
        _players.SignIn("Theo");
        Settle();
        Assert.Equal(ofTheo, Cash);
    }

    [Fact]
    public void Account_that_is_linked_before_its_player_has_answered_keeps_the_town_of_the_other_account()
    {
        var ofWilma = SignUpElsewhere("Wilma", 1234);
        var code = CreateLinkCode();
        _players.StartOn("school", TimeSpan.FromSeconds(20));
        _players.SignUp("Ottilie");
        SignOut();
        Build(70_000);
        _players.SignUp("Theo");
        Server.LinkAccount(code, () => { }, error => Assert.Fail(error.ErrorMessage));
        Settle();
        AnswerAboutOpenTown(isContinued: true);
        Choose(request => request.RemoteAction);
        Settle();
        Assert.Equal(ofWilma, Cash);
    }

    /// <summary>The game says that the town of the deleted account stays on the computer.</summary>
    [Fact]
    public void Town_of_a_deleted_account_and_the_town_without_an_account_both_stay()
    {
        SignUpElsewhere("Wilma", 1234);
        _players.StartOn("family");
        Build(20);
        var ofBrother = Cash;
        _players.SignIn("Wilma");
        Choose(request => request.RemoteAction);
        Settle();
        var ofWilma = Cash;
        Assert.True(DeleteAccount());
        _players.StartOn("family");
        Assert.Equal(ofWilma, Cash);
        AnswerAboutOpenTown(isContinued: false);
        Settle();
        Assert.Equal(ofBrother, Cash);
        _players.StartOn("family");
        AnswerAboutOpenTown(isContinued: false);
        Settle();
        Assert.Equal(ofWilma, Cash);
    }

    /// <summary>The server was restored from a backup that is older than the accounts, so the players register again.</summary>
    [Theory]
    [InlineData("Theo", "Wilma")]
    [InlineData("Wilma", "Theo")]
    public void Players_whose_accounts_were_lost_find_their_towns_by_registering_with_the_same_names(string first, string second)
    {
        Dictionary<string, long> cash = [];
        _players.StartOn("school");
        _players.SignUp("Wilma");
        Build(1234);
        cash["Wilma"] = Cash;
        SignOut();
        _players.SignUp("Theo");
        Build(70_000);
        _players.StartOn("elsewhere");
        _players.Host.Database.Write("DELETE FROM accounts");
        _players.StartOn("school");
        _players.PlayUntil(() => !Server.AuthenticationController.AuthenticationAllowed);

        // Theo's town is still open, and he plays on without an account. A new child who takes it for theirs doesn't take it away from him.
        Build(5);
        cash["Theo"] = Cash;
        _players.SignUp("Max");
        AnswerAboutOpenTown(isContinued: true);
        Build(3);
        SignOut();
        foreach (var name in (string[])[first, second])
        {
            _players.SignUp(name);
            Settle();
            Assert.Equal((cash[name], false), (Cash, IsAsked));
            SignOut();
        }
    }

    /// <summary>The server refuses Theo's password, so the game signs him out. Others play at the computer until he has a new one.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Player_whom_the_game_has_signed_out_is_asked_about_what_others_have_done_in_the_town(bool startsOffline)
    {
        _players.StartOn("school");
        _players.SignUp("Theo");
        Build(70_000);
        var ofTheo = Cash;
        _players.StartOn("elsewhere");
        _players.Host.Database.Write("CREATE TABLE old_accounts AS SELECT id, salt FROM accounts");
        _players.Host.Database.Write("UPDATE accounts SET salt = x'00'");
        _players.StartOn("school", server: startsOffline ? UnreachableServer : null);
        ServerAddresses.Current.UseOnly(_players.Host.Address);
        _players.PlayUntil(() => !Server.AuthenticationController.AuthenticationAllowed);
        Assert.Equal(ofTheo, Cash);
        Spend(60_000);

        // His account still exists, so a new player can't take the town along.
        _players.SignUp("Max");
        Settle();
        Assert.Equal(1, Model.Game!.XPLevel.Level);
        SignOut();
        _players.Host.Database.Write("UPDATE accounts SET salt = (SELECT salt FROM old_accounts WHERE old_accounts.id = accounts.id) WHERE name = 'Theo'");
        _players.SignIn("Theo");
        Choose(request => request.RemoteAction);
        Settle();
        Assert.Equal((ofTheo, ofTheo - 60_000), (Cash, GetCash(Assert.Single(ReadArchive()))));
    }

    /// <summary>Wilma signs in after Theo, but the disk is full, or the connection fails. So she plays on in his town.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Town_that_could_not_be_changed_for_the_next_player_is_not_lost(bool isDiskFull)
    {
        var ofWilma = SignUpElsewhere("Wilma", 1234);
        _players.StartOn("family");
        _players.SignUp("Theo");
        Build(70_000);
        var ofTheo = Cash;
        var waiting = Path.Combine(Application.Current.DataFolder, "Storage", Server.CachedMasterAccountUserData!.UserId);
        if (isDiskFull)
        {
            File.WriteAllText(waiting, "");
            SignOut();
            _players.SignIn("Wilma");
            Settle();
        }
        else
        {
            _players.StartOn("family", server: UnreachableServer);
            ServerAddresses.Current.UseOnly(_players.Host.Address);
            var isSignedIn = false;
            Server.AuthenticationController.AuthenticateUserName(
                "Wilma",
                TavrinUtils.ToHashedString("oatmeal"),
                _ =>
                {
                    isSignedIn = true;
                    ServerAddresses.Current.UseOnly(UnreachableServer);
                },
                error => Assert.Fail(error.ErrorMessage));
            _players.PlayUntil(() => isSignedIn);
            _players.StartOn("family", server: UnreachableServer);
        }
        Assert.Equal(ofTheo, Cash);
        Spend(60_000);
        File.Delete(waiting);
        _players.StartOn("family");
        Settle();
        Assert.Equal((ofWilma, false), (Cash, IsAsked));
        SignOut();
        _players.SignIn("Theo");
        Choose(request => request.RemoteAction);
        Settle();
        Assert.Equal(ofTheo, Cash);
    }

    /// <summary>The game is killed after it has stored the previous town, or after it has opened the next one.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Crash_while_another_town_is_opened_loses_none(bool isBeforeSave)
    {
        var ofWilma = SignUpElsewhere("Wilma", 1234);
        _players.StartOn("family");
        _players.SignIn("Wilma");
        Settle();
        SignOut();
        Build(70_000);
        var ofBrother = Cash;
        _players.StartOn("other");
        _players.CopyFiles("family", "before");
        _players.StartOn("family");
        _players.SignIn("Wilma");
        Settle();
        _players.StartOn("other");

        // Both towns wait, because one has just been stored, and the other not yet deleted.
        var root = Path.GetDirectoryName(Application.Current.DataFolder)!;
        var (main, other) = isBeforeSave ? ("before", "family") : ("family", "before");
        foreach (var file in Directory.GetDirectories(Path.Combine(root, other, "Storage")).SelectMany(Directory.GetFiles))
        {
            var copy = Path.Combine(root, main, Path.GetRelativePath(Path.Combine(root, other), file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            if (new FileInfo(copy) is { Exists: false } or { Length: < 1000 })
                File.Copy(file, copy, overwrite: true);
        }
        _players.StartOn(main);
        if (isBeforeSave)
        {
            Assert.Equal(ofBrother, Cash);
            _players.SignIn("Wilma");
        }
        Settle();
        Assert.Equal((ofWilma, false), (Cash, IsAsked));
        SignOut();
        Assert.Equal(ofBrother, Cash);
    }

    // Registers on a tablet, and returns the cash of the town there.
    private long SignUpElsewhere(string name, int cash)
    {
        _players.StartOn($"tablet of {name}");
        _players.SignUp(name);
        return Build(cash);
    }

    private void Spend(int cash)
    {
        _players.SimulateInput();
        Model.Game!.Balance.SpendCurrencies(Currency.CashCurrency(cash), CurrenciesSpentReason.UnitTest);
        Model.StorageController.Save();
    }

    private void AnswerAboutOpenTown(bool isContinued)
    {
        GenericPopupRequest? question = null;
        _players.PlayUntil(() => (question = Model.Game!.PopupManager.OpenedPopupRequests.OfType<GenericPopupRequest>()
            .SingleOrDefault(SaveChoice.IsAboutOpenTown)) != null);
        Model.Game!.PopupManager.ClosePopup(question!);
        (isContinued ? question!.LeftButton : question!.RightButton)!.Action!();
    }
}
