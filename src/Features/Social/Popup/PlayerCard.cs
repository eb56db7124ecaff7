using Harborside.Game.Backend;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>Creates cards for other players, with avatar, level and a button or other action.</summary>
internal static class PlayerCard
{
    private const float Height = 324, PortraitSize = 150;

    /// <summary>A grid for the cards. Those of a few players are in the middle.</summary>
    public static EqualCellGrid CreateGrid()
    {
        var grid = Build.Grid(5, Build.Near);
        grid.CentresSingleRow = true;
        return grid;
    }

    public static FrameViewWithHeader Create(Friend friend, ProfileData profile, Tone tone, Component action)
    {
        var avatar = new AvatarView(PortraitSize);
        avatar.UpdateVisuals(profile);
        return Build.Card(new UIText(Localization.Literal(friend.DisplayName)), tone, avatar, action: action.Align(CrossAlignment.Fill))
            .High(Height)
            .With(Build.Star(new UIText(Localization.Integer(friend.XPLevel)), 74), 0.14f, 0.25f);
    }
}
