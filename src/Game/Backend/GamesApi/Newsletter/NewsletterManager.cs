using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Backend;

/// <summary>Subscribes the player to the newsletter. The first subscription earns a reward.</summary>
public sealed class NewsletterManager : IGameFeature<NewsletterManager>
{
    private const string HasClaimedRewardKey = "HasClaimedReward";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private bool _hasClaimedReward;

    private NewsletterManager(StorageDictionary storage, Game game)
    {
        (_storage, _game) = (storage, game);
        _hasClaimedReward = storage.Get(HasClaimedRewardKey, false);
    }

    public static string StorageKey => "NewsletterManager";

    /// <summary>Whether there is a newsletter. The embedded server has none.</summary>
    public static bool IsAvailable => HaldenServerUrl.ApiUrl != "" && !ServerAddresses.Current.HasOwnBackend;

    public static NewsletterManager Create(StorageDictionary node, Game game) => new(node, game);

    public static bool IsValidEmail(string email) => email.Contains('@');

    /// <param name="callback">Called with whether that has succeeded.</param>
    public void SubmitEmailAsync(string email, Action<bool> callback) => _game.GameRoutineRunner.BeginRoutine(Submit(email, callback));

    public StorageDictionary Serialize()
    {
        _storage.Set(HasClaimedRewardKey, _hasClaimedReward);
        return _storage;
    }

    private IEnumerator Submit(string email, Action<bool> callback)
    {
        using var request = _game.GameServer.WebService.RegisterNewsLetter(email);
        yield return request.Send();
        if (request.Result is not WebResult.Success || request.Text != "SUCCESS")
        {
            Log.Error($"[{nameof(NewsletterManager)}] {request.Text} {request.Error}");
            callback(false);
            var isRefused = request.Text.Contains("Invalid email address") || request.Text.Contains("Email address blocked");
            _game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("newsletter_error")
                .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
                .SetTexts(
                    Localization.Key("oops_something_went_wrong"), Localization.Key(isRefused ? "register_enter_emailaddress" : "ACCOUNT_ERROR"))
                .SetLeftOkButton());
            yield break;
        }
        var gifts = _game.ServerGifts;
        if (!_hasClaimedReward)
            gifts.AddGift(_game.Properties.NewsletterProperties.SubscribeReward);
        Analytics.NewsLetterSubscribed(isRewarded: !_hasClaimedReward);
        _hasClaimedReward = true;
        callback(true);
        _game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("newsletter_success")
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key("thank_you"), Localization.Format(Localization.Key("register_success_confirmation"), Localization.Literal(email)))
            .SetLeftOkButton(gifts.ReceiveUndeliveredGifts));
    }
}
