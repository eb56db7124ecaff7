using Harborside.Game.Backend;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>Somebody who talks at the lower edge of the screen, so that the player sees what he talks about.</summary>
public sealed class EmergencySpeaker : Component
{
    private const float PersonHeight = 500, PortraitSize = 240, BalloonWidth = 620;

    // The popup keeps away from the edge, but people have feet.
    private const float Feet = Build.Far;

    public required Image Person { get; init; }

    public required AvatarView Portrait { get; init; }

    public required QVBText Title { get; init; }

    public required QVBText Text { get; init; }

    public required QVBButton Button { get; init; }

    /// <param name="extras">What stands between words and button.</param>
    public static EmergencySpeaker Create(params ReadOnlySpan<Component?> extras)
    {
        var (person, portrait) = (Build.Picture(null, PersonHeight * 0.87f, PersonHeight), AvatarView.Create(PortraitSize));
        person.Transform.Shift = new(0, -Feet);
        var (title, text, button) = (Build.Heading(), Build.Strong().Wrapped(), Build.Button());
        var words = Build.Column(Build.Near, [title, text, .. extras, button.ToEnd()]).Wide(BalloonWidth);
        var row = Build.Row(Build.Far + Build.Far, Build.Speech(words, isSpeakerLeft: false).ToEnd(), person.ToEnd(), portrait.ToEnd());
        return row.Object.Add(new EmergencySpeaker { Person = person, Portrait = portrait, Title = title, Text = text, Button = button });
    }

    /// <param name="character">A picture; nothing for the friend himself.</param>
    public void Show(string? character, ProfileData friend)
    {
        (Person.Object.IsActive, Portrait.Object.IsActive) = (character != null, character == null);
        if (character != null)
            Person.Sprite = Resources.Pictures[character];
        else
            Portrait.Show(friend);
    }

    /// <summary>Fact first; the friend's name may stand in it.</summary>
    public void Say(string text, ProfileData friend, string answer)
    {
        Text.LocalizedString = Localization.Format(Localization.Key(text), Localization.Literal(friend.DisplayName));
        Button.Texts[0].LocalizedString = Localization.Key(answer);
    }
}
