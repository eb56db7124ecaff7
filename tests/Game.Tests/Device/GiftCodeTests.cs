using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Tests.Core;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Device;

public sealed class GiftCodeTests
{
    [Fact]
    public void Gift_code_can_be_redeemed_once_and_errors_are_explained()
    {
        using var stage = new PopupStage();
        var keys = stage.Game.Balance.GetValue(CurrencyType.SilverKey);
        Assert.Equal("link_invalid_or_expired", Enter("late but here"));
        using var events = new AnalyticsCapture();
        Assert.Null(Enter(" late-but-here "));
        Assert.Contains("giftcode_redeemed", events.Take());
        Assert.IsType<ReceiveRewardPopupRequest>(stage.Popups.TopPopupRequest);
        stage.Popups.CloseAllPopups(instant: true);
        Assert.Equal("gift_code_redeemed", Enter("late-but-here"));
        Assert.Equal(keys + 5, stage.Game.Balance.GetValue(CurrencyType.SilverKey));

        string? Enter(string code)
        {
            stage.Popups.CloseAllPopups(instant: true);
            stage.Popups.RequestSinglePopup(new GiftCodePopupRequest());
            stage.Window.Frames(30);
            var popup = Assert.IsType<GiftCodePopup>(stage.View.TopPopup);
            stage.Window.Application.Input.Add(new InputEvent(InputKind.Text) { Text = code });
            stage.Window.Frames(1);
            popup.TakeButton.Click();
            stage.Window.Frames(30);
            return new[] { "link_invalid_or_expired", "gift_code_redeemed" }.FirstOrDefault(
                reason => popup.Message.LocalizedString!.Translate() == Localization.Key(reason).Translate());
        }
    }
}
