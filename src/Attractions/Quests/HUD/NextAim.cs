using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Whoever has done all that the day asked of him hears in quiet moments what is nearly done on Grandmother's list, each thing once.</summary>
public sealed class NextAim : Component
{
    private const float LeastProgress = 0.5f;

    private readonly DailyQuestsManager _daily;
    private readonly OngoingQuestsManager _ongoing;
    private readonly QuietMoments _moments;
    private readonly Component _list;
    private readonly HashSet<(string Quest, long Target)> _told = [];
    private HUDHint? _hint;

    /// <param name="list">What leads to the list.</param>
    public NextAim(Core.Game game, Component list)
    {
        var quests = game.Get<QuestsManager>();
        (_daily, _ongoing, _moments, _list) = (quests.DailyQuestsManager, quests.OngoingQuestsManager, game.Get<QuietMoments>(), list);
        Listen(TryTell, on => _daily.RequiresAttentionChangedEvent += on, on => _daily.RequiresAttentionChangedEvent -= on);
        Listen(TryTell, on => _ongoing.QuestCollectedEvent += on, on => _ongoing.QuestCollectedEvent -= on);
    }

    protected override void OnEnabled() => TryTell();

    protected override void OnDisabled() => _moments.GiveUp(TryTell);

    private void TryTell()
    {
        if (!Object.IsActiveInScene || !_daily.AreAllQuestsCompleted || FindNearest() is not { } aim
            || !_moments.TryTake(TryTell, Occasion.Invitation))
            return;
        _told.Add((aim.Identifier, aim.TargetAmount));
        HUDHint.Explain(
            _list,
            Localization.Format(
                Localization.Key("next_aim"), new TextLine(aim.Description, 0), Localization.Integer(aim.TargetAmount - aim.Progress)),
            ref _hint,
            isPassing: true);
        TryTell();
    }

    private Quest? FindNearest() => _ongoing.OngoingQuests
        .Where(quest => quest.State is QuestState.InProgress && quest.ProgressPercent >= LeastProgress
            && !_told.Contains((quest.Identifier, quest.TargetAmount)))
        .MaxBy(quest => quest.ProgressPercent);
}
