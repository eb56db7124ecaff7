using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Shows a new level with its reward and the things that it unlocks. Closing the popup collects the reward.</summary>
public sealed class LevelUpPopup : Popup<LevelUpPopupRequest>
{
    private readonly Game _game;
    private readonly RewardDistributorView _distributorView;
    private readonly IconLabel _star = Build.Star(size: 340);
    private readonly RewardsScrollRect _rewards = new(Build.Medium);
    private readonly LevelUpRewardRecyclerScrollRect _unlocks;

    public LevelUpPopup(GameStage stage)
    {
        _game = stage.Game;
        _distributorView = stage.RewardDistributorView;
        _unlocks = LevelUpRewardRecyclerScrollRect.Create(stage.Game);
        var collect = Build.Button("collect").High(92).Wide(340);
        collect.Clicked += OnCloseClicked;
        collect.Breathe();
        this.In(
            Build.Celebration(x: 0.6f, y: 0.2f)
                .Over(Build.Person("dot-thrilled", 780), 0, 1)
                .Lay(
                    Build.ScaleToFit(Build.Column(Build.Far, Build.Column(-28, _star, Build.Banner("level_up")), _rewards, _unlocks, collect)),
                    new Insets(420, Build.Far, Build.Edge, Build.Far)),
            _star,
            _rewards,
            _unlocks);
        NativeSharingButton.AddTo(this, stage, NativeSharingButtonType.Levelup);
    }

    public QVBText LevelText => _star.Words!;

    public override string AnalyticsScreenName => "level_up";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.LevelUpPopup;

    protected override void OnPopupOpen(LevelUpPopupRequest request)
    {
        AudioManager.PlayClipWithLowerMusicVolume(Clip.LevelUp);
        LevelText.LocalizedString = Localization.Integer(request.LevelProperties.Level);
        _rewards.Show(request.LevelProperties.Reward, _distributorView);
        _unlocks.Initialize(request.LevelProperties.Buildings, request.LevelProperties.Level);
    }

    protected override void OnHandleCloseClicked()
    {
        if (Request != null)
            _game.XPLevel.EarnLevelUpReward(Request.LevelProperties.Level, base.OnHandleCloseClicked);
    }
}
