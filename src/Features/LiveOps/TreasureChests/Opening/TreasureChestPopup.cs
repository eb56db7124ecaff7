using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Opens a chest. The player clicks the chest for each item; after the last one an overview shows the whole content.</summary>
public sealed class TreasureChestPopup : Popup<TreasureChestPopupRequest>, IPointerDown
{
    private readonly Game _game;
    private readonly RewardDistributorView _distributorView;
    private readonly CelebrationBackground _sky = Build.Celebration(Tone.Purple, y: 0.55f, hasConfetti: false);
    private readonly NumberTweener _sunset = new() { Duration = 0.9f };
    private readonly NativeSharingButton? _sharing;

    // By Content.
    private readonly Component[] _contents;
    private TreasureChestRewards? _rewards;

    public TreasureChestPopup(GameStage stage)
    {
        (_game, _distributorView) = (stage.Game, stage.RewardDistributorView);
        (Overview, Landmark) = (new TreasureChestPopupContentOverview(_game), new TreasureChestPopupLandmarkView(_game.IslandsManager));
        var stars = Build.New("Stars");
        var system = stars.Add(new ParticleSystem(ChestEffects.Stars) { Sprites = [Resources.Pictures["effect-sparkle"]] });
        _sky.With(stars.Add(new UIParticleRenderer(system)), 0.5f, 0.5f);
        _contents = [Opening, Landmark, Overview];
        foreach (var content in _contents)
            _sky.Lay(content, default);
        Opening.ChestView.TreasureChestClosedEvent += OnChestClosed;
        Opening.ChestView.TreasureChestLandmarkOpenedEvent += ShowLandmarks;
        Opening.ChestView.TreasureChestLeftEvent += ShowRewards;
        Landmark.Continued += ShowRewards;
        Overview.CollectButton.Clicked += Collect;
        this.In(_sky);
        _sky.Object.Add(_sunset);
        _sharing = NativeSharingButton.AddTo(this, stage, NativeSharingButtonType.TreasureChest);
    }

    public enum Content
    {
        None = -1,
        Opening = 0,
        Landmark = 1,
        Overview = 2,
    }

    public TreasureChestPopupOpeningView Opening { get; } = new();

    public TreasureChestPopupLandmarkView Landmark { get; }

    public TreasureChestPopupContentOverview Overview { get; }

    public override string AnalyticsScreenName => "treasure_chest";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.TreasureChestPopup;

    public void ToggleContent(Content content)
    {
        foreach (var (index, view) in _contents.Index())
            view.Object.IsActive = index == (int)content;
        _sharing?.Object.IsActive = content is Content.Overview;
    }

    // A click beside the chest counts, too.
    void IPointerDown.OnPointerDown(Pointer pointer)
    {
        if (Opening.Object.IsActive)
            Opening.ChestView.Tap();
    }

    protected override void OnPopupOpen(TreasureChestPopupRequest request)
    {
        _rewards = request.Rewards;
        _sunset.StopTweening();
        _sky.Tone = TreasureChestAssetSettingsAssetCollection.GetAsset(_rewards.TreasureChestType).BackgroundFrameGradientSettings;
        ToggleContent(Content.Opening);
        Opening.ChestView.Initialize(_rewards, _distributorView);
        Opening.Initialize(_rewards.TreasureChestType, _game.TreasureChestManager.UnconsumedChestCount);
    }

    // The player would hear the chest behind another popup.
    protected override void OnFocusChanged() => Opening.ChestView.CanWiggle = IsInFocus;

    protected override void OnPopupClosed()
    {
        Overview.Deinitialize();
        base.OnPopupClosed();
    }

    // A landmark has a sunset of its own.
    private void OnChestClosed(bool hasLandmark)
    {
        if (!hasLandmark)
            return;
        var (bright, deep) = (_sky.Bright, _sky.Deep);
        _sunset.StartTweening(0, 1, share => (_sky.Bright, _sky.Deep) =
            (Colour.Lerp(bright, Colour.Hex(0xFF9A4A), (float)share), Colour.Lerp(deep, Colour.Hex(0x8A1E5E), (float)share)));
    }

    private void ShowLandmarks(IReadOnlyList<BuildingReward> landmarks)
    {
        ToggleContent(Content.Landmark);
        Landmark.Show(landmarks, ShowInfo);
    }

    private void ShowRewards()
    {
        if (_rewards == null)
            return;
        ToggleContent(Content.Overview);
        Overview.Show(_rewards, ShowInfo);
    }

    private void ShowInfo(BuildingReward building) =>
        _game.PopupManager.RequestInActiveSequence(new InfoBuildingPopupRequest(building, BuildingObtainSource.Chest));

    private void Collect()
    {
        if (!IsClosing)
            AudioManager.PlayClip(Clip.QuestComplete);
        ClosePopup();
    }
}
