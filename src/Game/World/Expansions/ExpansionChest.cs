using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>
/// A chest on an expansion block. A click opens it, and after the animation the view calls <see cref="EarnRewardWithPopup"/>. The random
/// reward is saved until the player has received it.
/// </summary>
public sealed class ExpansionChest : GridTile<IExpansionIsland>
{
    private const string HasBeenShownKey = "HasBeenShown";
    private const string PendingRewardKey = "PendingReward";

    private readonly PopupManager _popupManager;
    private readonly Balance _balance;
    private readonly ExpansionChestProperties _properties;
    private readonly CurrenciesEarnedReason _earnedReason;
    private Reward? _pendingReward;
    private ReceiveRewardPopupRequest? _popupRequest;
    private bool _isCollected;

    public ExpansionChest(
        StorageDictionary storage, ExpansionChestProperties properties, IExpansionChestDependencies dependencies, GridIndex index)
        : base(storage, properties, index)
    {
        _popupManager = dependencies.PopupManager;
        _balance = dependencies.Balance;
        _earnedReason = dependencies.Reasons.ExpansionChest;
        _properties = properties;
        HasBeenShown = storage.Get(HasBeenShownKey, false);
        _pendingReward = storage.GetModelOrDefault(PendingRewardKey, node => new Reward(node, dependencies.BuildingPropertiesList));
    }

    public event Action? OpenedEvent;

    /// <summary>Raised with the reward and its multiplier when the player has received it and the chest has left the grid.</summary>
    public event Action<Reward, decimal, ExpansionChestType>? CollectedEvent;

    public IExpansionBlock? ExpansionBlock => Island?.ExpansionManager.GetBlockForWorldIndex(Area.Index);

    public ExpansionChestType ExpansionChestType => _properties.ExpansionChestType;

    /// <summary>Whether the player has already seen the chest appear.</summary>
    public bool HasBeenShown { get; private set; }

    /// <summary>Whether the player has opened the chest. It remains on the island until the reward is paid.</summary>
    public bool IsOpen { get; private set; }

    public void Shown() => HasBeenShown = true;

    public override void OnPressed()
    {
        if (Island?.IsometricGrid.ContainsGridObject(this) != true || ExpansionBlock is not { } block)
            return;
        if (!block.Unlocked)
            OfferToUnlock(block);
        else if (!IsOpen)
            Open();
    }

    public void Open()
    {
        IsOpen = true;
        OpenedEvent?.Invoke();
    }

    /// <summary>The reward of the chest. It is drawn at the first call, and saved until the player has it.</summary>
    public Reward GetReward() => _pendingReward ??= _properties.GenerateRandomReward();

    /// <summary>Pays the reward, but only once: currencies at once, anything else through a popup that shows it.</summary>
    public void EarnRewardWithPopup()
    {
        if (_isCollected || _popupManager.IsPopupRequested(_popupRequest))
            return;
        var reward = GetReward();
        if (reward.IsEmpty)
        {
            OnCollected(reward);
        }
        else if (reward.ContainsOnlyCurrencies)
        {
            _balance.EarnCurrencies(reward.Currencies, _earnedReason, new FlyingCurrenciesData(this));
            OnCollected(reward);
        }
        else
        {
            _popupRequest = new ReceiveRewardPopupRequest(
                reward, _earnedReason, BuildingObtainSource.ExpansionChest, earnSource: this, onCollect: OnCollected);
            _popupManager.RequestSinglePopup(_popupRequest);
        }
    }

    /// <summary>Removes the chest and returns the reward, which the caller has to pay. Empty if the reward has already been paid.</summary>
    public Reward CollectReward()
    {
        // If the popup with the reward is open, closing it pays the reward.
        if (_popupRequest != null)
            _popupManager.RemovePopupRequest(_popupRequest);
        if (_isCollected)
            return new Reward();
        var reward = GetReward();
        OnCollected(reward);
        return reward;
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(HasBeenShownKey, HasBeenShown);
        storage.SetOrRemove(PendingRewardKey, _pendingReward);
        return storage;
    }

    private void OfferToUnlock(IExpansionBlock block)
    {
        if (!block.IsPlayerUnlockable)
            return;
        _popupManager.RequestSinglePopup(new GenericPopupRequest("expansion_chest_locked")
            .SetTexts(Localization.Key("locked"), Localization.Key("expansion_chest_locked"))
            .SetLeftButton(Localization.Key("buy"), () => block.OnPressed())
            .SetRightCancelButton()
            .SetIcon(Resources.Pictures[Properties.ViewAssetName]));
    }

    private void OnCollected(Reward reward)
    {
        _pendingReward = null;
        _isCollected = true;
        Destroy();
        CollectedEvent?.Invoke(reward, 1, ExpansionChestType);
    }
}
