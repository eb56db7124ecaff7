using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Opens a chest: it stands on a stage, gives one thing after the other, and leaves. Then the player sees all of it together and takes it.
/// </summary>
public sealed class TreasureChestPopup : Popup<TreasureChestPopupRequest>, IPopupTemplate, IPointerDown
{
    private Core.Game _game = null!;
    private TreasureChestRewards? _rewards;
    private NativeSharingButton? _sharing;

    public required FeastSky Sky { get; init; }

    public required TreasureChestPopupOpeningView Opening { get; init; }

    public required TreasureChestPopupLandmarkView Landmark { get; init; }

    public required TreasureChestPopupContentOverview Overview { get; init; }

    public override string AnalyticsScreenName => "treasure_chest";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.TreasureChestPopup;

    public static Popup Create()
    {
        var chest = TreasureChestView.Create();
        var (opening, landmark, overview) =
            (TreasureChestPopupOpeningView.Create(chest), TreasureChestPopupLandmarkView.Create(), TreasureChestPopupContentOverview.Create());
        var stars = Build.New("Stars");
        var system = stars.Add(new ParticleSystem(ChestEffects.Stars) { Sprites = [Resources.Pictures["effect-sparkle"]] });
        var sky = Build.Feast(Tone.Purple, y: 0.55f, hasConfetti: false)
            .With(stars.Add(new UIParticleRenderer { ParticleSystem = system }), 0.5f, 0.5f);
        foreach (var content in (ReadOnlySpan<Component>)[opening, landmark, overview])
            sky.Lay(content, default);
        var popup = new TreasureChestPopup { Sky = sky, Opening = opening, Landmark = landmark, Overview = overview };
        chest.TreasureChestLandmarkOpenedEvent += popup.ShowLandmarks;
        chest.TreasureChestLeftEvent += popup.ShowRewards;
        landmark.Continued += popup.ShowRewards;
        overview.CollectButton.Clicked += popup.Collect;
        return popup.In(sky);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _game = stage.Game;
        _sharing = NativeSharingButton.AddTo(this, stage, NativeSharingButtonType.TreasureChest);
    }

    // Whoever presses beside the chest means it, too.
    void IPointerDown.OnPointerDown(Pointer pointer)
    {
        if (Opening.Object.IsActive)
            Opening.ChestView.Tap();
    }

    protected override void OnPopupOpen(TreasureChestPopupRequest request)
    {
        _rewards = request.Rewards;
        Sky.Tone = TreasureChestAssetSettings.Of(_rewards.TreasureChestType).Stage;
        Show(Opening);
        Opening.Initialize(_rewards.TreasureChestType);
        Opening.ChestView.Initialize(_rewards, _game.Balance, _game.BuildingsManager);
    }

    protected override void OnPopupClosed()
    {
        Overview.Deinitialize();
        base.OnPopupClosed();
    }

    private void Show(Component content)
    {
        foreach (var view in (ReadOnlySpan<Component>)[Opening, Landmark, Overview])
            view.Object.IsActive = view == content;
        _sharing?.Object.IsActive = content == Overview;
    }

    private void ShowLandmarks(IReadOnlyList<BuildingReward> landmarks)
    {
        Show(Landmark);
        Landmark.Show(landmarks, ShowInfo);
    }

    private void ShowRewards()
    {
        if (_rewards == null)
            return;
        Show(Overview);
        Overview.Show(_rewards, _game, ShowInfo);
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
