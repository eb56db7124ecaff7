using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed record FriendViewElement(Friend Friend) : IRecyclerElement
{
    public Vector2 Size => new(240, PlayerCard.Height);
}

/// <summary>The list of the player's friends. Only visible ones have views.</summary>
public sealed class FriendViewRecyclerLayout : RecyclerScrollRect<FriendView, FriendViewElement>
{
    /// <inheritdoc cref="FriendView(SocialFeaturesManager, Action{string}, Action{string})"/>
    public static FriendViewRecyclerLayout Create(SocialFeaturesManager social, Action<string> visit, Action<string> showProfile) =>
        Build.Scrolled(new FriendViewRecyclerLayout
        {
            Template = new(() => new FriendView(social, visit, showProfile)),
            Layout = new RecyclerLayout
            {
                Columns = PlayerCard.Columns,
                Spacing = new Vector2(Build.Near),
                ForceExpand = true,
                ContentAlignment = TextAnchor.UpperCenter,
            },
        });

    protected override void InitializeElementView(FriendView view, FriendViewElement element) => view.Initialize(element.Friend);
}
