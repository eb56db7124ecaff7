using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>A quest in a list.</summary>
public sealed class QuestItemView : QuestItemBaseView
{
    public const float Height = 132;

    public static readonly Template<QuestItemView> Template = new(Create);

    private const float ButtonWidth = 214;

    public required Surface Ground { get; init; }

    public required Image Icon { get; init; }

    /// <summary>What people say about it.</summary>
    public required QVBText RemarkText { get; init; }

    public required ProgressBarWithText ProgressBar { get; init; }

    public required QVBButton ShowMeButton { get; init; }

    public required Image CompletedIcon { get; init; }

    public static QuestItemView Create()
    {
        var (icon, name, remark, bar) = (Build.Icon("", 84), Build.Strong(), Build.Small().Quiet(), Build.Progress(height: 28));
        var (reward, badge, done) = (Build.Reward(size: 84), Build.Burst(size: 64), Build.Icon("done", 64));
        var claim = Build.Button("collect").Wide(ButtonWidth);
        var showMe = Build.Button("show_me", Tone.Blue).Wide(ButtonWidth);
        var row = Build.Row(
            Build.Far,
            icon,
            Build.Column(2, name, remark, bar).Grow(),
            reward.With(badge, 0.95f, 0.1f).Wide(104),
            Build.Row(0, claim, showMe, done).Wide(ButtonWidth));
        var frame = Build.Framed(Surfaces.Well, row, new Insets(Build.Far, Build.Tight, Build.Far, 12)).High(Height);
        var view = frame.Object.Add(new QuestItemView
        {
            Ground = frame.Object.Get<Surface>()!,
            Icon = icon,
            DescriptionText = name,
            RemarkText = remark,
            ProgressBar = bar,
            Reward = reward,
            ExtraXpBadge = badge,
            ClaimButton = claim,
            ShowMeButton = showMe,
            CompletedIcon = done,
            CurrencyAnimationSource = reward.Object.Add(new CurrencyAnimationSource()),
        });
        claim.Clicked += view.OnClaimRewardClicked;
        showMe.Clicked += view.OnShowMeClicked;
        return view;
    }

    protected override void UpdateLook()
    {
        base.UpdateLook();
        Icon.Sprite = QuestIcons.Get(Quest!.QuestType);
        RemarkText.LocalizedString = new TextLine(Quest.Description, 1);
        Ground.Style = Quest.State == QuestState.Achieved ? Surfaces.Ready : Surfaces.Well;
        ShowMeButton.Object.IsActive = Quest is { State: QuestState.InProgress, QuestActions: not null };
        CompletedIcon.Object.IsActive = Quest.State == QuestState.Completed;
        UpdateProgress();
    }

    protected override void UpdateProgress() =>
        ProgressBar.SetProgress(Math.Min(Quest!.Progress, Quest.TargetAmount), Quest.TargetAmount);
}
