using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>What one tab of the social popup shows. It is filled while it is seen, and whenever something new is known.</summary>
public abstract class SocialPopupContentView : Component
{
    public abstract SocialPopupTab Tab { get; }

    /// <summary>One line that says what this is good for.</summary>
    public abstract string Hint { get; }

    /// <summary>Where the rows or cards go.</summary>
    public required SceneObject List { get; init; }

    /// <summary>Takes the place of the list while there is nothing in it.</summary>
    public required Component Notice { get; init; }

    protected GameStage Stage { get; private set; } = null!;

    protected SocialFeaturesManager Social { get; private set; } = null!;

    protected SocialLoginManager Login { get; private set; } = null!;

    protected FriendsModule Friends => Social.FriendsModule;

    /// <summary>Whether only a signed-in player finds something here.</summary>
    protected virtual bool NeedsSignIn => true;

    public void Initialize(GameStage stage)
    {
        (Stage, Social) = (stage, stage.Game.Get<SocialFeaturesManager>());
        Login = new SocialLoginManager(stage.Game.GameServer.TavrinServer, stage.Game.PopupManager);
        Object.IsActive = false;
    }

    public virtual void Refresh()
    {
        while (List.Children.Count > 0)
            List.Children[^1].Destroy();
        foreach (var row in NeedsSignIn && !Login.IsLoggedIn ? [] : CreateRows())
            row.Object.SetParent(List);
        Notice.Object.IsActive = List.Children.Count == 0;
    }

    protected abstract IEnumerable<Component> CreateRows();

    /// <summary>A tab with a list that scrolls.</summary>
    protected static T Create<T>(Component list, string icon, string notice, Func<SceneObject, Component, T> create)
        where T : SocialPopupContentView
    {
        var empty = Build.Empty(icon, notice, $"{notice}_text");
        var column = Build.Column(0, Build.Scrolled(list).Grow(), empty);
        return column.Grow().Object.Add(create(list.Object, empty));
    }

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
