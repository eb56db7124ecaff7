using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Shows a quest, lets the player take its reward, and leads him to where he can get on.</summary>
public abstract class QuestItemBaseView : Component
{
    /// <summary>The player has taken its reward.</summary>
    public event Action<QuestItemBaseView>? CollectedEvent;

    public required QVBText DescriptionText { get; init; }

    public required Sign Reward { get; init; }

    public required TextBadge ExtraXpBadge { get; init; }

    public required QVBButton ClaimButton { get; init; }

    /// <summary>From here the reward flies.</summary>
    public required CurrencyAnimationSource CurrencyAnimationSource { get; init; }

    protected IQuest? Quest { get; private set; }

    protected Core.Game Game { get; private set; } = null!;

    public void Initialize(IQuest quest, Core.Game game)
    {
        Deinitialize();
        (Game, Quest) = (game, quest);
        CurrencyAnimationSource.Initialize(quest);
        quest.StateChangedEvent += OnStateChanged;
        quest.RewardChangedEvent += UpdateLook;
        quest.ProgressChangedEvent += OnProgressChanged;
        UpdateLook();
    }

    public void Deinitialize()
    {
        if (Quest == null)
            return;
        Quest.StateChangedEvent -= OnStateChanged;
        Quest.RewardChangedEvent -= UpdateLook;
        Quest.ProgressChangedEvent -= OnProgressChanged;
        CurrencyAnimationSource.Deinitialize();
        Quest = null;
    }

    /// <summary>Takes the reward. One that a film can raise is offered in a popup first, unless the player has just refused one.</summary>
    protected void OnClaimRewardClicked()
    {
        if (Quest is not { State: QuestState.Achieved } quest)
            return;
        if (quest.Reward.IsOfferable)
            Game.PopupManager.RequestInActiveSequence(
                new CollectVideoMultipliedRewardPopupRequest(quest.Reward, () => Collect(quest), PopupDismissableType.All));
        else
            Collect(quest);
    }

    protected void OnShowMeClicked() => Quest?.QuestActions?.Perform();

    protected virtual void UpdateLook()
    {
        var currency = Quest!.Reward.Currency;
        DescriptionText.LocalizedString = new TextLine(Quest.Description, 0);
        Reward.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Default);
        Reward.Words!.LocalizedString = Localization.Integer(currency.Value);
        ClaimButton.Object.IsActive = Quest.State == QuestState.Achieved;
        var multiplier = Game.LiveOpsEventQueryManager.GetXPMultiplier();
        if (multiplier > 1 && currency.IsMatchingName(CurrencyType.XP))
            ExtraXpBadge.ShowMultiplier(multiplier, animated: false);
        else
            ExtraXpBadge.Hide();
    }

    protected virtual void UpdateProgress()
    {
    }

    protected override void OnDestroyed() => Deinitialize();

    // At midnight the view may have got another quest while the film was running. The player is paid for the one that he claimed.
    private void Collect(IQuest quest)
    {
        if (quest.State != QuestState.Achieved)
            return;
        quest.Collect();
        AudioManager.PlayClip(Clip.QuestComplete);
        if (quest == Quest)
            CollectedEvent?.Invoke(this);
    }

    private void OnStateChanged(QuestState previous, QuestState state) => UpdateLook();

    private void OnProgressChanged(long old, long progress) => UpdateProgress();
}
