using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Quests;

/// <summary>HUD button that opens the ongoing quests. A badge shows the number of rewards that can be collected.</summary>
public sealed class HUDOngoingQuestsButton : HUDButton, IHUDPart
{
    public HUDOngoingQuestsButton(GameStage stage)
        : base("goldMedal", note: "grandmothers_list")
    {
        var quests = stage.Game.Get<QuestsManager>().OngoingQuestsManager;
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new OngoingQuestsPopupRequest());
        Listen<Action<int>>(
            Badge.SetAmount, on => quests.AchievedQuestCountChangedEvent += on, on => quests.AchievedQuestCountChangedEvent -= on);
        Badge.SetAmount(quests.OngoingQuestsAchievedCount);
    }

    public static HUDPlacement Place => new(HUDCorner.Offers, 11, HUDRegionType.Quests);
}
