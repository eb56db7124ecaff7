using System.Numerics;
using Harborside.Game.Tests.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>The position of the advisor in front of a popup.</summary>
public sealed class AdvisorPositionTests
{
    [Theory]
    [InlineData("English")]
    [InlineData("German")]
    [InlineData("Turkish")]
    [InlineData("Thai")]
    [InlineData("Arabic")]
    public void In_a_small_window_the_balloon_covers_no_button_and_its_own_button_stays_in_place(string language)
    {
        using var stage = new PopupStage(854, 480, language);
        var port = stage.Game.IslandsManager.GetIsland(IslandId.IslandA)!.GridObjectCollection.FindSpecialBuildings<PortalBuilding>()[0];
        stage.Popups.RequestSinglePopup(new IslandPopupRequest(port));
        stage.Window.Frames(60);
        var dialog = new TutorialDialog();
        var window = stage.View.TopPopup!;
        var places = new HashSet<Vector2>();
        dialog.Object.SetParent(stage.Window.Root);
        for (var picture = new WaitForPictures([CharacterSpriteAssetCollection.GetAsset(CharacterType.Jane)]); picture.KeepWaiting;)
            stage.Window.Frames(1);
        foreach (var key in new[] { "tutorial_korv2_portal_reporting_live", "tutorial_qvb_portal_unlock_another_island" })
        {
            dialog.Show(
                new TutorialSpeech(
                    Localization.Key(key), AdvisorPositionType.Right, CharacterType.Jane, HasOverlay: false, window,
                    Localization.Key("continue_message_simple")),
                () => { });
            stage.Window.Frames(90);
            stage.Window.Show($"port-{language}-{places.Count}");
            var balloon = dialog.Balloon!.Object.Rect.GetWorldRect();
            Assert.All(window.Object.GetInChildren<QVBButton>().Where(button => button.IsLive), button =>
                Assert.False(
                    button.Object.Rect.GetWorldRect().Overlaps(balloon), $"{button.Object.Path} at {button.Object.Rect.GetWorldRect()} lies below {balloon}"));
            places.Add(Vector2.Round(Assert.Single(dialog.Balloon.Object.GetInChildren<QVBButton>()).Object.Rect.GetWorldRect().Centre));
        }
        Assert.Single(places);
    }
}
