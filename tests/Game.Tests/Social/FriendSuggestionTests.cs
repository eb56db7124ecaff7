using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Social;

public sealed class FriendSuggestionTests
{
    [Fact]
    public void Friend_requests_that_follow_each_other_quickly_are_all_sent()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        stage.Popups.RequestSinglePopup(new FriendSuggestionPopupRequest());
        stage.Await(() => FindButtons().Count > 1);
        stage.Await(() => stage.Game.SocialFeaturesManager is { IsSyncing: false, FriendsModule.State: TavrinFriendsState.Ready });

        // The second request is made before the server has answered the first one.
        var buttons = FindButtons();
        foreach (var button in buttons.Take(2))
        {
            button.Click();
            Assert.False(button.IsInteractable);
        }
        stage.Await(() => FindButtons().Count == buttons.Count - 2);
        Assert.Equal(
            2, stage.Game.SocialFeaturesManager.FriendsModule.GetFriends().Count(friend => friend.FriendStatus is EGameFriendStatus.OutgoingPending));

        List<QVBButton> FindButtons() =>
            [.. stage.View.Object.GetInChildren<FriendRequestButton>().Select(view => view.Object.Get<QVBButton>()!)];
    }
}
