using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Shows a character who says something.</summary>
public sealed class CharacterWithMessagePopup : Popup<CharacterWithMessagePopupRequest>
{
    private const float PersonHeight = 640, TextWidth = 560;

    private readonly Image _person = Build.Picture(null, PersonHeight * 0.8f, PersonHeight);
    private readonly QVBText _title = Build.Heading(), _body = Build.Strong().Wrapped();
    private readonly QVBButton _next = Build.Button();

    public CharacterWithMessagePopup()
    {
        _next.Clicked += OnCloseClicked;
        var speech = Build.Speech(Build.Column(Build.Near, _title, _body, _next.ToEnd()).Wide(TextWidth), isSpeakerLeft: false);

        // The characters are drawn down to the waist, so the lower end of the picture has to be outside the screen.
        this.AtBottom(Build.Row(Build.Far, speech.Centred(), _person), height: -30);
    }

    public override string AnalyticsScreenName => "character_with_message";

    protected override void OnPopupOpen(CharacterWithMessagePopupRequest request)
    {
        _title.LocalizedString = request.TitleText;
        _body.LocalizedString = request.BodyText;
        _next.Texts[0].LocalizedString = request.ButtonText ?? Localization.Key("ok");
        _person.Sprite = CharacterSpriteAssetCollection.GetAsset(request.CharacterType);
        _person.Transform.SetFlipped(request.MirrorCharacter);
    }
}
