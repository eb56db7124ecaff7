using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Explains the weekly challenges, or announces them.</summary>
public sealed class WeeklyChallengesEventHelpPopupRequest(
    BaseEventHelpPopupRequest.ContentType content, WeeklyChallengesLiveOpsEvent liveOpsEvent, Action? closeCallback)
    : BaseEventHelpPopupRequest(content, closeCallback)
{
    public WeeklyChallengesEventAssets Assets { get; } = liveOpsEvent.Assets!;

    public WeeklyChallengesEventProperties RewardProperties => liveOpsEvent.Properties!;

    public ILocalizedString Task => liveOpsEvent.TaskText;

    /// <summary>The asset pack may have been loaded in another language while the request was waiting.</summary>
    public override bool IsValid => Assets == liveOpsEvent.Assets;
}

public sealed class WeeklyChallengesEventHelpPopup() : BaseEventHelpPopup<WeeklyChallengesEventHelpPopupRequest>(Tone.Green)
{
    public override string AnalyticsScreenName => "weekly_challenges_event_help";

    protected override void OnPopupOpen(WeeklyChallengesEventHelpPopupRequest request)
    {
        base.OnPopupOpen(request);
        var (assets, properties) = (request.Assets, request.RewardProperties);
        Say(
            Localization.Format(Localization.Key("challenges_event_here"), assets.Title),
            request.Task,
            Localization.Key("laps_joke"),
            "juna-welcome");
        Presentation.CountDown(null);
        SetSteps(
            new(assets.PanelOne.PanelImage, assets.PanelOne.FooterText),
            new(assets.PanelTwo.PanelImage, assets.PanelTwo.FooterText) { ShowArrow = true, GradientType = BannerGradientType.Default_Yellow },
            HelpWindowInfoSettings.Reward(properties.BuildingReward, assets.PanelThree));
    }
}
