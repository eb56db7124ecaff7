using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Shows a quest as a row of a list.</summary>
public sealed class QuestItemView : QuestItemBaseView
{
    public const float Height = 132;

    private const float ButtonWidth = 214;

    private readonly QuestIconView _questIcon = new(size: 84);
    private readonly QVBText _remark = Build.Small().Quiet();
    private readonly ProgressBarWithText _progress = Build.Progress(height: 28);
    private readonly Image _done = Build.Icon("done", 64);
    private readonly Surface _ground;

    public QuestItemView(Game game)
        : base(game)
    {
        var row = Build.Row(
            Build.Far,
            _questIcon,
            Build.Column(2, DescriptionText, _remark, _progress).Grow(),
            Reward.Wide(104),
            ClaimButton.Wide(ButtonWidth).Centred(),
            _done.Centred());
        var frame = Build.Framed(Surfaces.Well, row, new Insets(Build.Far, Build.Tight, Build.Far, 12)).High(Height);
        _ground = frame.Object.Get<Surface>()!;
        _ground.CatchesPointer = true;
        Reward.Object.Add(CurrencyAnimationSource);
        frame.Object.Add(this);
    }

    protected override QVBText DescriptionText { get; } = Build.Strong();

    protected override void ShowQuest()
    {
        base.ShowQuest();
        _questIcon.Initialize(Quest!.QuestType);
        _remark.LocalizedString = new TextLine(Quest.Description, 1);
        _ground.Style = QuestFrameStyleAssetCollection.GetAsset(Quest.State).RowStyle;
        _done.Object.IsActive = Quest.State == QuestState.Completed;
        UpdateProgress();
    }

    protected override void UpdateProgress() => _progress.SetProgress(Math.Min(Quest!.Progress, Quest.TargetAmount), Quest.TargetAmount);
}
