using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Base of the views that show a quest and its reward.</summary>
public abstract class QuestItemBaseView : Component
{
    private readonly SpawnedCurrencyParticles _burst;
    private readonly Tweener _collectTweener;

    protected QuestItemBaseView(Game game, float rewardSize = 84, float badgeSize = 64)
    {
        Game = game;
        Reward = Build.Reward(size: rewardSize);
        ExtraXpBadge = Build.Burst(size: badgeSize);
        Reward.With(ExtraXpBadge, 0.95f, 0.1f);
        _burst = new SpawnedCurrencyParticles(Reward);
        _collectTweener = Reward.Object.Add(new Tweener(Tween.Scale(1, 1.3f).Over(0.3f, Ease.ThereAndBack)));
        _collectTweener.FinishedPlaying += _ => OnCollectAnimationFinished();
        ClaimButton.Clicked += OnClaimRewardClicked;
        ClaimButton.Breathe();
    }

    /// <summary>Raised when the player has collected the reward, and its animation has ended.</summary>
    public event Action<QuestItemBaseView>? CollectAnimationFinishedEvent;

    public IconLabel Reward { get; }

    public QVBButton ClaimButton { get; } = Build.Button("collect");

    protected abstract QVBText DescriptionText { get; }

    protected TextBadge ExtraXpBadge { get; }

    /// <summary>Marks the object from which the reward flies. Subclasses add it to that object.</summary>
    protected CurrencyAnimationSource CurrencyAnimationSource { get; } = new();

    protected IQuest? Quest { get; private set; }

    /// <summary>Whether the player has collected a reward of the quest since the view shows it.</summary>
    protected bool HasCollected { get; private set; }

    protected Game Game { get; }

    public void Initialize(IQuest quest)
    {
        Deinitialize();
        (Quest, HasCollected) = (quest, false);
        CurrencyAnimationSource.Initialize(quest);
        Listen(OnStateChanged, on => quest.StateChangedEvent += on, on => quest.StateChangedEvent -= on);
        Listen(UpdateLook, on => quest.RewardChangedEvent += on, on => quest.RewardChangedEvent -= on);
        Listen(OnProgressChanged, on => quest.ProgressChangedEvent += on, on => quest.ProgressChangedEvent -= on);
        UpdateLook();
    }

    public void Deinitialize()
    {
        if (Quest == null)
            return;
        StopListening();
        CurrencyAnimationSource.Deinitialize();
        Quest = null;
    }

    /// <summary>Shows by how much an event multiplies the reward, if that is experience.</summary>
    public void SetDoubleXpIcon(decimal multiplier)
    {
        if (multiplier > 1 && Quest?.Reward.Currency.IsMatchingName(CurrencyType.XP) == true)
            ExtraXpBadge.ShowMultiplier(multiplier, animated: false);
        else
            ExtraXpBadge.Hide();
    }

    /// <summary>Shows the state of the quest. While the player collects the reward, it waits until the animation has ended.</summary>
    protected void UpdateLook()
    {
        if (Quest != null && !_collectTweener.IsPlaying)
            ShowQuest();
    }

    protected override void OnDisabled() => _collectTweener.StopAndReset();

    protected virtual void ShowQuest()
    {
        var currency = Quest!.Reward.Currency;
        DescriptionText.LocalizedString = new TextLine(Quest.Description, 0);
        DescriptionText.Colour = Colour.White.WithAlpha(QuestFrameStyleAssetCollection.GetAsset(Quest.State).DescriptionTextStyleAlpha);
        Reward.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Default);
        Reward.Words!.LocalizedString = Localization.Integer(currency.Value);
        ClaimButton.IsInteractable = Quest.State == QuestState.Achieved;

        // The button stays after it was clicked, so that the next click doesn't hit another button in its place.
        ClaimButton.Object.IsActive = ClaimButton.IsInteractable || (HasCollected && Quest.State == QuestState.InProgress);
        ClaimButton.Texts[0].LocalizedString = Localization.Key(Quest.Reward.IsMultiplied ? "collect" : "open_reward");
        SetDoubleXpIcon(Game.Sales.GetXPMultiplier());
    }

    protected virtual void UpdateProgress()
    {
    }

    protected virtual void OnStateChanged(QuestState previous, QuestState state) => UpdateLook();

    // If a video can raise the reward, a popup offers that first.
    private void OnClaimRewardClicked()
    {
        if (Quest is not { State: QuestState.Achieved } quest)
            return;
        if (!quest.Reward.IsMultiplied)
        {
            quest.IsOpened = true;
            Game.PopupManager.RequestInActiveSequence(
                new CollectVideoMultipliedRewardPopupRequest(quest.Reward, () => Collect(quest), PopupDismissableType.All));
            return;
        }
        AudioManager.PlayClip(Clip.QuestComplete);
        Collect(quest);
    }

    // If the day has ended meanwhile, the reward is already paid, and this view may show another quest.
    private void Collect(IQuest quest)
    {
        if (quest.State != QuestState.Achieved)
            return;
        HasCollected = quest == Quest;
        if (HasCollected && Object.IsActiveInScene)
        {
            ClaimButton.IsInteractable = false;
            _burst.Play(quest.Reward.Currency);
            _collectTweener.PlayFromStart();
        }
        quest.Collect();
    }

    private void OnCollectAnimationFinished()
    {
        CollectAnimationFinishedEvent?.Invoke(this);
        UpdateLook();
    }

    private void OnProgressChanged(long old, long progress) => UpdateProgress();
}
