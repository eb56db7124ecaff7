using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>The advisor is answered, hidden and called back at any moment.</summary>
public sealed class AdvisorTests : IDisposable
{
    private readonly UITestWindow _stage = new(1280, 720);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Enter_continues_even_after_a_click_that_came_too_early()
    {
        var dialog = new TutorialDialog();
        dialog.Object.SetParent(_stage.Root);
        var answers = 0;
        dialog.Show(
            new TutorialSpeech(
                Localization.Key("chest_tap"), AdvisorPositionType.Right, CharacterType.Jane, HasOverlay: true, Window: null,
                Localization.Key("continue_message_simple")),
            () => answers++);
        _stage.Frames(30);
        _stage.Press(dialog.Overlay);
        Assert.Equal(0, answers);
        _stage.Frames(60);
        _stage.Press(Key.Enter);
        Assert.Equal(1, answers);
    }

    [Theory]
    [InlineData(0.05)]
    [InlineData(0.2)]
    [InlineData(0.35)]
    [InlineData(1)]
    public void Advisor_who_is_called_back_while_leaving_appears_with_the_new_text(double seconds)
    {
        var dialog = new TutorialDialog();
        dialog.Object.SetParent(_stage.Root);
        Say("continue_message_simple");
        _stage.Frames(60);
        dialog.Hide();
        _stage.Frames(1, seconds);
        Say("chest_tap");
        _stage.Frames(60);

        var advisor = Assert.Single(dialog.Object.GetInChildren<TutorialAdvisorView>());
        Assert.True(advisor.AdvisorTweener.IsAtEnd && advisor.SpeechBalloon.DialogTweener.IsAtEnd);
        Assert.Equal(Localization.Key("chest_tap").Translate(), advisor.SpeechBalloon.Text.LocalizedString!.Translate());

        void Say(string key) => dialog.Show(
            new TutorialSpeech(Localization.Key(key), AdvisorPositionType.Right, CharacterType.Jane, HasOverlay: false, Window: null, ButtonText: null),
            () => { });
    }
}
