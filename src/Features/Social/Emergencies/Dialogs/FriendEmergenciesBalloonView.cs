using Harborside.Game.Backend;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>A character with a speech balloon and buttons at the bottom of the screen, which leaves the island visible.</summary>
public sealed class FriendEmergenciesBalloonView : Component
{
    private const float PersonHeight = 500, PortraitSize = 240, BalloonWidth = 560;

    // Two buttons side by side are as wide as the text.
    private const float ButtonWidth = (BalloonWidth - Build.Near) / 2;

    // Moves the character down over the popup's margin, so that it stands on the edge of the screen.
    private const float BottomMargin = Build.Far;

    private readonly Image _person = Build.Picture(null, PersonHeight * 0.87f, PersonHeight);
    private readonly AvatarView _portrait = new(PortraitSize);
    private readonly QVBText _name = Build.Strong().Quiet(), _text = Build.Heading().Wrapped();

    /// <param name="otherButton">An optional second button beside <see cref="Button"/>.</param>
    /// <param name="extras">Views between the text and the buttons.</param>
    public FriendEmergenciesBalloonView(QVBButton? otherButton, params ReadOnlySpan<Component?> extras)
    {
        _person.Transform.Shift = new(0, -BottomMargin);
        var buttons = Build.Row(Build.Near, otherButton?.Wide(ButtonWidth), Button.Wide(ButtonWidth));
        var words = Build.Column(Build.Near, [Build.Column(0, _name, _text), .. extras, buttons.ToEnd()]).Wide(BalloonWidth);
        Build.Row(Build.Far + Build.Far, Build.Speech(words, isSpeakerLeft: false).ToEnd(), _person.ToEnd(), _portrait.ToEnd()).Object.Add(this);
    }

    public QVBButton Button { get; } = Build.Button();

    /// <summary>Shows a character who says something about a friend.</summary>
    public void Show(FriendEmergenciesCommonDialogSettingsAsset settings, ProfileData friend)
    {
        var (character, friendName) = (settings.Character, Localization.Literal(friend.DisplayName));
        (_person.Object.IsActive, _portrait.Object.IsActive) = (character != null, character == null);
        if (character != null)
            _person.Sprite = character.Sprite;
        else
            _portrait.UpdateVisuals(friend);
        _name.LocalizedString = character?.LocalizedName ?? friendName;
        _text.LocalizedString = Localization.Format(Localization.Key(settings.BodyTexts.PickRandom()!), friendName);
        Button.Texts[0].LocalizedString = Localization.Key(settings.ButtonText);
    }
}
