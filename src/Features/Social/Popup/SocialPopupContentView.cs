using Harborside.Game.Core;

namespace Harborside.Game.Social;

/// <summary>What one tab of the social popup shows. It is filled while it is seen, and whenever something new is known.</summary>
public abstract class SocialPopupContentView(GameStage stage) : Component
{
    public abstract SocialPopupTab Tab { get; }

    /// <summary>The name of the tab.</summary>
    public abstract string Title { get; }

    /// <summary>One line that says what this is good for.</summary>
    public abstract string Hint { get; }

    /// <summary>Whether only a signed-in player finds something here.</summary>
    public virtual bool NeedsSignIn => true;

    /// <summary>Stands at the end of the popup's head.</summary>
    public virtual Component? Corner => null;

    protected GameStage Stage { get; } = stage;

    protected SocialFeaturesManager Social { get; } = stage.Game.Get<SocialFeaturesManager>();

    protected FriendsModule Friends => Social.FriendsModule;

    public abstract void Refresh();

    protected void Visit(string userId)
    {
        Stage.Game.PopupManager.CloseAllPopups();
        Social.VisitingModule.StartVisiting(userId);
    }

    protected void ShowProfile(string userId)
    {
        if (Social.GetProfileData(userId) is { IsEmpty: false } profile)
            Stage.Game.PopupManager.RequestInActiveSequence(new ProfilePopupRequest(profile));
    }
}
