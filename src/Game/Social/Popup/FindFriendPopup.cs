/*
 * Asks for a friend code and passes it on as an invitation. Create builds the window and wires its
 * button, Initialize fetches the friends module, and each opening empties the field. A press then
 * runs Ask, which gives the module the code together with ClosePopup as a callback, so Ask doesn't
 * close the popup itself.
 */
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class FindFriendPopupRequest() : PopupRequest(PopupDismissableType.All);

/// <summary>Finds a player by the code that he has told.</summary>
public sealed class FindFriendPopup : Popup<FindFriendPopupRequest>, IPopupTemplate
{
    private const int LongestCode = 12;

    private FriendsModule _friends = null!;

    public required InputField CodeField { get; init; }

    public override string AnalyticsScreenName => "find_friend";

    public static Popup Create()
    {
        var (field, ask) = (Build.Input("friend_code_hint", LongestCode), Build.Button("add_friend"));
        var popup = new FindFriendPopup { CodeField = field };
        ask.Clicked += popup.Ask;
        return popup.In(Build.Window(
            "find_friends", Tone.Blue, Build.Column(Build.Near, Build.Strong("friend_code_text").Middle().Wrapped(), field), ask, width: Build.Narrow));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _friends = stage.Game.Get<SocialFeaturesManager>().FriendsModule;
    }

    protected override void OnPopupOpen(FindFriendPopupRequest request) => CodeField.Text = "";

    private void Ask()
    {
        // Spaces alone count as no code: " AB12 " goes out as "AB12", while "   " trims to length
        // 0 and the press does nothing.
        if (CodeField.Text.Trim() is { Length: > 0 } code)
            _friends.InviteFriend(code, ClosePopup);
    }
}
