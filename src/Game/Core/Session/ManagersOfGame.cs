using Harborside.Game.Ads;
using Harborside.Game.Backend;
using Harborside.Game.Device;

namespace Harborside.Game;

/// <summary>The features that belong to the town. Those of other subsystems are listed beside them, such as those of the shop.</summary>
public static class ManagersOfGame
{
    extension(Game game)
    {
        public ComeBackNotificationsManager ComeBackNotificationsManager => game.Get<ComeBackNotificationsManager>();

        public DeepLinkingManager DeepLinkingManager => game.Get<DeepLinkingManager>();

        public HUDVideoButtonManager HUDVideoButtonManager => game.Get<HUDVideoButtonManager>();

        public InterstitialAdsTrigger InterstitialAdsTrigger => game.Get<InterstitialAdsTrigger>();

        public LocalNotificationPermissionRequester LocalNotificationPermissionRequester => game.Get<LocalNotificationPermissionRequester>();

        public NewsletterManager NewsletterManager => game.Get<NewsletterManager>();

        public RatingRequester RatingRequester => game.Get<RatingRequester>();

        public ServerGifts ServerGifts => game.Get<ServerGifts>();

        public UpdateCheckManager UpdateCheckManager => game.Get<UpdateCheckManager>();
    }
}
