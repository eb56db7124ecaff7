using Harborside.Game.Backend;
using Harborside.Game.Core;

namespace Harborside.Game.Social;

/// <summary>What one tab of the social popup shows. It is filled while it is seen, and whenever something new is known.</summary>
public abstract class SocialPopupContentView : Component
{
    public abstract SocialPopupTab Tab { get; }

    /// <summary>One line that says what this is good for.</summary>
    public abstract string Hint { get; }

    /// <summary>Stands at the end of the popup's head, where other tabs have the ways to new friends.</summary>
    public Component? Corner { get; init; }

    protected GameStage Stage { get; private set; } = null!;

    protected SocialFeaturesManager Social { get; private set; } = null!;

    protected SocialLoginManager Login { get; private set; } = null!;

    protected FriendsModule Friends => Social.FriendsModule;

    public virtual void Initialize(GameStage stage)
    {
        (Stage, Social) = (stage, stage.Game.Get<SocialFeaturesManager>());
        Login = new SocialLoginManager(stage.Game.GameServer.TavrinServer, stage.Game.PopupManager);
        Object.IsActive = false;
    }

    public abstract void Refresh();

    protected AvatarView CreateAvatar(string userId, float size)
    {
        var avatar = AvatarView.Create(size);
        avatar.Show(Social.GetProfileData(userId));
        return avatar;
    }

    protected void Visit(string userId)
    {
        Stage.Game.PopupManager.CloseAllPopups();
        Social.VisitingModule.StartVisiting(userId);
    }
}
