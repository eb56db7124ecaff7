using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Grandmother's list, which never ends. What is nearly done comes first.</summary>
public sealed class OngoingQuestsPopup : Popup<OngoingQuestsPopupRequest>
{
    private readonly OngoingQuestsManager _ongoingQuestsManager;
    private readonly OngoingQuestPopupRecyclerLayout _quests;

    public OngoingQuestsPopup(GameStage stage)
    {
        _ongoingQuestsManager = stage.Game.Get<QuestsManager>().OngoingQuestsManager;
        _quests = OngoingQuestPopupRecyclerLayout.Create(stage.Game);
        this.In(Build.PopupFrame("grandmothers_list", Tone.Blue, Build.Column(0, _quests.Grow()).HighAtMost(720)));
    }

    public override string AnalyticsScreenName => "quests_ongoing";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.QuestPopup;

    /// <summary>Brings a reward that waits into sight.</summary>
    public QuestItemView? GetFirstCollectableQuestItem() =>
        _ongoingQuestsManager.OngoingQuests.First(quest => quest.State == QuestState.Achieved) is { } quest
            ? _quests.ScrollToElement(new QuestItemElement(quest))
            : null;

    /// <summary>What is in sight stays there.</summary>
    public void DisableScrolling() => _quests.TakesPointers = false;

    public void EnableScrolling() => _quests.TakesPointers = true;

    protected override void OnPopupOpen(OngoingQuestsPopupRequest request)
    {
        _quests.TakesPointers = true;
        _ongoingQuestsManager.SortQuests();
        _quests.Initialize([.. _ongoingQuestsManager.OngoingQuests.Select(quest => new QuestItemElement(quest))]);
        _quests.ScrollToElement(0);
    }

    protected override void OnPopupClosed()
    {
        _quests.Deinitialize();
        base.OnPopupClosed();
    }
}
