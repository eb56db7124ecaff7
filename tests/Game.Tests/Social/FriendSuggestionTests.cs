using System.Numerics;
using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Social;

public sealed class FriendSuggestionTests
{
    [Fact]
    public void Who_asks_one_after_the_other_asks_them_all()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        stage.Popups.RequestSinglePopup(new FriendSuggestionPopupRequest());
        stage.Await(() => Find("Ask").Count > 1);
        stage.Await(() => stage.Game.Get<SocialFeaturesManager>() is { IsSyncing: false, FriendsModule.State: TavrinFriendsState.Ready });
        stage.Look.Frames(60);
        var places = Find("Ask").Select(button => stage.Look.Camera.WorldToScreen(new Vector3(button.Object.Rect.GetWorldRect().Centre, 0))).ToList();

        // The server answers while the finger is down on the next one.
        Send(InputKind.PointerDown, places[0]);
        Send(InputKind.PointerUp, places[0]);
        Send(InputKind.PointerMove, places[1]);
        Send(InputKind.PointerDown, places[1]);
        stage.Await(() => Find("Take back").Count == 1);
        Send(InputKind.PointerUp, places[1]);
        stage.Await(() => Find("Take back").Count == 2);

        void Send(InputKind kind, Vector2 place) =>
            stage.Look.Application.Input.Add(new InputEvent(kind) { Position = place, Button = PointerButton.Left });

        List<FriendRequestButton> Find(string text) =>
        [
            .. stage.View.Object.GetInChildren<FriendRequestButton>().Where(button => button.Object.Get<QVBButton>()!.Texts[0].Text == text),
        ];
    }
}
