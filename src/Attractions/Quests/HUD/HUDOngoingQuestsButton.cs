using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Quests;

/// <summary>Leads to the quests that are always there. Its badge counts the rewards that wait.</summary>
public sealed class HUDOngoingQuestsButton : HUDButton, IHUDPart
{
    private readonly OngoingQuestsManager _ongoingQuestsManager;

    private HUDOngoingQuestsButton(GameStage stage)
        : base("goldMedal")
    {
        _ongoingQuestsManager = stage.Game.Get<QuestsManager>().OngoingQuestsManager;
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new OngoingQuestsPopupRequest());
        Badge.SetAmount(_ongoingQuestsManager.OngoingQuestsAchievedCount);
    }

    public static HUDPlace Place => new(HUDCorner.Offers, 11, HUDRegionType.Quests);

    public static Component Create(GameStage stage) => new HUDOngoingQuestsButton(stage).Finish("grandmothers_list");

    protected override void OnCreated() => _ongoingQuestsManager.AchievedQuestCountChangedEvent += Badge.SetAmount;

    protected override void OnDestroyed() => _ongoingQuestsManager.AchievedQuestCountChangedEvent -= Badge.SetAmount;
}
