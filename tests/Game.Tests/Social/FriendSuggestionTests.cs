using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Social;

public sealed class FriendSuggestionTests
{
    [Fact]
    public void Friend_requests_that_follow_each_other_quickly_are_all_sent()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        stage.Popups.RequestSinglePopup(new FriendSuggestionPopupRequest());
        stage.Await(() => Find("Ask").Count > 1);
        stage.Await(() => stage.Game.SocialFeaturesManager is { IsSyncing: false, FriendsModule.State: TavrinFriendsState.Ready });

        // The second request is made before the server has answered the first one.
        foreach (var button in Find("Ask").Take(2).Select(view => view.Object.Get<QVBButton>()!))
        {
            button.Click();
            Assert.False(button.IsInteractable);
        }
        stage.Await(() => Find("Take back").Count == 2);

        List<FriendRequestButton> Find(string text) =>
        [
            .. stage.View.Object.GetInChildren<FriendRequestButton>().Where(button => button.Object.Get<QVBButton>()!.Texts[0].Text == text),
        ];
    }
}
