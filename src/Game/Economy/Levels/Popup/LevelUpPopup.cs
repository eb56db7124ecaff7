using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>A new level: its number, its reward, and what can be built from now on. Leaving takes the reward.</summary>
public sealed class LevelUpPopup : Popup<LevelUpPopupRequest>, IPopupTemplate
{
    private Balance _balance = null!;
    private XPLevel _xpLevel = null!;

    public required QVBText LevelText { get; init; }

    public required RewardRow Rewards { get; init; }

    public required LevelUpUnlockList Unlocks { get; init; }

    public override string AnalyticsScreenName => "level_up";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.LevelUpPopup;

    public static Popup Create()
    {
        var star = Build.Star(size: 340);
        var (rewards, unlocks) = (RewardRow.Create(), LevelUpUnlockList.Create());
        var collect = Build.Button("collect").High(92).Wide(340);
        var popup = new LevelUpPopup { LevelText = star.Words!, Rewards = rewards, Unlocks = unlocks };
        collect.Clicked += popup.OnCloseClicked;
        collect.Breathe();
        return popup.In(
            Build.Feast(x: 0.6f, y: 0.2f)
                .Over(Build.Person("dot-thrilled", 780), 0, 1)
                .Lay(
                    Build.Fitted(Build.Column(
                        Build.Far, Build.Column(-28, star, Build.Banner("level_up")), rewards, unlocks, collect)),
                    new Insets(420, Build.Far, Build.Edge, Build.Far)),
            star,
            rewards,
            unlocks);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_balance, _xpLevel) = (stage.Game.Balance, stage.Game.XPLevel);
        Unlocks.Initialize(stage.Game);
        NativeSharingButton.AddTo(this, stage, NativeSharingButtonType.Levelup);
    }

    protected override void OnPopupOpen(LevelUpPopupRequest request)
    {
        AudioManager.PlayClipWithLowerMusicVolume(Clip.LevelUp);
        LevelText.LocalizedString = Localization.Integer(request.LevelProperties.Level);
        Rewards.Show(new Reward(request.LevelProperties.Reward), _balance);
        Unlocks.Show(request.LevelProperties);
    }

    protected override void OnHandleCloseClicked()
    {
        if (Request != null)
            _xpLevel.EarnLevelUpReward(Request.LevelProperties.Level, base.OnHandleCloseClicked);
    }
}
