using Harborside.Game.Backend;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>Somebody who talks at the lower edge of the screen, so that the player sees what he talks about.</summary>
public sealed class EmergencySpeaker : Component
{
    private const float PersonHeight = 500, PortraitSize = 240, BalloonWidth = 560;

    // Two buttons side by side are as wide as the balloon.
    private const float ButtonWidth = (BalloonWidth - Build.Near) / 2;

    // The popup keeps away from the edge, but people have feet.
    private const float Feet = Build.Far;

    private readonly Image _person = Build.Picture(null, PersonHeight * 0.87f, PersonHeight);
    private readonly AvatarView _portrait = new(PortraitSize);
    private readonly QVBText _text = Build.Heading().Wrapped();

    /// <param name="otherButton">A second button beside the one that goes on.</param>
    /// <param name="extras">Views between the text and the buttons.</param>
    public EmergencySpeaker(QVBButton? otherButton, params ReadOnlySpan<Component?> extras)
    {
        _person.Transform.Shift = new(0, -Feet);
        var words = Build.Column(Build.Near, [_text, .. extras, Build.Row(Build.Near, otherButton?.Wide(ButtonWidth), Button.Wide(ButtonWidth)).ToEnd()])
            .Wide(BalloonWidth);
        Build.Row(Build.Far + Build.Far, Build.Speech(words, isSpeakerLeft: false).ToEnd(), _person.ToEnd(), _portrait.ToEnd()).Object.Add(this);
    }

    public QVBButton Button { get; } = Build.Button();

    /// <param name="character">A picture; nothing for the friend himself.</param>
    public void Show(string? character, ProfileData friend)
    {
        (_person.Object.IsActive, _portrait.Object.IsActive) = (character != null, character == null);
        if (character != null)
            _person.Sprite = Resources.Pictures[character];
        else
            _portrait.Show(friend);
    }

    /// <summary>Fact first; the friend's name may stand in it.</summary>
    public void Say(string text, ProfileData friend, string answer)
    {
        _text.LocalizedString = Localization.Format(Localization.Key(text), Localization.Literal(friend.DisplayName));
        Button.Texts[0].LocalizedString = Localization.Key(answer);
    }
}
