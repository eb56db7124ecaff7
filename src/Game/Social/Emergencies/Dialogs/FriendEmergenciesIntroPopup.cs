using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>Somebody stands at the edge of the screen and talks: first what has happened, then what to do.</summary>
public sealed class FriendEmergenciesIntroPopup : Popup<FriendEmergenciesIntroPopupRequest>, IPopupTemplate
{
    private const float PersonHeight = 640, TextWidth = 560;

    private bool _isTutorial;

    public required Image Person { get; init; }

    public required QVBText Text { get; init; }

    public required QVBText Title { get; init; }

    public required QVBButton ContinueButton { get; init; }

    public override string AnalyticsScreenName => "friend_emergency_intro";

    public static Popup Create()
    {
        var (title, text, next) = (Build.Heading(), Build.Strong().Wrapped(), Build.Button());
        var person = Build.Picture(null, PersonHeight * 0.8f, PersonHeight);
        var speech = Build.Speech(Build.Column(Build.Near, title, text, next.ToEnd()).Wide(TextWidth), isSpeakerLeft: false);
        var popup = new FriendEmergenciesIntroPopup { Person = person, Title = title, Text = text, ContinueButton = next };
        next.Clicked += popup.OnCloseClicked;
        return popup.In(Build.Row(Build.Far, speech.Centred(), person));
    }

    protected override void OnPopupOpen(FriendEmergenciesIntroPopupRequest request)
    {
        _isTutorial = false;
        Person.Sprite = Resources.Pictures[request.Intro.Character];
        Title.LocalizedString = Localization.Key(request.Intro.Title);
        Say(request.Intro.Story, "friend_emergency_on_my_way");
    }

    protected override void OnHandleCloseClicked()
    {
        if (Request is not { } request)
            return;
        if (!_isTutorial)
        {
            _isTutorial = true;
            Say(request.Intro.Task, "friend_emergency_start");
            return;
        }
        base.OnHandleCloseClicked();
        request.OnFinished();
    }

    private void Say(string text, string answer)
    {
        Text.LocalizedString = Localization.Format(Localization.Key(text), Localization.Literal(Request!.Friend.DisplayName));
        ContinueButton.Texts[0].LocalizedString = Localization.Key(answer);
    }
}
