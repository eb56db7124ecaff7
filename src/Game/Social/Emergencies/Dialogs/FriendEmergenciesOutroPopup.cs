using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class FriendEmergenciesOutroPopup : Popup<FriendEmergenciesOutroPopupRequest>, IPopupTemplate
{
    public required QVBText Banner { get; init; }

    public required QVBText Text { get; init; }

    public required QVBText Earned { get; init; }

    public override string AnalyticsScreenName => "friend_emergency_outro";

    public static Popup Create()
    {
        var (banner, text, earned, next) = (Build.Hero(), Build.Heading().White().Middle(), Build.Title().White().Middle(), Build.Button("continue_message_simple"));
        var popup = new FriendEmergenciesOutroPopup { Banner = banner, Text = text, Earned = earned };
        next.Clicked += popup.OnCloseClicked;
        return popup.In(Build.Feast().Lay(Build.Fitted(Build.Column(Build.Edge, Build.Banner(banner), text, earned, next)), Insets.All(Build.Edge)));
    }

    protected override void OnPopupOpen(FriendEmergenciesOutroPopupRequest request)
    {
        Banner.LocalizedString = Localization.Key(request.Outro.Banner);
        Text.LocalizedString = Localization.Format(Localization.Key(request.Outro.Text), Localization.Literal(request.Friend.DisplayName));
        Earned.LocalizedString = Localization.Integer(request.Rewards.GetValue(CurrencyType.FriendPoint));
        Earned.Object.IsActive = request.IsSuccess;
    }

    protected override void OnHandleCloseClicked()
    {
        if (Request is not { } request)
            return;
        base.OnHandleCloseClicked();
        request.OnFinished();
    }
}
