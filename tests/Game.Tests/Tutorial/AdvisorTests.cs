using System.Numerics;
using Harborside.Game.Tests.UI;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>The advisor is answered, hidden and called back at any moment.</summary>
public sealed class AdvisorTests : IDisposable
{
    private readonly UITestWindow _stage = new(1280, 720);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void First_click_completes_the_text_and_the_second_half_of_a_double_click_does_nothing()
    {
        var dialog = new TutorialDialog();
        dialog.Object.SetParent(_stage.Root);
        var answers = 0;
        dialog.Show(
            new TutorialSpeech(
                Localization.Key("chest_tap"), AdvisorPositionType.Right, CharacterType.Jane, HasOverlay: true, Window: null,
                Localization.Key("continue_message_simple")),
            () => answers++);
        while (!dialog.Object.GetInChildren<TutorialAdvisorView>().Any(advisor => advisor.AdvisorTweener.IsPlaying))
            _stage.Frames(1);
        var middle = new Vector2(640, 360);
        _stage.Press(middle, lifts: false);
        _stage.Application.Input.Add(new InputEvent(InputKind.PointerUp) { Position = middle, Button = PointerButton.Left });
        _stage.Frames(1);
        Assert.True(dialog.Object.GetInChildren<TutorialAdvisorView>().Single().SpeechBalloon.DialogTweener.IsAtEnd);
        _stage.Press(middle);
        Assert.Equal(0, answers);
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
