using Harborside.Game.Backend;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>A card for another player, with avatar, level and a button or other action.</summary>
internal sealed class PlayerCard : Component
{
    public const int Columns = 5;
    public const float Height = 324;
    private const float PortraitSize = 150;

    private readonly AvatarView _avatar = new(PortraitSize);
    private readonly IconLabel _level = Build.Star(size: 74);
    private readonly FrameViewWithHeader _card;

    public PlayerCard(Component action)
    {
        _card = Build.Card(default, Tone.Blue, _avatar, action: action.Align(CrossAlignment.Fill)).High(Height).With(_level, 0.14f, 0.25f);
        _card.Object.Add(this);
    }

    public void Show(Friend friend, ProfileData profile)
    {
        _card.Name.LocalizedString = Localization.Literal(friend.DisplayName);
        _avatar.UpdateVisuals(profile);
        _level.Words!.LocalizedString = Localization.Integer(friend.XPLevel);
    }
}
