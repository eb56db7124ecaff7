using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>
/// One emergency on the island of another player: somebody explains it, the player plays, somebody thanks him. It ends at once when the
/// player leaves the island.
/// </summary>
public abstract class BaseFriendEmergencyEvent
{
    /// <summary>So long the player sees what he has done before anybody talks about it.</summary>
    public const float OutroDelaySeconds = 1.2f;

    private readonly BaseFriendEmergencyProperties _properties;
    private readonly SocialFeaturesManager _social;
    private readonly GiftsProperties _gifts;

    // Other popups wait until the player has time for them.
    private readonly PopupSequence _popupSequence = new(mayDisposeWhenEmpty: false);
    private PopupRequest? _dialog;

    protected BaseFriendEmergencyEvent(BaseFriendEmergencyProperties properties, Core.Game game, Friend otherPlayer, VisitingIsland island)
    {
        (_properties, Game, OtherPlayer, Island) = (properties, game, otherPlayer, island);
        (_social, _gifts) = (game.Get<SocialFeaturesManager>(), game.Properties.Get<GiftsProperties>());
        game.IslandsManager.IslandChangedEvent += OnIslandChanged;
    }

    public enum EventState
    {
        None = 0,
        PreStart = 1,
        IntroDialog = 2,
        Playing = 3,
        SuccessOutroDialog = 4,
        FailedOutroDialog = 5,
        Ended = 6,
    }

    public event Action? StateChangedEvent;

    /// <summary>Raised once, as soon as it is clear what the player has earned; he is told afterwards.</summary>
    public event Action<Reward>? RewardEarnedEvent;

    /// <summary>Whose island it is.</summary>
    public Friend OtherPlayer { get; }

    public VisitingIsland Island { get; }

    public EventState CurrentState
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            StateChangedEvent?.Invoke();
        }
    }
    = EventState.PreStart;

    /// <summary>From the first word to the last.</summary>
    public bool HasStarted => CurrentState is >= EventState.IntroDialog and <= EventState.FailedOutroDialog;

    /// <summary>Whether anything was achieved.</summary>
    public abstract bool CompletedSuccessfully { get; }

    protected Core.Game Game { get; }

    /// <summary>What is said before it begins: what has happened, then what to do.</summary>
    protected abstract FriendEmergencyIntro Intro { get; }

    /// <summary>What is said in the end, which may depend on how it went.</summary>
    protected abstract FriendEmergencyOutro Outro { get; }

    public void StartIntroDialog()
    {
        if (CurrentState is not EventState.PreStart)
            return;
        IsometricGridView.TilesHidden = false;
        CurrentState = EventState.IntroDialog;
        Say(new FriendEmergenciesIntroPopupRequest(Intro, OtherPlayer, StartPlaying));
        Game.PopupManager.RequestSequence(_popupSequence);
    }

    /// <summary>The player's time is over, or there is nothing left to do.</summary>
    /// <param name="showEndDialog">Without it nobody says anything, and nothing is earned.</param>
    public void StopEvent(bool showEndDialog)
    {
        if (CurrentState > EventState.Playing)
            return;
        if (!showEndDialog)
        {
            EndEvent();
            return;
        }
        OnStopEvent();
        ShowOutroDialog();
    }

    /// <summary>What the player has earned so far, without what friends share.</summary>
    public abstract Currencies GetRewards();

    /// <summary>Nobody plays it any more.</summary>
    public void Release()
    {
        Game.IslandsManager.IslandChangedEvent -= OnIslandChanged;
        EndEvent();
    }

    protected virtual void StartPlaying()
    {
        if (CurrentState is not EventState.IntroDialog)
            return;
        OnStartPlaying();
        CurrentState = EventState.Playing;
    }

    protected virtual void OnStartPlaying()
    {
    }

    /// <summary>Play is over, in whatever way. Called once.</summary>
    protected virtual void OnStopEvent()
    {
    }

    /// <summary>Nothing may remain on the island. Called once.</summary>
    protected virtual void OnEnded()
    {
    }

    private void ShowOutroDialog()
    {
        var isSuccess = CompletedSuccessfully;
        var isFriend = OtherPlayer.FriendStatus is EGameFriendStatus.Friends;
        var (earned, shared) = (isSuccess ? GetRewards() : [], GetSharedRewards(isSuccess));
        CurrentState = isSuccess ? EventState.SuccessOutroDialog : EventState.FailedOutroDialog;
        if (isSuccess)
        {
            RewardEarnedEvent?.Invoke(new Reward(isFriend ? earned + shared : earned));
            if (_social.FriendsModule.CanSendGift(_properties.SuccessFriendGiftType, OtherPlayer))
                _social.FriendsModule.SendGift(OtherPlayer, _properties.SuccessFriendGiftType);
        }
        var request = new FriendEmergenciesOutroPopupRequest(Outro, isSuccess, OtherPlayer, earned, shared, EndEvent);
        Game.GameRoutineRunner.Invoke(
            () =>
            {
                if (CurrentState is not EventState.Ended)
                    Say(request);
            },
            OutroDelaySeconds);
    }

    private void Say(PopupRequest dialog) => _popupSequence.AddRequest(_dialog = dialog);

    private Currencies GetSharedRewards(bool isSuccess) =>
        _gifts.GetGiftProperties(isSuccess ? _properties.SuccessFriendGiftType : _properties.PartialFriendGiftType)?.Reward ?? [];

    private void EndEvent()
    {
        if (CurrentState is EventState.Ended)
            return;
        if (CurrentState <= EventState.Playing)
            OnStopEvent();
        OnEnded();
        _social.SocialStats.OnFriendEventPlayed(OtherPlayer.UserId);
        _popupSequence.SetDisposable();
        CurrentState = EventState.Ended;
        if (_dialog != null)
            Game.PopupManager.RemovePopupRequest(_dialog, instant: true);
    }

    private void OnIslandChanged(BaseIsland? island) => EndEvent();
}
