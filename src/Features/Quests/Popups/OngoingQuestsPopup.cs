using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Lists the ongoing quests, the nearly completed ones first.</summary>
public sealed class OngoingQuestsPopup : Popup<OngoingQuestsPopupRequest>
{
    private readonly OngoingQuestsManager _ongoingQuestsManager;
    private readonly OngoingQuestPopupRecyclerLayout _quests;

    public OngoingQuestsPopup(GameStage stage)
    {
        _ongoingQuestsManager = stage.Game.QuestsManager.OngoingQuestsManager;
        _quests = OngoingQuestPopupRecyclerLayout.Create(stage.Game);
        this.In(Build.PopupFrame("grandmothers_list", Tone.Blue, Build.Column(0, _quests.Grow()).HighAtMost(720)));
    }

    public override string AnalyticsScreenName => "quests_ongoing";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.QuestPopup;

    /// <summary>Scrolls to the first quest whose reward can be collected, and returns its view. Returns null if there is none.</summary>
    public QuestItemView? GetFirstCollectableQuestItem() =>
        _ongoingQuestsManager.OngoingQuests.First(quest => quest.State == QuestState.Achieved) is { } quest
            ? _quests.ScrollToElement(new QuestItemElement(quest))
            : null;

    /// <summary>Keeps the player from scrolling, so that the visible quests stay where they are.</summary>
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
