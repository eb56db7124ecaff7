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
        var (first, second) = (Find("Ask")[0], Find("Ask")[1]);

        // The server answers while the finger is still down.
        stage.Look.Press(first);
        var place = stage.Look.Camera.WorldToScreen(new Vector3(second.Object.Rect.GetWorldRect().Centre, 0));
        stage.Look.Press(place, lifts: false);
        stage.Await(() => Find("Undo").Count == 1);
        stage.Look.Application.Input.Add(new InputEvent(InputKind.PointerUp) { Position = place, Button = PointerButton.Left });
        stage.Await(() => Find("Undo").Count == 2);

        List<FriendRequestButton> Find(string text) =>
        [
            .. stage.View.Object.GetInChildren<FriendRequestButton>().Where(button => button.Object.Get<QVBButton>()!.Texts[0].Text == text),
        ];
    }
}
