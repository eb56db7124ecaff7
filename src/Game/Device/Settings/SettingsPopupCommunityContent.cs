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
        var giftCode = PopupButton<GiftCodePopupRequest>("gift_code_enter");
        if (QVBGameConstants.GiftCodesUrl != "")
        {
            giftCode = Build.SmallButton("gift_code_enter");
            giftCode.Clicked += () => Application.Current.Desktop.Open(QVBGameConstants.GetGiftCodeUrl(stage.Model.Device.User.FriendCode));
        }
        Build.Column(
            Build.Near,
            CommunityPicture.Create("community_text").Grow(),
            Line("present", "gift_code", giftCode),
            newsletter,
            SocialMediaButtons.Create(Enum.GetValues<SocialMediaType>())).Object.Add(this);
    }
}
