using Harborside.Game.Backend;
using Harborside.Game.Buildings;

namespace Harborside.Game.Social;

/// <summary>Balloon over a building where a friend has left a gift. It shows the friend's avatar.</summary>
public sealed class CollectGiftBalloon : ButtonGridTileIcon, IGridTileIconTemplate
{
    private const float Size = 40, Height = 0.6f;

    private readonly AvatarView _avatar = new(Size);

    // Hides the signs of a missing road and of a demolition, because a click on the building collects the gifts first.
    private CollectGiftBalloon(SceneObject root)
        : base(root, priority: 105) =>
        GridTileIconAssetCollection.Put(root, _avatar, 0.5f, Height);

    public static GridTileIconType GetIconType() => GridTileIconType.CollectGift;

    public static GridTileIcon AddTo(SceneObject root) => new CollectGiftBalloon(root);

    public void Initialize(ProfileData sender, Action onClicked)
    {
        Initialize(onClicked);
        _avatar.UpdateVisuals(sender);
    }
}
