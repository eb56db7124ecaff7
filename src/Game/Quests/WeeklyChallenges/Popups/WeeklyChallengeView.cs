using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>A challenge as a card: what to do, what it pays, and two ways out for those who don't want to.</summary>
public sealed class WeeklyChallengeView : QuestItemBaseView
{
    public const float Width = 312, Height = 616;

    public required Card Card { get; init; }

    public required House House { get; init; }

    public required ProgressBarWithText ProgressBar { get; init; }

    public required QVBButton ShowMeButton { get; init; }

    public required QVBButton DiscardButton { get; init; }

    public required CurrencyButton SkipButton { get; init; }

    /// <summary>The laps.</summary>
    public required Sign EventReward { get; init; }

    public static WeeklyChallengeView Create()
    {
        var (house, bar) = (Build.House(), Build.Progress());

        // Some tasks are about children and signs.
        house.Largest = 4;
        var (claim, showMe) = (Build.Button("collect").Stand(Stand.Fill), Build.Button("show_me", Tone.Blue).Stand(Stand.Fill));
        var (discard, skip) = (Build.Tool("refresh", Tone.Gray, 60), Build.Price());
        var ways = Build.Row(Build.Tight, discard, skip.High(60).Grow());
        var card = Build.Card(default, Tone.Blue, house, bar.Wide(262), Build.Column(Build.Tight, claim, showMe, ways)).Wide(Width).High(Height);
        var (laps, reward, badge) = (Build.Reward("stopwatch", size: 88), Build.Reward(size: 76), Build.Burst(size: 56));
        card.With(laps, 0.84f, 0.18f).With(reward.With(badge, 0.95f, 0.1f), 0.17f, 0.18f);
        var view = card.Object.Add(new WeeklyChallengeView
        {
            Card = card,
            House = house,
            DescriptionText = card.Name,
            ProgressBar = bar,
            Reward = reward,
            EventReward = laps,
            ExtraXpBadge = badge,
            ClaimButton = claim,
            ShowMeButton = showMe,
            DiscardButton = discard,
            SkipButton = skip,
            CurrencyAnimationSource = laps.Object.Add(new CurrencyAnimationSource()),
        });
        claim.Clicked += view.OnClaimRewardClicked;
        showMe.Clicked += view.OnShowMeClicked;
        return view;
    }

    protected override void UpdateLook()
    {
        base.UpdateLook();
        var challenge = (WeeklyChallenge)Quest!;
        var (isAchieved, isOpen) = (challenge.State == QuestState.Achieved, challenge.State == QuestState.InProgress);
        Card.Look = CardLook.Of(isAchieved ? Tone.Green : Tone.Blue, hasLawn: true);
        Card.IsChosen = isAchieved;
        QuestIcons.Show(House, challenge.QuestType);
        EventReward.Words!.LocalizedString = Localization.Integer(challenge.EventReward.Value, NumberFormatting.PlusX);
        ShowMeButton.Object.IsActive = isOpen && challenge.QuestActions != null;
        DiscardButton.Object.IsActive = SkipButton.Object.IsActive = isOpen;
        SkipButton.Initialize(challenge.SkipPrice, Game.Balance);
        UpdateProgress();
    }

    protected override void UpdateProgress() =>
        ProgressBar.SetProgress(Math.Min(Quest!.Progress, Quest.TargetAmount), Quest.TargetAmount);
}
