using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Shows a weekly challenge as a card, with buttons for discarding it and for paying to complete it.</summary>
public sealed class WeeklyChallengeView : QuestItemBaseView
{
    public const float Width = 312, Height = 616;

    private readonly BuildingPicture _picture = Build.Picture();
    private readonly ProgressBarWithText _progress = Build.Progress();
    private readonly QVBButton _showMe = Build.Button("show_me", Tone.Blue).Align(CrossAlignment.Fill);
    private readonly IconLabel _laps = CurrencyPicture.On(Build.Reward(size: 88), CurrencyType.WeeklyChallengeEventScore);
    private readonly FrameViewWithHeader _card;

    public WeeklyChallengeView(Game game)
        : base(game, rewardSize: 76, badgeSize: 56)
    {
        // Some pictures, such as those of children and signs, are small and have to be enlarged more than usual.
        _picture.MaxScale = 4;

        // The rewards are in the upper corners.
        _picture.HeightShare = 0.8f;
        var otherActions = Build.Row(Build.Tight, DiscardButton, SkipButton.High(60).Grow());
        var actions = Build.Column(Build.Tight, ClaimButton.Align(CrossAlignment.Fill), _showMe, otherActions);
        _card = Build.Card(default, Tone.Blue, _picture, _progress.Wide(262), actions).WithLongTitle().Wide(Width).High(Height);
        _card.With(_laps, 0.84f, 0.18f).With(Reward, 0.17f, 0.18f);
        _laps.Object.Add(CurrencyAnimationSource);
        _showMe.Clicked += () => (Quest as WeeklyChallenge)?.QuestActions?.Perform();
        _card.Object.Add(this);
    }

    public QVBButton DiscardButton { get; } = Build.IconButton("refresh", Tone.Gray, 60);

    public CurrencyButton SkipButton { get; } = Build.Price();

    protected override QVBText DescriptionText => _card.Name;

    protected override void ShowQuest()
    {
        base.ShowQuest();
        var challenge = (WeeklyChallenge)Quest!;
        var (isAchieved, isOpen) = (challenge.State == QuestState.Achieved, challenge.State == QuestState.InProgress);
        _card.Style = QuestFrameStyleAssetCollection.GetAsset(challenge.State).CardStyle;
        _card.IsChosen = isAchieved;
        QuestIconAssetCollection.Show(_picture, challenge.QuestType);
        _laps.Words!.LocalizedString = Localization.Integer(challenge.EventReward.Value, NumberFormatting.PlusX);
        _showMe.Object.IsActive = isOpen && challenge.QuestActions != null;
        DiscardButton.Object.IsActive = SkipButton.Object.IsActive = isOpen;
        SkipButton.Initialize(challenge.SkipPrice, Game.Balance);
        UpdateProgress();
    }

    protected override void UpdateProgress() => _progress.SetProgress(Math.Min(Quest!.Progress, Quest.TargetAmount), Quest.TargetAmount);
}
