using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Shows a character who says something.</summary>
public sealed class CharacterWithMessagePopup : Popup<CharacterWithMessagePopupRequest>
{
    private const float PersonHeight = 640, TextWidth = 560;

    private readonly Image _person = Build.Picture(null, PersonHeight * 0.8f, PersonHeight);
    private readonly SpeechBalloon _balloon = new(Build.Heading(), Build.Strong().Wrapped(), isSpeakerLeft: false) { Width = TextWidth };

    public CharacterWithMessagePopup()
    {
        _balloon.ContinueButton.Clicked += OnCloseClicked;

        // The characters are drawn down to the waist, so the lower end of the picture has to be outside the screen.
        this.AtBottom(Build.Row(Build.Far, _balloon.Centred(), _person), height: -30);
    }

    public override string AnalyticsScreenName => "character_with_message";

    protected override void OnPopupOpen(CharacterWithMessagePopupRequest request)
    {
        _balloon.Hide();
        _person.Sprite = CharacterSpriteAssetCollection.GetAsset(request.CharacterType);
        _person.Transform.SetFlipped(request.MirrorCharacter);
    }

    protected override void OnPopupOpened()
    {
        base.OnPopupOpened();
        _balloon.ShowDialog(Request!.BodyText, Request.TitleText, continueButtonText: Request.ButtonText ?? Localization.Key("ok"));
    }

    protected override void OnPopupClose(bool instant)
    {
        base.OnPopupClose(instant);
        _balloon.HideDialog();
    }
}
