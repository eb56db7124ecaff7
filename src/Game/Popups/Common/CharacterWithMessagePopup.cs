using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Somebody has something to say.</summary>
public sealed class CharacterWithMessagePopup : Popup<CharacterWithMessagePopupRequest>, IPopupTemplate
{
    private const float PersonHeight = 640, TextWidth = 560;

    public required Image CharacterImage { get; init; }

    public required QVBText TitleText { get; init; }

    public required QVBText BodyText { get; init; }

    public required QVBButton ContinueButton { get; init; }

    public override string AnalyticsScreenName => "character_with_message";

    public static Popup Create()
    {
        var (title, body) = (Build.Heading(), Build.Strong().Wrapped());
        var next = Build.Button();
        var person = Build.Picture(null, PersonHeight * 0.8f, PersonHeight);
        var speech = Build.Speech(Build.Column(Build.Near, title, body, next.ToEnd()).Wide(TextWidth), isSpeakerLeft: false);
        var popup = new CharacterWithMessagePopup
        {
            CharacterImage = person,
            TitleText = title,
            BodyText = body,
            ContinueButton = next,
        };
        next.Clicked += popup.OnCloseClicked;
        // People are painted down to the belt, so they stand behind the edge of the screen.
        return popup.AtFoot(Build.Row(Build.Far, speech.Centred(), person), height: -30);
    }

    protected override void OnPopupOpen(CharacterWithMessagePopupRequest request)
    {
        TitleText.LocalizedString = request.TitleText;
        BodyText.LocalizedString = request.BodyText;
        ContinueButton.Texts[0].LocalizedString = request.ButtonText ?? Localization.Key("ok");
        CharacterImage.Sprite = CharacterSpriteAssetCollection.GetAsset(request.CharacterType);
        CharacterImage.Transform.SetFlipped(request.MirrorCharacter);
    }
}
