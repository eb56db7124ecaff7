using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Grandmother's list, which never ends. What is nearly done comes first.</summary>
public sealed class OngoingQuestsPopup : Popup<OngoingQuestsPopupRequest>, IPopupTemplate
{
    private OngoingQuestsManager _ongoingQuestsManager = null!;

    public required OngoingQuestPopupRecyclerLayout Quests { get; init; }

    public override string AnalyticsScreenName => "quests_ongoing";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.QuestPopup;

    public static Popup Create()
    {
        var quests = OngoingQuestPopupRecyclerLayout.Create();
        var content = Build.Column(0, quests.Grow()).High(720);
        Placement.Of(content).MinHeight = 0;
        return new OngoingQuestsPopup { Quests = quests }.In(Build.Window("grandmothers_list", Tone.Blue, content));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _ongoingQuestsManager = stage.Game.Get<QuestsManager>().OngoingQuestsManager;
        Quests.Game = stage.Game;
    }

    /// <summary>Brings a reward that waits into sight.</summary>
    public QuestItemView? GetFirstCollectableQuestItem() =>
        _ongoingQuestsManager.OngoingQuests.First(quest => quest.State == QuestState.Achieved) is { } quest
            ? Quests.ScrollToElement(new QuestItemElement(quest))
            : null;

    /// <summary>Until it opens again, what is in sight stays there.</summary>
    public void DisableScrolling() => Quests.TakesPointers = false;

    protected override void OnPopupOpen(OngoingQuestsPopupRequest request)
    {
        Quests.TakesPointers = true;
        _ongoingQuestsManager.SortQuests();
        Quests.Initialize([.. _ongoingQuestsManager.OngoingQuests.Select(quest => new QuestItemElement(quest))]);
    }

    protected override void OnPopupClosed()
    {
        Quests.Deinitialize();
        base.OnPopupClosed();
    }
}
