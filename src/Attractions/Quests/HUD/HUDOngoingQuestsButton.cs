using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Quests;

/// <summary>Leads to the quests that are always there. Its badge counts the rewards that wait.</summary>
public sealed class HUDOngoingQuestsButton : HUDButton, IHUDPart
{
    private readonly OngoingQuestsManager _ongoingQuestsManager;

    public HUDOngoingQuestsButton(GameStage stage)
        : base("goldMedal", note: "grandmothers_list")
    {
        _ongoingQuestsManager = stage.Game.Get<QuestsManager>().OngoingQuestsManager;
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new OngoingQuestsPopupRequest());
        Badge.SetAmount(_ongoingQuestsManager.OngoingQuestsAchievedCount);
    }

    public static HUDPlace Place => new(HUDCorner.Offers, 11, HUDRegionType.Quests);

    protected override void OnCreated() => _ongoingQuestsManager.AchievedQuestCountChangedEvent += Badge.SetAmount;

    protected override void OnDestroyed() => _ongoingQuestsManager.AchievedQuestCountChangedEvent -= Badge.SetAmount;
}
