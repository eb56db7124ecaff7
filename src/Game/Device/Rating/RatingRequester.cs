using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>
/// Asks the player to rate the game, at a moment when no popup is open, after a server has sent a new token for it. Players aren't asked if
/// there is no server, or no page where they could rate the game.
/// </summary>
public sealed class RatingRequester(StorageDictionary storage, Game game, string page) : IGameFeature<RatingRequester>
{
    private const string TokensKey = "adjust_tokens";

    private readonly RatingRequesterProperties _properties = game.Properties.Get<RatingRequesterProperties>();
    private readonly HashSet<string> _tokens = storage.GetHashSet<string>("tokens");
    private bool _isQualified = storage.Get("qualified", false);
    private DateTime _lastRating = storage.GetPastDateTime("lastRating", DateTime.MinValue);
    private bool _hasReviewed = storage.Get("hasReviewed", false);
    private PopupSequence? _sequence;

    public static string StorageKey => "RatingRequester";

    private bool CanRequestPopup =>
        page != "" && !game.PopupManager.IsShowingPopup && !game.WorldMap.IsVisible
        && (!_hasReviewed || (AntiCheatDateTime.UtcNow - _lastRating).TotalDays >= _properties.DelayAfterRatingDays)
        && _sequence == null && _isQualified
        && game.GameState.SecondsPlayedInThisSession >= _properties.MinimumSessionLengthSeconds
        && game.XPLevel.Level >= _properties.MinimumLevel && !game.TutorialIntermediary.HasActiveTutorial;

    public static RatingRequester Create(StorageDictionary node, Game game) => new(node, game, QVBGameConstants.UpdateUrl);

    public void OnGameStarted()
    {
        game.GameServer.WebService.PullRequestCompletedEvent += Qualify;
        game.PopupManager.PopupClosedEvent += (_, _) => TryRequestRating();
        game.WorldMap.VisibilityChangedEvent += _ => TryRequestRating();
        Qualify(game.GameServer.WebService.Properties);
    }

    public void Release() => game.GameServer.WebService.PullRequestCompletedEvent -= Qualify;

    public StorageDictionary Serialize()
    {
        storage.Set("tokens", _tokens);
        storage.Set("qualified", _isQualified);
        storage.SetDateTime("lastRating", _lastRating);
        storage.Set("hasReviewed", _hasReviewed);
        return storage;
    }

    private void Qualify(IReadOnlyDictionary<string, string> properties)
    {
        if (!properties.TryGetValue(TokensKey, out var tokens))
            return;
        foreach (var token in tokens.Split(','))
            _isQualified |= _tokens.Add(token);
        TryRequestRating();
    }

    private void TryRequestRating()
    {
        if (!CanRequestPopup)
            return;
        _sequence = new PopupSequence();
        if (game.Properties.FeatureFlagProperties.SimpleRateUsPopupEnabled)
        {
            Ask(
                "sinple_rating_request", "rating_appreciate_your_feedback", "rating_do_like_playing",
                ("rate_game.title", "simple_rate_us_clicked", Rate), ("VEXA_SEND_FEEDBACK", "simple_feedback_clicked", AskForFeedback));
        }
        else
        {
            Ask(
                "rating_request", "rating_appreciate_your_feedback", "rating_do_like_playing",
                ("rating_yes", "like_clicked", AskForRating), ("rating_not_really", "dislike_clicked", AskForFeedback));
        }
    }

    private void AskForRating() => Ask(
        "rating_like", "thank_you", "rating_rate_game_description",
        ("rating_yeah_sure", "agreed_to_rate_us_clicked", Rate), ("no_thanks", "denied_to_rate_us_clicked", () => End(hasReviewed: false)));

    private void AskForFeedback() => Ask(
        "rating_dislike", "rating_sorry_to_hear", "rating_feedback_at",
        ("rating_will_do", "agreed_to_give_feedback_clicked", () => End(hasReviewed: false)),
        ("no_thanks", "denied_to_give_feedback_clicked", () => End(hasReviewed: false)));

    private void Rate()
    {
        End(hasReviewed: true);
        Application.Current.Desktop.Open(page);
    }

    private void End(bool hasReviewed) =>
        (_sequence, _isQualified, _lastRating, _hasReviewed) = (null, false, AntiCheatDateTime.UtcNow, hasReviewed);

    private void Ask(
        string screen, string title, string body, (string Text, string Action, Action OnClicked) left, (string Text, string Action, Action OnClicked) right) =>
        game.PopupManager.RequestInSequence(_sequence, new GenericPopupRequest(screen)
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key(title), Localization.Format(
                Localization.Key(body), Localization.Literal(QVBGameConstants.PlatformSpecificSupportEmailAddress)))
            .SetIcon(Resources.Pictures["ui-gameIcon"])
            .SetLeftButton(Localization.Key(left.Text), () => Answer(left.Action, left.OnClicked))
            .SetRightButton(Localization.Key(right.Text), () => Answer(right.Action, right.OnClicked)));

    private static void Answer(string action, Action onClicked)
    {
        AnalyticsEvents.LogEvent("rating_popup_action", ("rating_action", action));
        onClicked();
    }
}
