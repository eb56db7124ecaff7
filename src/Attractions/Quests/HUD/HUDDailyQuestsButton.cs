using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Leads to the quests of the day. The stars on it are those that are done, its badge says that there is something to take or to see.</summary>
public sealed class HUDDailyQuestsButton : HUDButton, IHUDPart
{
    private readonly DailyQuestsManager _dailyQuestsManager;
    private readonly StarRow _stars = Build.Stars(size: 28);
    private readonly DateTimeTimerView _timer;
    private Quest? _allDailyQuestsQuest;

    public HUDDailyQuestsButton(GameStage stage)
        : base("quests", note: "dots_list")
    {
        _dailyQuestsManager = stage.Game.Get<QuestsManager>().DailyQuestsManager;
        Button.With(_stars, 0.5f, 0.7f);
        _timer = AddTimer();
        Button.Clicked += () =>
        {
            stage.Game.PopupManager.RequestSinglePopup(new DailyQuestsPopupRequest());
            _dailyQuestsManager.SetHasShownHUDBadge();
        };
        OnDailyQuestsChanged();
        UpdateBadge();
    }

    public static HUDPlace Place => new(HUDCorner.Offers, 10, HUDRegionType.Quests);

    protected override void OnCreated()
    {
        _dailyQuestsManager.DailyQuestsChangedEvent += OnDailyQuestsChanged;
        _dailyQuestsManager.RequiresAttentionChangedEvent += UpdateBadge;
    }

    protected override void OnDestroyed()
    {
        _dailyQuestsManager.DailyQuestsChangedEvent -= OnDailyQuestsChanged;
        _dailyQuestsManager.RequiresAttentionChangedEvent -= UpdateBadge;
        Follow(null);
    }

    private void OnDailyQuestsChanged()
    {
        Follow(_dailyQuestsManager.AllDailyQuestsQuest);
        UpdateStars();
    }

    private void Follow(Quest? quest)
    {
        _allDailyQuestsQuest?.StateChangedEvent -= OnStateChanged;
        _allDailyQuestsQuest?.ProgressChangedEvent -= OnProgressChanged;
        _allDailyQuestsQuest = quest;
        quest?.StateChangedEvent += OnStateChanged;
        quest?.ProgressChangedEvent += OnProgressChanged;
    }

    private void OnStateChanged(QuestState previous, QuestState state) => UpdateStars();

    private void OnProgressChanged(long old, long progress) => UpdateStars();

    private void UpdateStars()
    {
        _stars.Show((int)_allDailyQuestsQuest!.Progress);
        _timer.Object.IsActive = !_dailyQuestsManager.AreAllQuestsCompleted;
        _timer.StartTimer(_dailyQuestsManager.EndTimestampUTC ?? AntiCheatDateTime.UtcNow);
    }

    private void UpdateBadge() => Badge.Object.IsActive = _dailyQuestsManager.RequiresAttention;
}
