using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>An item of a received reward. All have the same size.</summary>
public interface IRewardElement : IRecyclerElement
{
    Vector2 IRecyclerElement.Size => ReceiveRewardRecyclerScrollRect.ElementSize;
}

/// <param name="Amount">The number of equal buildings.</param>
public sealed record BuildingRewardElement(BuildingReward BuildingReward, BuildingObtainSource BuildingObtainSource, int Amount) : IRewardElement;

public sealed record CurrencyRewardElement(Currency Currency) : IRewardElement;

public sealed record RoadRewardElement(RoadType RoadType) : IRewardElement;

/// <summary>Shows the items of a received reward side by side. They appear one after the other.</summary>
public sealed class ReceiveRewardRecyclerScrollRect : RecyclerScrollRect<ReceiveRewardFrameView, IRewardElement>
{
    public static readonly Vector2 ElementSize = new(420, 580);

    private readonly RewardDistributorView _distributorView;
    private Routine? _appearing;
    private bool _isWaiting;

    private ReceiveRewardRecyclerScrollRect(RewardDistributorView distributorView) => _distributorView = distributorView;

    public static ReceiveRewardRecyclerScrollRect Create(PopupManager popupManager, RewardDistributorView distributorView) =>
        Build.Scrolled(new ReceiveRewardRecyclerScrollRect(distributorView)
        {
            Template = new(() => new ReceiveRewardFrameView(popupManager)),
            Layout = new RecyclerLayout { ScrollDirection = Axis.Horizontal, Spacing = new Vector2(Build.Near) },
        });

    /// <param name="source">How the player has received the buildings.</param>
    public void Initialize(Reward reward, BuildingObtainSource source)
    {
        _isWaiting = true;
        Initialize(
        [
            .. reward.GroupBuildingsOnBaseKeyAndAccessoryIndex().Select(equal => new BuildingRewardElement(equal.First(), source, equal.Count())),
            .. reward.Roads.Select(road => new RoadRewardElement(road)),
            .. reward.Currencies.Where(_distributorView.CanShowCurrency).Select(currency => new CurrencyRewardElement(currency)),
        ]);
        _appearing = StartRoutine(Appear());
    }

    public override void Deinitialize()
    {
        _appearing?.Stop();
        base.Deinitialize();
    }

    protected override void InitializeElementView(ReceiveRewardFrameView view, IRewardElement element)
    {
        switch (element)
        {
            case BuildingRewardElement building:
                view.Initialize(building.BuildingReward, building.BuildingObtainSource, building.Amount);
                break;
            case CurrencyRewardElement currency:
                view.Initialize(currency.Currency);
                break;
            case RoadRewardElement road:
                view.Initialize(road.RoadType);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(element), element, null);
        }
        if (_isWaiting)
            view.Hide();
    }

    private IEnumerator Appear()
    {
        yield return new WaitSeconds(RewardScrollRectItem.StartDelay);
        _isWaiting = false;
        foreach (var view in Content.Object.GetInChildren<ReceiveRewardFrameView>().Where(view => view.Object.IsActive).ToArray())
        {
            view.SlideIn();
            yield return new WaitSeconds(RewardScrollRectItem.Interval);
        }
    }
}
