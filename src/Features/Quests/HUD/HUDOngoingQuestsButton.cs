using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>HUD button that opens the ongoing quests. It has a golden medal, a badge and a shine while a reward can be collected.</summary>
public sealed class HUDOngoingQuestsButton : HUDButton, IHUDPart
{
    private readonly Shine _shine;

    public HUDOngoingQuestsButton(GameStage stage)
        : base("silverMedal", note: "grandmothers_list")
    {
        _shine = new Shine(Button, radius: 46);
        var quests = stage.Game.QuestsManager.OngoingQuestsManager;
        Button.Clicked += () =>
        {
            AudioManager.PlayClip(Clip.ButtonClick);
            stage.Game.PopupManager.RequestSinglePopup(new OngoingQuestsPopupRequest());
        };
        Listen<Action<int>>(Show, on => quests.AchievedQuestCountChangedEvent += on, on => quests.AchievedQuestCountChangedEvent -= on);
        Show(quests.OngoingQuestsAchievedCount);
    }

    public static HUDPlacement Place => new(HUDCorner.Offers, 11, HUDRegionType.Quests);

    private void Show(int achievedQuests)
    {
        var hasReward = achievedQuests > 0;
        Badge.Object.IsActive = _shine.Object.IsActive = hasReward;
        ((Image)Button.Icons[0]).Sprite = Resources.Pictures[hasReward ? "icon-goldMedal" : "icon-silverMedal"];
    }
}
