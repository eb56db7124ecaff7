using System.Numerics;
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
        stage.Await(() => stage.Game.Get<SocialFeaturesManager>() is { IsSyncing: false, FriendsModule.State: TavrinFriendsState.Ready });
        stage.Window.Frames(60);
        var positions = Find("Ask").Select(button => stage.Window.Camera.WorldToScreen(new Vector3(button.Object.Rect.GetWorldRect().Centre, 0))).ToList();

        // The response to the first request arrives while the next button is pressed.
        Send(InputKind.PointerDown, positions[0]);
        Send(InputKind.PointerUp, positions[0]);
        Send(InputKind.PointerMove, positions[1]);
        Send(InputKind.PointerDown, positions[1]);
        stage.Await(() => Find("Take back").Count == 1);
        Send(InputKind.PointerUp, positions[1]);
        stage.Await(() => Find("Take back").Count == 2);

        void Send(InputKind kind, Vector2 position) =>
            stage.Window.Application.Input.Add(new InputEvent(kind) { Position = position, Button = PointerButton.Left });

        List<FriendRequestButton> Find(string text) =>
        [
            .. stage.View.Object.GetInChildren<FriendRequestButton>().Where(button => button.Object.Get<QVBButton>()!.Texts[0].Text == text),
        ];
    }
}
