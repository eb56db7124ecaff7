using Harborside.Game.Core;
using Harborside.Game.Tests.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>Where the advisor speaks before a window.</summary>
public sealed class AdvisorPlaceTests
{
    [Theory]
    [InlineData("English")]
    [InlineData("German")]
    [InlineData("Thai")]
    [InlineData("Arabic")]
    public void In_a_small_window_he_leaves_all_buttons_to_be_pressed(string language)
    {
        using var stage = new PopupStage(854, 480, language);
        stage.Popups.RequestSinglePopup(new IslandPopupRequest(IslandId.IslandB));
        stage.Look.Frames(60);
        var (dialog, window) = (new TutorialDialog(), stage.View.TopPopup!);
        dialog.Object.SetParent(stage.Look.Root);
        dialog.Show(
            new TutorialSpeech(
                Localization.Key("tutorial_qvb_portal_unlock_another_island"), AdvisorPositionType.Right, CharacterType.Jane, HasOverlay: false, window,
                Localization.Key("continue_message_simple")),
            () => { });
        stage.Look.Frames(90);
        stage.Look.Picture($"port-{language}");
        var balloon = dialog.Balloon!.Object.Rect.GetWorldRect();
        Assert.All(window.Object.GetInChildren<QVBButton>().Where(button => button.IsLive), button =>
            Assert.False(balloon.Contains(button.Object.Rect.GetWorldRect().Centre), $"{button.Object.Path} at {button.Object.Rect.GetWorldRect()} lies below {balloon}"));
    }
}
