using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

public sealed class LateResponseTests
{
    [Fact]
    public void Response_is_rejected_if_another_player_has_signed_in_since_the_request()
    {
        using var client = new BackendTestClient();
        client.SignUp("Amelie");
        TavrinAPIResponseCode? code = null;
        client.Users.GetAccountLinkCode(response => code = response.ResponseCode, error => code = error.ErrorCode);
        client.Credentials.SetAuthenticated(
            client.Credentials.AuthenticationToken, client.Credentials.CurrentAuthenticationData! with { MasterAccountId = "Bruno" });
        client.Await(() => code != null);
        Assert.Equal(TavrinAPIResponseCode.InvalidCredential, code);
    }

    [Fact]
    public void Accounts_are_linked_even_if_the_old_session_ends_before_the_response()
    {
        using var client = new BackendTestClient();
        client.SignUp("Amelie");
        var code = client.Send<GetAccountLinkCodeResponse>(client.Users.GetAccountLinkCode).Response!.LinkCode!.Code;
        client.SignUp("Bruno");
        TavrinAPIResponseCode? result = null;
        client.Users.LinkAccount(code, response => result = response.ResponseCode, error => result = error.ErrorCode);

        // The server refuses another request of this session as soon as the accounts are linked.
        client.Credentials.RemoveAllAuthentication();
        client.Await(() => result != null);
        Assert.Equal(TavrinAPIResponseCode.OK, result);
        Assert.True(client.Credentials.IsAuthenticated);
    }

    [Fact]
    public void Friend_code_cannot_be_sent_again_before_the_response()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        var friends = stage.Game.SocialFeaturesManager.FriendsModule;
        stage.Await(() => friends.FriendSuggestions.Count > 0 && friends.State is TavrinFriendsState.Ready);
        stage.Popups.RequestSinglePopup(new AddFriendPopupRequest());
        stage.Window.Frames(20);
        var popup = stage.View.TopPopup!.Object;
        popup.GetInChildren<InputField>().Single().Text = "NOBODY12";
        var send = popup.GetInChildren<QVBButton>().Single(button => button.Texts is [{ Text: "Ask" }, ..]);
        send.Click();
        Assert.False(send.IsInteractable);
        stage.Await(() => send.IsInteractable);
    }
}
