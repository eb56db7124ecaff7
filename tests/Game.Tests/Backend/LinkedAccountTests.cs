using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>Players link their account to another one, or delete it.</summary>
public sealed class LinkedAccountTests : TownTests
{
    [Fact]
    public void Player_who_links_accounts_with_a_code_chooses_a_save_and_can_delete_all_data()
    {
        var code = PlayBeforeLinking();
        var own = Cash;
        _players.Host.Database.Write(
            "INSERT INTO friendships VALUES ($1, 'A friend', $2, 1)", Server.CachedMasterAccountUserData!.UserId, (int)EGameFriendStatus.Friends);
        Server.LinkAccount(code, _ => { }, error => Assert.Fail(error.ErrorMessage));
        Choose(request => request.LocalAction);
        Assert.Equal(("Wilma", own), (Server.CachedMasterAccountUserData!.DisplayName, Cash));
        Assert.Equal(
            Server.CachedMasterAccountUserData.UserId,
            _players.Host.Database.Read("SELECT user FROM friendships WHERE other = 'A friend'", row => row.GetString(0)).Single());

        Assert.True(DeleteAccount());
        Assert.False(Server.IsAuthenticated);
        Assert.Equal(0, Count("accounts") + Count("saves"));
    }

    [Fact]
    public void Player_chooses_a_save_even_if_the_response_about_the_linked_account_was_lost()
    {
        PlayBeforeLinking();
        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);
        LinkToWilmaWithoutResponse();
        var own = Build(5);
        Choose(request => request.LocalAction);
        Assert.Equal(own, Cash);
    }

    [Fact]
    public void Code_can_be_pasted_with_spaces_around_it()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        var code = CreateLinkCode();
        Model.Game!.PopupManager.RequestSinglePopup(new LinkUseCodePopupRequest());
        _players.Pass(1);
        var popup = _players.Find<LinkUseCodePopup>();
        popup.Code.Text = $"  {code} ";
        popup.Object.GetInChildren<QVBButton>().Single(button => button.Texts is [{ Text: "Continue" }]).Click();
        _players.PlayUntil(() => Model.Game.PopupManager.TopPopupRequest is GenericPopupRequest);
        var answer = (GenericPopupRequest)Model.Game.PopupManager.TopPopupRequest!;
        Assert.Equal(Localization.Key("link_same_account").Translate(), answer.Body!.Text!.Translate());
    }

    [Theory]
    [InlineData("users/deleteAccount", false)]
    [InlineData("api.php", true)]
    public void Deletion_of_an_account_can_be_repeated_if_a_request_was_lost(string path, bool isHalfDone)
    {
        using var proxy = new LossyProxy(_players.Host.Address, seed: 1);
        _players.StartOn("desktop", server: proxy.Address);
        _players.SignUp("Wilma");
        proxy.LostPath = path;
        Assert.False(DeleteAccount());
        _players.StartOn("desktop", server: _players.Host.Address);
        _players.PlayUntil(() => !Server.AuthenticationController.AuthenticationAllowed);
        Assert.Equal(isHalfDone, Model.Forever.GameServer.AccountsDeleter.IsUnfinished);

        Assert.True(DeleteAccount());
        Assert.Equal((0, false), (Count("accounts"), Model.Forever.GameServer.AccountsDeleter.IsUnfinished));
        Assert.Equal(("", ""), new TavrinUtils(new SecretStore()).LoadAccountFromStorage());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Deletion_of_an_account_deletes_the_newsletter_address_that_was_entered_on_another_computer(bool wasSignedIn)
    {
        _players.StartOn("laptop");
        _players.SignUp("Wilma");
        _players.StartOn("desktop");
        if (wasSignedIn)
            _players.SignIn("Wilma");
        Model.Game!.NewsletterManager.SubmitEmailAsync("wilma@tarry.example", _ => { });
        _players.PlayUntil(() => Count("readers") == 1);
        if (!wasSignedIn)
        {
            _players.SignIn("Wilma");
            Model.Forever.ForeverRoutineRunner.BeginRoutine(Model.Forever.GameServer.SyncWithServer(Model.Game!));
            for (var second = 0; second < 20; second++)
                _players.Pass(1);
        }
        _players.StartOn("laptop");
        Assert.True(DeleteAccount());
        Assert.Equal(0, Count("readers"));
    }

    private int Count(string table) => _players.Host.Database.Read($"SELECT count(*) FROM {table}", row => row.GetInt32(0)).Single();

    // Plays as Wilma on the desktop, and then as Theo on the laptop. Returns a code that links Theo's account to Wilma's.
    private string PlayBeforeLinking()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        var code = CreateLinkCode();
        _players.StartOn("laptop", TimeSpan.FromMinutes(1));
        _players.SignUp("Theo");
        Build(cash: 77);
        return code;
    }

    // As if the server had linked Theo's account, and the response got lost.
    private void LinkToWilmaWithoutResponse()
    {
        const string Wilma = "(SELECT id FROM accounts WHERE name = 'Wilma')", Theo = "(SELECT id FROM accounts WHERE name = 'Theo')";
        _players.Host.Database.Write($"UPDATE sessions SET user = {Wilma} WHERE user = {Theo}");
        _players.Host.Database.Write($"UPDATE accounts SET joined = {Wilma} WHERE name = 'Theo'");
    }
}
