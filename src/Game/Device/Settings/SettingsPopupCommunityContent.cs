using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>The page with gift codes, the newsletter and links to the game's communities.</summary>
public sealed class SettingsPopupCommunityContent : SettingsPopupContentBase
{
    public SettingsPopupCommunityContent(GameStage stage)
        : base(stage, SettingsTabs.Community, "friends", "community")
    {
        var newsletter = Line("mail", "newsletter", PopupButton<NewsletterPopupRequest>("newsletter_send"));
        newsletter.Object.IsActive = NewsletterManager.IsAvailable;
        Build.Column(
            Build.Near,
            CommunityPicture.Create("community_text").Grow(),
            Line("present", "gift_code", PopupButton<GiftCodePopupRequest>("gift_code_enter")),
            newsletter,
            SocialMediaButtons.Create(Enum.GetValues<SocialMediaType>())).Object.Add(this);
    }
}
