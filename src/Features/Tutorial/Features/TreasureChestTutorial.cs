using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Points to a treasure chest in the shop that the player can open.</summary>
public abstract class TreasureChestTutorial(TutorialDependencies dependencies)
    : Tutorial<TutorialProperties, TreasureChestTutorial.TutorialState, Island>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        Intro = 1,
        OpenChestTab = 2,
        OpenChest = 3,
    }

    /// <summary>The chest to which the tutorial points.</summary>
    public TreasureChestType TreasureChest { get; private set; }

    protected TreasureChestManager Chests => Game.TreasureChestManager;

    protected override bool HasMetHardStartRequirements
    {
        get
        {
            if (!base.HasMetHardStartRequirements || FindChest() is not { } chest)
                return false;
            TreasureChest = chest;
            return true;
        }
    }

    /// <summary>Whether the player can still open a chest of this kind.</summary>
    protected abstract bool HasOpenableChest { get; }

    public override void OnGameStarted() => Chests.ChestOpenableChangedEvent += _ => TutorialManager.TryStartTutorial();

    public override void TextDismissed()
    {
        if (CurrentState is TutorialState.OpenChest)
            Finish();
    }

    /// <summary>Called while the shop is open.</summary>
    /// <param name="showsChests">Whether it shows the tab with the chests.</param>
    public void ShopPopupOpened(bool showsChests)
    {
        var state = showsChests ? TutorialState.OpenChest : TutorialState.OpenChestTab;
        if (state != CurrentState)
            SetState(state);
    }

    public void ShopPopupClosed() => SetState(TutorialState.Intro);

    protected abstract TreasureChestType? FindChest();

    protected override void OnBegun()
    {
        Chests.ChestOpenableChangedEvent += OnChestOpenableChanged;
        Chests.ChestOpenIntentEvent += Finish;
        SetState(TutorialState.Intro);
    }

    protected override void Deinitialize()
    {
        Chests.ChestOpenableChangedEvent -= OnChestOpenableChanged;
        Chests.ChestOpenIntentEvent -= Finish;
        base.Deinitialize();
    }

    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (request is not ShopPopupRequest || !IsRunning)
            return;
        if (HasOpenableChest)
            ShopPopupClosed();
        else
            Stop();
    }

    // Once the player is in the shop, the tutorial continues there even if the chest has gone.
    private void OnChestOpenableChanged(TreasureChestType type)
    {
        if (!HasOpenableChest && CurrentState is TutorialState.Intro)
            Stop();
    }
}

/// <summary>The tutorial about the free wooden chest.</summary>
[Tutorial(TutorialType.FreeTreasureChest)]
public sealed class WoodenTreasureChestTutorial(TutorialDependencies dependencies) : TreasureChestTutorial(dependencies)
{
    protected override bool HasMetSoftStartRequirements => Game.XPLevel.LastRewardedLevel > 1;

    protected override bool HasOpenableChest => Chests.HasOpenableWoodenChest;

    protected override TreasureChestType? FindChest() => Chests.HasOpenableWoodenChest ? TreasureChestType.Wooden : null;
}
