using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>The quest for doing all others of the day: a star for each of them, which flies there when its reward is taken.</summary>
public sealed class AllDailyQuestsQuestItemView : QuestItemBaseView
{
    private int _starsShown;
    private int _starsSent;

    public required StarRow Stars { get; init; }

    public required QVBText RemarkText { get; init; }

    public required Image CompletedIcon { get; init; }

    public static AllDailyQuestsQuestItemView Create()
    {
        var (stars, name, remark) = (Build.Stars(size: 72), Build.Strong(), Build.Body().Quiet());
        var (reward, badge, done, claim) =
            (Build.Reward(size: 84), Build.Burst(size: 64), Build.Icon("done", 64), Build.Button("collect").AtLeast(180));
        var row = Build.Row(
            Build.Near, stars, Build.Column(2, name, remark), reward.With(badge, 0.95f, 0.1f).Wide(104), claim, done);
        var view = row.Object.Add(new AllDailyQuestsQuestItemView
        {
            Stars = stars,
            DescriptionText = name,
            RemarkText = remark,
            Reward = reward,
            ExtraXpBadge = badge,
            ClaimButton = claim,
            CompletedIcon = done,
            CurrencyAnimationSource = reward.Object.Add(new CurrencyAnimationSource()),
        });
        claim.Clicked += view.OnClaimRewardClicked;
        return view;
    }

    /// <summary>As many stars as quests are done.</summary>
    public void ShowStars()
    {
        _starsShown = _starsSent = (int)Quest!.Progress;
        Stars.Show(_starsShown);
    }

    /// <summary>Where the next star flies.</summary>
    public Image GetNextTarget() => Stars.Stars[Math.Min(_starsSent++, Stars.Stars.Count - 1)];

    public void OnStarArrived() => Stars.Show(++_starsShown);

    protected override void UpdateLook()
    {
        base.UpdateLook();
        RemarkText.LocalizedString = new TextLine(Quest!.Description, 1);
        CompletedIcon.Object.IsActive = Quest.State == QuestState.Completed;
    }
}
