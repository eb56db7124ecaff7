using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>
/// HUD button that opens the daily quests. Its stars show how many are completed, and a badge shows that there is a reward or something
/// new.
/// </summary>
public sealed class HUDDailyQuestsButton : HUDButton, IHUDPart
{
    private readonly DailyQuestsManager _dailyQuestsManager;
    private readonly StarRow _stars = Build.Stars(size: 28);
    private readonly DateTimeTimerView _timer;

    public HUDDailyQuestsButton(GameStage stage)
        : base("quests", note: "dots_list")
    {
        var manager = _dailyQuestsManager = stage.Game.QuestsManager.DailyQuestsManager;
        Button.With(_stars, 0.5f, 0.7f);
        _timer = AddTimer();
        Button.Clicked += () =>
        {
            AudioManager.PlayClip(Clip.ButtonClick);
            stage.Game.PopupManager.RequestSinglePopup(new DailyQuestsPopupRequest());
            manager.SetHasShownHUDBadge();
        };
        Listen(OnDailyQuestsChanged, on => manager.DailyQuestsChangedEvent += on, on => manager.DailyQuestsChangedEvent -= on);
        Listen(UpdateBadge, on => manager.RequiresAttentionChangedEvent += on, on => manager.RequiresAttentionChangedEvent -= on);
        KeepListening();
        OnDailyQuestsChanged();
        UpdateBadge();
    }

    public static HUDPlacement Place => new(HUDCorner.Offers, 10, HUDRegionType.Quests);

    private void OnDailyQuestsChanged()
    {
        StopListening();
        var all = _dailyQuestsManager.AllDailyQuestsQuest;
        Listen<Action<QuestState, QuestState>>(OnStateChanged, on => all.StateChangedEvent += on, on => all.StateChangedEvent -= on);
        Listen<Action<long, long>>(OnProgressChanged, on => all.ProgressChangedEvent += on, on => all.ProgressChangedEvent -= on);
        UpdateStars();
    }

    private void OnStateChanged(QuestState previous, QuestState state) => UpdateStars();

    private void OnProgressChanged(long old, long progress) => UpdateStars();

    private void UpdateStars()
    {
        _stars.Show((int)_dailyQuestsManager.AllDailyQuestsQuest.Progress);
        _timer.Object.IsActive = !_dailyQuestsManager.AreAllQuestsCompleted;
        _timer.StartTimer(_dailyQuestsManager.EndTimestampUTC ?? AntiCheatDateTime.UtcNow);
    }

    private void UpdateBadge() => Badge.Object.IsActive = _dailyQuestsManager.RequiresAttention;
}
