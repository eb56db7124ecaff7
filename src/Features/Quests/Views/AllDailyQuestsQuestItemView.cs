using System.Collections;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>
/// Shows the quest for completing all daily quests, with a star for each of them. The star flies here when the player collects a reward.
/// </summary>
public sealed class AllDailyQuestsQuestItemView : QuestItemBaseView
{
    private readonly QuestItemStar[] _stars = [new(), new(), new()];
    private readonly QVBText _remark = Build.Body().Quiet();
    private readonly Image _done = Build.Icon("done", 64);
    private readonly RestartableRoutine _filling;
    private int _starsShown;
    private int _starsSent;

    public AllDailyQuestsQuestItemView(Game game)
        : base(game)
    {
        _filling = new RestartableRoutine(this, UpdateWhenFilled);
        Reward.Object.Add(CurrencyAnimationSource);
        Build.Row(Build.Near, Build.Row(0, [.. _stars]), Build.Column(2, DescriptionText, _remark), Reward.Wide(104), ClaimButton.AtLeast(180), _done)
            .Object.Add(this);
    }

    protected override QVBText DescriptionText { get; } = Build.Strong();

    /// <summary>Shows a star for each completed quest, without an animation.</summary>
    public void ShowStars()
    {
        _starsShown = _starsSent = (int)Quest!.Progress;
        foreach (var (index, star) in _stars.Index())
            star.Initialize(index < _starsShown);
    }

    /// <summary>Gets the star to which the next flying star moves.</summary>
    public QuestItemStar GetNextTarget() => _stars[Math.Min(_starsSent++, _stars.Length - 1)];

    public void OnStarArrived()
    {
        _starsShown++;
        foreach (var (index, star) in _stars.Index())
            star.UpdateLook(index < _starsShown);
        if (_starsShown == Quest?.Progress)
            _filling.StartRoutine(restartIfPlaying: true);
    }

    // When the quest is achieved, the button appears only after the animation of the last star.
    protected override void OnStateChanged(QuestState previous, QuestState state)
    {
        if ((previous, state) is not (QuestState.InProgress, QuestState.Achieved))
            base.OnStateChanged(previous, state);
    }

    protected override void ShowQuest()
    {
        base.ShowQuest();
        _remark.LocalizedString = new TextLine(Quest!.Description, 1);
        _done.Object.IsActive = Quest.State == QuestState.Completed;
    }

    private IEnumerator UpdateWhenFilled()
    {
        yield return new WaitUntil(() => !_stars[^1].FillTweener.IsPlaying);
        if (Quest != null)
            UpdateLook();
    }
}
