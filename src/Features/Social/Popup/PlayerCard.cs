using Harborside.Game.Backend;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>Another player as a card: his portrait, how far he is, and what can be done about him.</summary>
internal static class PlayerCard
{
    private const float Height = 324, PortraitSize = 150;

    public static Card Create(Friend friend, ProfileData profile, Tone tone, Component action)
    {
        var avatar = new AvatarView(PortraitSize);
        avatar.Show(profile);
        return Build.Card(new UIText(Localization.Literal(friend.DisplayName)), tone, avatar, action: action.Align(CrossAlignment.Fill))
            .High(Height)
            .With(Build.Star(new UIText(Localization.Integer(friend.XPLevel)), 74), 0.14f, 0.25f);
    }
}
