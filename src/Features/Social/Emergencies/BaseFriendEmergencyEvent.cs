using System.Collections;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>
/// An emergency on the island of another player: an intro dialog, a short game, and an outro dialog. It ends at once when the player leaves
/// the island.
/// </summary>
public abstract class BaseFriendEmergencyEvent
{
    /// <summary>Delay before the outro dialog, so that the player can see the result on the island.</summary>
    public const float OutroDelaySeconds = 1.2f;

    private readonly SocialFeaturesManager _social;
    private readonly GiftsProperties _gifts;
    private readonly FriendEmergenciesDialogManager _dialogManager;
    private readonly RestartableRoutine _preStart;

    protected BaseFriendEmergencyEvent(BaseFriendEmergencyProperties properties, Game game, Friend otherPlayer, VisitingIsland island)
    {
        Properties = properties;
        Game = game;
        OtherPlayer = otherPlayer;
        Island = island;
        _social = game.SocialFeaturesManager;
        _gifts = game.Properties.GiftsProperties;
        _dialogManager = game.FriendEmergenciesManager.DialogManager;
        game.IslandsManager.IslandChangedEvent += OnIslandChanged;
        PreStartEndTime = AntiCheatDateTime.UtcNow.AddSeconds(properties.PreStartDurationSeconds);
        _preStart = new RestartableRoutine(game.GameRoutineRunner, WaitForIntro);
        _preStart.StartRoutine(restartIfPlaying: true);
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
        Expired = 7,
    }

    public event Action? StateChangedEvent;

    /// <summary>Raised once, when the game is won and before the outro dialog shows the reward.</summary>
    public event Action<Reward>? RewardEarnedEvent;

    public BaseFriendEmergencyProperties Properties { get; }

    public FriendEmergencyType FriendEmergencyType => Properties.EventType;

    public bool IsEnabled => Properties.IsEnabled;

    /// <summary>The dialog that tells what has happened.</summary>
    public FriendEmergenciesDialogType IntroDialogType => GetDialogType("Intro");

    /// <summary>The dialog that explains what to do.</summary>
    public FriendEmergenciesDialogType TutorialDialogType => GetDialogType("Tutorial");

    public FriendEmergenciesDialogType SuccessDialogType => GetDialogType("Success");

    public FriendEmergenciesDialogType FailureDialogType => GetDialogType("Fail");

    /// <summary>If the intro dialog hasn't begun by then, the emergency ends.</summary>
    public DateTime PreStartEndTime { get; }

    /// <summary>The owner of the island.</summary>
    public Friend OtherPlayer { get; }

    public bool IsOtherPlayerAFriend => OtherPlayer.FriendStatus is EGameFriendStatus.Friends;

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

    /// <summary>Whether the emergency is between the beginning of the intro dialog and the end of the outro dialog.</summary>
    public bool HasStarted => CurrentState is >= EventState.IntroDialog and <= EventState.FailedOutroDialog;

    /// <summary>Whether the player has achieved anything, so that there is a reward.</summary>
    public abstract bool CompletedSuccessfully { get; }

    protected Game Game { get; }

    /// <summary>Whether nothing was left to do.</summary>
    protected abstract bool IsComplete { get; }

    public void StartIntroDialog()
    {
        if (CurrentState is not EventState.PreStart)
            return;
        _preStart.StopRoutine();
        IsometricGridView.TilesHidden = false;
        CurrentState = EventState.IntroDialog;
        _dialogManager.ShowIntroDialog(new(IntroDialogType, TutorialDialogType, OtherPlayer, OnIntroDialogFinished));
    }

    public void OnIntroDialogFinished() => StartPlaying();

    /// <summary>Ends the emergency without an outro dialog.</summary>
    public void OnDialogQuit() => StopEvent(showEndDialog: false);

    /// <summary>Ends the game, because the time is up or everything is done.</summary>
    /// <param name="showEndDialog">Whether to show the outro dialog and give the reward.</param>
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

    /// <summary>Returns what the player has earned so far, without the reward that friends share.</summary>
    public abstract Currencies GetRewards();

    /// <summary>Returns what both players get if they are friends.</summary>
    public Currencies GetSharedRewards(bool successful) => _gifts.GetGiftProperties(GetGiftType(successful))?.Reward ?? [];

    public bool CanShareRewardsWithOtherPlayer(bool successful) => _social.FriendsModule.CanSendGift(GetGiftType(successful), OtherPlayer);

    /// <summary>Sends the owner of the island their part, if that is possible now.</summary>
    public void ShareRewardsWithOtherPlayer(bool successful)
    {
        if (CanShareRewardsWithOtherPlayer(successful))
            _social.FriendsModule.SendGift(OtherPlayer, GetGiftType(successful));
    }

    /// <summary>Ends the emergency and unsubscribes from the game.</summary>
    public void Release()
    {
        Game.IslandsManager.IslandChangedEvent -= OnIslandChanged;
        EndEvent();
    }

    public virtual StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.SetEnum("State", CurrentState);
        return storage;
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

    /// <summary>Called once when the game ends or is interrupted.</summary>
    protected virtual void OnStopEvent()
    {
    }

    /// <summary>Called once when the emergency is over. Remove everything that it added to the island.</summary>
    protected virtual void OnEnded()
    {
    }

    private void ShowOutroDialog()
    {
        var isSuccess = CompletedSuccessfully;
        var (earned, shared) = (isSuccess ? GetRewards() : [], GetSharedRewards(isSuccess));
        CurrentState = isSuccess ? EventState.SuccessOutroDialog : EventState.FailedOutroDialog;
        if (isSuccess)
        {
            RewardEarnedEvent?.Invoke(new Reward(IsOtherPlayerAFriend ? earned + shared : earned));
            ShareRewardsWithOtherPlayer(successful: true);
        }
        var request = new FriendEmergenciesOutroDialogRequest(
            isSuccess ? SuccessDialogType : FailureDialogType, isSuccess, isPartial: !IsComplete, OtherPlayer, earned, shared, EndEvent);
        Game.GameRoutineRunner.Invoke(
            () =>
            {
                if (CurrentState is not EventState.Ended)
                    _dialogManager.ShowOutroDialog(request);
            },
            OutroDelaySeconds);
    }

    private FriendEmergenciesDialogType GetDialogType(string name) => Enum.Parse<FriendEmergenciesDialogType>($"{FriendEmergencyType}{name}");

    private FriendGiftType GetGiftType(bool successful) => successful ? Properties.SuccessFriendGiftType : Properties.PartialFriendGiftType;

    private IEnumerator WaitForIntro()
    {
        yield return new WaitUntilUTCDateTime(PreStartEndTime);
        StopEvent(showEndDialog: false);
    }

    private void EndEvent()
    {
        if (CurrentState is EventState.Ended)
            return;
        _preStart.StopRoutine();
        if (CurrentState <= EventState.Playing)
            OnStopEvent();
        OnEnded();
        _social.SocialStats.OnFriendEventPlayed(OtherPlayer.UserId);
        _dialogManager.AllowPopups();
        CurrentState = EventState.Ended;
        _dialogManager.CloseDialog();
    }

    private void OnIslandChanged(BaseIsland? island) => EndEvent();
}
