using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Device;

/// <summary>
/// Asks the player to rate the game, at a moment when no popup is open, after a server has sent a new token for it. Players aren't asked if
/// there is no server, or no page where they could rate the game.
/// </summary>
public sealed class RatingRequester(StorageDictionary storage, Game game, string page) : IGameFeature<RatingRequester>
{
    private const string TokensKey = "adjust_tokens", FeedbackText = "rating_feedback_at";

    private readonly RatingRequesterProperties _properties = game.Properties.RatingRequesterProperties;
    private readonly HashSet<string> _tokens = storage.GetHashSet<string>("tokens");
    private PopupSequence? _sequence;

    /// <summary>Raised when the player becomes qualified.</summary>
    public event Action? QualifiedForRatingChangedEvent;

    public static string StorageKey => "RatingRequester";

    /// <summary>Whether the player should be asked at the next opportunity.</summary>
    public bool QualifiedForRating { get; private set; } = storage.Get("qualified", false);

    /// <summary>When the player has last answered.</summary>
    public DateTime LastRatingRequest { get; private set; } = storage.GetPastDateTime("lastRating", DateTime.MinValue);

    public bool HasReviewed { get; private set; } = storage.Get("hasReviewed", false);

    public bool IsShowingRatingRequest => _sequence != null;

    public bool CanRequestPopup =>
        page != "" && !game.PopupManager.IsShowingPopup && !game.WorldMap.IsVisible
        && (!HasReviewed || (AntiCheatDateTime.UtcNow - LastRatingRequest).TotalDays >= _properties.DelayAfterRatingDays)
        && !IsShowingRatingRequest && QualifiedForRating
        && game.GameState.SecondsPlayedInThisSession >= _properties.MinimumSessionLengthSeconds
        && game.XPLevel.Level >= _properties.MinimumLevel && !game.TutorialIntermediary.HasActiveTutorial;

    public static RatingRequester Create(StorageDictionary node, Game game) => new(node, game, QVBGameConstants.UpdateUrl);

    public void OnGameStarted()
    {
        game.GameServer.WebService.PullRequestCompletedEvent += Qualify;
        QualifiedForRatingChangedEvent += TryRequestRating;
        game.PopupManager.PopupClosedEvent += (_, _) => TryRequestRating();
        game.WorldMap.VisibilityChangedEvent += _ => TryRequestRating();
        Qualify(game.GameServer.WebService.Properties);
    }

    public void Release() => game.GameServer.WebService.PullRequestCompletedEvent -= Qualify;

    public StorageDictionary Serialize()
    {
        storage.Set("tokens", _tokens);
        storage.Set("qualified", QualifiedForRating);
        storage.SetDateTime("lastRating", LastRatingRequest);
        storage.Set("hasReviewed", HasReviewed);
        return storage;
    }

    /// <summary>Asks the player if they may be asked now.</summary>
    public void TryRequestRating()
    {
        if (CanRequestPopup)
            RequestRating();
    }

    public void RequestRating()
    {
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

    private void Qualify(IReadOnlyDictionary<string, string> properties)
    {
        if (!properties.TryGetValue(TokensKey, out var tokens))
            return;
        foreach (var token in tokens.Split(','))
        {
            if (_tokens.Add(token) && !QualifiedForRating)
            {
                QualifiedForRating = true;
                QualifiedForRatingChangedEvent?.Invoke();
            }
        }
    }

    private void AskForRating() => Ask(
        "rating_like", "thank_you", "rating_rate_game_description",
        ("rating_yeah_sure", "agreed_to_rate_us_clicked", Rate), ("no_thanks", "denied_to_rate_us_clicked", () => End(hasReviewed: false)));

    private void AskForFeedback() => Ask(
        "rating_dislike", "rating_sorry_to_hear", FeedbackText,
        ("rating_will_do", "agreed_to_give_feedback_clicked", () => End(hasReviewed: false)),
        ("no_thanks", "denied_to_give_feedback_clicked", () => End(hasReviewed: false)));

    private void Rate()
    {
        End(hasReviewed: true);
        Application.Current.Desktop.Open(page);
    }

    private void End(bool hasReviewed)
    {
        _sequence = null;
        QualifiedForRating = false;
        LastRatingRequest = AntiCheatDateTime.UtcNow;
        HasReviewed = hasReviewed;
    }

    private void Ask(
        string screen, string title, string body, (string Text, string Action, Action OnClicked) left, (string Text, string Action, Action OnClicked) right) =>
        game.PopupManager.RequestInSequence(_sequence, new GenericPopupRequest(screen)
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key(title), Localization.Format(
                Localization.Key(body),
                body == FeedbackText
                    ? Localization.Literal(QVBGameConstants.PlatformSpecificSupportEmailAddress)
                    : QVBUtilities.GameTitleLocalization))
            .SetIcon(UISpriteAssetCollection.GetAsset(UISpriteType.GameIcon))
            .SetLeftButton(Localization.Key(left.Text), () => Answer(left.Action, left.OnClicked))
            .SetRightButton(Localization.Key(right.Text), () => Answer(right.Action, right.OnClicked)));

    private static void Answer(string action, Action onClicked)
    {
        Analytics.RatingAction(action);
        onClicked();
    }
}
