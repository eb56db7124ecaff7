using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Teaches how to collect the reward of a completed quest, if one has been waiting since the last session.</summary>
[Tutorial(TutorialType.UncollectedQuests)]
public sealed class UncollectedQuestsTutorial(TutorialDependencies dependencies)
    : Tutorial<TutorialProperties, UncollectedQuestsTutorial.TutorialState, Island>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        OpenQuestsPopup = 1,
        CollectQuest = 2,
    }

    protected override bool HasMetSoftStartRequirements => Quests.HadUncollectedQuestAtStart;

    protected override bool HasMetHardStartRequirements => base.HasMetHardStartRequirements && Quests.HasUncollectedQuest;

    private OngoingQuestsManager Quests => Game.QuestsManager.OngoingQuestsManager;

    public override void OnGameStarted() => Quests.AchievedQuestCountChangedEvent += count =>
    {
        if (count > 0 && Quests.HadUncollectedQuestAtStart)
            TutorialManager.TryStartTutorial();
    };

    protected override void OnBegun()
    {
        Quests.QuestCollectedEvent += Finish;
        SetState(TutorialState.OpenQuestsPopup);
    }

    protected override void Deinitialize()
    {
        Quests.QuestCollectedEvent -= Finish;
        base.Deinitialize();
    }

    protected override void OnPopupOpened(PopupRequest request)
    {
        if (request is OngoingQuestsPopupRequest)
            SetState(TutorialState.CollectQuest);
    }

    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (request is OngoingQuestsPopupRequest && IsRunning)
            SetState(TutorialState.OpenQuestsPopup);
    }
}

public sealed class UncollectedQuestsTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<UncollectedQuestsTutorial, UncollectedQuestsTutorial.TutorialState>(dependencies)
{
    public override void Deinitialize(bool isDestroyed)
    {
        (TopPopup as OngoingQuestsPopup)?.EnableScrolling();
        base.Deinitialize(isDestroyed);
    }

    protected override AdvisorPositionType GetAdvisorPositionForState(UncollectedQuestsTutorial.TutorialState state) =>
        state is UncollectedQuestsTutorial.TutorialState.CollectQuest ? AdvisorPositionType.BottomRight : AdvisorPositionType.Right;

    protected override bool CanShowState(UncollectedQuestsTutorial.TutorialState state) => CanShowOnIsland
        && (state is UncollectedQuestsTutorial.TutorialState.CollectQuest ? TopPopup is OngoingQuestsPopup : TopPopup == null);

    protected override void ShowState(UncollectedQuestsTutorial.TutorialState state)
    {
        if (TopPopup is not OngoingQuestsPopup popup)
        {
            PointTo(Find<HUDOngoingQuestsButton>());
            Ask("tutorial_uncollectedachievement_openpopup");
        }
        else if (popup.GetFirstCollectableQuestItem() is { } quest)
        {
            popup.DisableScrolling();
            PointTo(quest.ClaimButton);
            Ask("tutorial_uncollectedachievement_collectreward", about: quest);
        }
    }
}
