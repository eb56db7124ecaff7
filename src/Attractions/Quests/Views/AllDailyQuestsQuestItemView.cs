using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>The quest for doing all others of the day: a star for each of them, which flies there when its reward is taken.</summary>
public sealed class AllDailyQuestsQuestItemView : QuestItemBaseView
{
    private readonly StarRow _stars = Build.Stars(size: 72);
    private readonly QVBText _remark = Build.Body().Quiet();
    private readonly Image _done = Build.Icon("done", 64);
    private int _starsShown;
    private int _starsSent;

    public AllDailyQuestsQuestItemView(Core.Game game)
        : base(game)
    {
        Reward.Object.Add(CurrencyAnimationSource);
        Build.Row(Build.Near, _stars, Build.Column(2, DescriptionText, _remark), Reward.Wide(104), ClaimButton.AtLeast(180), _done)
            .Object.Add(this);
    }

    protected override QVBText DescriptionText { get; } = Build.Strong();

    /// <summary>As many stars as quests are done.</summary>
    public void ShowStars()
    {
        _starsShown = _starsSent = (int)Quest!.Progress;
        _stars.Show(_starsShown);
    }

    /// <summary>Where the next star flies.</summary>
    public Image GetNextTarget() => _stars.Stars[Math.Min(_starsSent++, _stars.Stars.Count - 1)];

    public void OnStarArrived() => _stars.Show(++_starsShown);

    protected override void UpdateLook()
    {
        base.UpdateLook();
        _remark.LocalizedString = new TextLine(Quest!.Description, 1);
        _done.Object.IsActive = Quest.State == QuestState.Completed;
    }
}
