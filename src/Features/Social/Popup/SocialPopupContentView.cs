using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The content of one tab of the social popup.</summary>
public abstract class SocialPopupContentView(GameStage stage) : Component
{
    public enum VisualState
    {
        /// <summary>The player wants to be signed in, but the server can't be reached.</summary>
        NoInternet = 0,

        LoggedOut = 1,

        /// <summary>The content can be used.</summary>
        LoggedIn = 2,

        /// <summary>The player is being signed in.</summary>
        Busy = 3,
    }

    public VisualState State
    {
        get
        {
            var server = Stage.Game.GameServer.TavrinServer;
            if (!RequiresInternet || server.IsAuthenticated)
                return VisualState.LoggedIn;

            // After the sign-in, the game still loads the data of the account.
            if (server.API.AuthenticationAPI.IsAuthenticating || server.API.IsAuthenticated)
                return VisualState.Busy;
            return server.AuthenticationController.HasConnectionFailure ? VisualState.NoInternet : VisualState.LoggedOut;
        }
    }

    public abstract SocialPopupTab Tab { get; }

    /// <summary>The text key of the popup's title while this tab is selected.</summary>
    public abstract string Title { get; }

    /// <summary>A line that explains the tab.</summary>
    public abstract ILocalizedString Hint { get; }

    /// <summary>Whether the tab can be used only when the player is signed in.</summary>
    public virtual bool RequiresInternet => true;

    /// <summary>Optional buttons or counters at the right end of the popup's header.</summary>
    public virtual Component? Corner => null;

    protected static ILocalizedString FriendPoints => CurrencySpriteAssetCollection.GetAsset(CurrencyType.FriendPoint).PluralName;

    protected GameStage Stage { get; } = stage;

    protected SocialFeaturesManager Social { get; } = stage.Game.SocialFeaturesManager;

    protected FriendsModule Friends => Social.FriendsModule;

    /// <summary>Shows the present data. Called when the tab is selected, and whenever the data changes while it is visible.</summary>
    public abstract void UpdateVisuals();

    protected void Visit(string userId)
    {
        Stage.Game.PopupManager.CloseAllOpenPopups();
        Social.VisitingModule.StartVisiting(userId);
    }

    protected void ShowProfile(string userId)
    {
        if (Social.GetProfileData(userId) is { IsEmpty: false } profile)
            Stage.Game.PopupManager.RequestInActiveSequence(new ProfilePopupRequest(profile));
    }
}
