using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Dot's list for today: three quests, one more for doing them all, and what the shovels are for.</summary>
public sealed class DailyQuestsPopup : Popup<DailyQuestsPopupRequest>, IPopupTemplate
{
    private const float StarSize = 72;

    private readonly List<FlyingObject> _flyingStars = [];
    private Core.Game _game = null!;
    private DailyQuestsManager? _dailyQuestsManager;

    public required DateTimeTimerView TimerView { get; init; }

    public required AllDailyQuestsQuestItemView AllDailyQuestsQuestItemView { get; init; }

    public required IReadOnlyList<QuestItemView> DailyQuestItems { get; init; }

    public required DailyQuestsRareDecorationRewardView RareDecorationRewardView { get; init; }

    public override string AnalyticsScreenName => "quests_daily";

    public static Popup Create()
    {
        var (all, timer, decoration) =
            (AllDailyQuestsQuestItemView.Create(), Build.Timer(), DailyQuestsRareDecorationRewardView.Create());
        QuestItemView[] quests = [.. Enumerable.Range(0, DailyQuestsManager.MaxDailyQuests).Select(_ => QuestItemView.Create())];
        var popup = new DailyQuestsPopup
        {
            TimerView = timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words! }),
            AllDailyQuestsQuestItemView = all,
            DailyQuestItems = quests,
            RareDecorationRewardView = decoration,
        };
        foreach (var quest in quests)
            quest.CollectedEvent += popup.SendStar;
        popup.In(Build.Window(
            "dots_list",
            Tone.Blue,
            Build.Column(
                Build.Near,
                [
                    Build.Row(
                        Build.Near, all, Build.Spring(), Build.Column(4, Build.Small("new_quests_in").Quiet().Middle(), timer)),
                    .. quests,
                    decoration,
                ])));
        popup.Object.Add(new CurrencyAnimatorTargetFinder
        {
            Priority = 1,
            CurrencyTargets = { [CurrencyType.Shovel] = decoration.CurrencyAnimationTarget },
        });
        return popup;
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _game = stage.Game;
        _dailyQuestsManager = _game.Get<QuestsManager>().DailyQuestsManager;
        RareDecorationRewardView.Initialize(_game);
    }

    protected override void OnPopupOpen(DailyQuestsPopupRequest request)
    {
        _dailyQuestsManager!.DailyQuestsChangedEvent += ShowQuests;
        ShowQuests();
        RareDecorationRewardView.Show();
    }

    protected override void OnPopupClosed()
    {
        Release();
        base.OnPopupClosed();
    }

    protected override void OnDestroyed()
    {
        Release();
        base.OnDestroyed();
    }

    private void ShowQuests()
    {
        TimerView.StartTimer(_dailyQuestsManager!.EndTimestampUTC ?? AntiCheatDateTime.UtcNow);
        AllDailyQuestsQuestItemView.Initialize(_dailyQuestsManager.AllDailyQuestsQuest, _game);
        AllDailyQuestsQuestItemView.ShowStars();
        for (var index = 0; index < DailyQuestItems.Count; index++)
        {
            var isUsed = index < _dailyQuestsManager.DailyQuests.Count;
            DailyQuestItems[index].Object.IsActive = isUsed;
            if (isUsed)
                DailyQuestItems[index].Initialize(_dailyQuestsManager.DailyQuests[index], _game);
        }
    }

    private void SendStar(QuestItemBaseView quest)
    {
        var (star, flight) = (Build.Icon("experience", StarSize), new FlightTrack());
        star.Object.SetParent(Object);
        Placement.Of(star).IgnoresLayout = true;
        var flying = star.Object.Add(new FlyingObject
        {
            Flight = flight,
            Tweener = star.Object.Add(new Tweener(flight.Over(0.6f, Ease.InOut), Tween.Scale(0.4f, 1).Over(0.15f, Ease.BackOut))),
        });
        _flyingStars.Add(flying);
        var start = quest.Reward.Object.Rect.GetWorldRect().Centre;
        flying.PlayAnimation(new Vector3(start, 0), AllDailyQuestsQuestItemView.GetNextTarget().Transform, () =>
        {
            _flyingStars.Remove(flying);
            AllDailyQuestsQuestItemView.OnStarArrived();
        });
    }

    private void Release()
    {
        if (_dailyQuestsManager != null)
            _dailyQuestsManager.DailyQuestsChangedEvent -= ShowQuests;
        AllDailyQuestsQuestItemView.Deinitialize();
        foreach (var item in DailyQuestItems)
            item.Deinitialize();
        foreach (var star in _flyingStars)
            star.Object.Destroy();
        _flyingStars.Clear();
    }
}
