using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Shows today's three quests, the quest for completing all of them, and the next rare decoration.</summary>
public sealed class DailyQuestsPopup : Popup<DailyQuestsPopupRequest>
{
    private const float StarSize = 72;

    private readonly List<FlyingObject> _flyingStars = [];
    private readonly DailyQuestsManager _dailyQuestsManager;
    private readonly DateTimeTimerView _timer;
    private readonly AllDailyQuestsQuestItemView _allQuests;
    private readonly DailyQuestsRareDecorationRewardView _rareDecoration;

    public DailyQuestsPopup(GameStage stage)
    {
        _dailyQuestsManager = stage.Game.QuestsManager.DailyQuestsManager;
        (_allQuests, _rareDecoration) = (new AllDailyQuestsQuestItemView(stage.Game), new DailyQuestsRareDecorationRewardView(stage.Game));
        DailyQuestItems = [.. Enumerable.Range(0, DailyQuestsManager.MaxDailyQuests).Select(_ => new QuestItemView(stage.Game))];
        foreach (var quest in DailyQuestItems)
            quest.CollectAnimationFinishedEvent += SendStar;
        var timer = Build.Timer();
        _timer = timer.Object.Add(new DateTimeTimerView(timer.Words!));
        var top = Build.Row(Build.Near, _allQuests, Build.Spring(), Build.Column(4, Build.Small("new_quests_in").Quiet().Middle(), timer));
        this.In(Build.PopupFrame("dots_list", Tone.Blue, Build.Column(Build.Near, [top, .. DailyQuestItems, _rareDecoration])));
        Object.Add(new CurrencyAnimatorTargetFinder
        {
            Priority = 1,
            CurrencyTargets = { [CurrencyType.Shovel] = _rareDecoration.CurrencyAnimationTarget },
        });
    }

    public IReadOnlyList<QuestItemView> DailyQuestItems { get; }

    public override string AnalyticsScreenName => "quests_daily";

    protected override void OnPopupOpen(DailyQuestsPopupRequest request)
    {
        Listen(ShowQuests, on => _dailyQuestsManager.DailyQuestsChangedEvent += on, on => _dailyQuestsManager.DailyQuestsChangedEvent -= on);
        Listen(ShowTime, on => _dailyQuestsManager.RequiresAttentionChangedEvent += on, on => _dailyQuestsManager.RequiresAttentionChangedEvent -= on);
        ShowQuests();
        _rareDecoration.Show();
    }

    protected override void OnPopupClosed()
    {
        _allQuests.Deinitialize();
        foreach (var item in DailyQuestItems)
            item.Deinitialize();
        foreach (var star in _flyingStars)
            star.Object.Destroy();
        _flyingStars.Clear();
        base.OnPopupClosed();
    }

    private void ShowQuests()
    {
        ShowTime();
        _allQuests.Initialize(_dailyQuestsManager.AllDailyQuestsQuest);
        _allQuests.ShowStars();
        for (var index = 0; index < DailyQuestItems.Count; index++)
        {
            var isUsed = index < _dailyQuestsManager.DailyQuests.Count;
            DailyQuestItems[index].Object.IsActive = isUsed;
            if (isUsed)
                DailyQuestItems[index].Initialize(_dailyQuestsManager.DailyQuests[index]);
        }
    }

    private void ShowTime() => _timer.StartTimer(_dailyQuestsManager.EndTimestampUTC ?? AntiCheatDateTime.UtcNow);

    private void SendStar(QuestItemBaseView quest)
    {
        var star = Build.Icon("experience", StarSize);
        star.Object.SetParent(Object);
        Placement.Of(star).IgnoresLayout = true;
        var flying = new FlyingObject(star.Object, seconds: 0.6f);
        _flyingStars.Add(flying);
        var start = quest.Reward.Object.Rect.GetWorldRect().Centre;
        flying.PlayAnimation(new Vector3(start, 0), _allQuests.GetNextTarget().Transform, () =>
        {
            _flyingStars.Remove(flying);
            _allQuests.OnStarArrived();
        });
    }
}
