using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>
/// Shows the trader's tent and boat. The tent is grey until the trader is unlocked. The boat arrives with an offer and leaves when it ends.
/// </summary>
public sealed class TraderTentView : Component
{
    // In units of the island: how far the boat is visible, the distance at which it has room to turn, and from its middle to its bow.
    private const float LongestWay = 300, Room = 50, BowDistance = 50;

    private const float DepartureSeconds = 4, ArrivalSeconds = 7;

    // Relative to the tent.
    private static readonly Vector2 Berth = new(-35, 32), Heading = new(1, -0.5f);

    private readonly CurrenciesTrader _trader;
    private float _way = LongestWay;

    /// <param name="onClicked">Called when the player clicks a balloon.</param>
    public TraderTentView(SceneObject parent, CurrenciesTrader trader, OverlayManager overlayManager, Action onClicked)
    {
        _trader = trader;
        (Tent, Boat) = (GridObjectRendererGroup.CreateTappable(parent, "currenciesTraderBuilding"), new TravellingVehicle(parent, "tradersBoat", scale: 1));
        parent.Add(this);
        parent.IsActive = trader.IsCurrenciesTraderEnabled;
        if (!trader.IsCurrenciesTraderEnabled)
            return;
        _ = new CurrenciesTraderIconManager(Tent.Object, trader, overlayManager, onClicked);
        Listen(UpdateLook, on => trader.UnlockStateChangedEvent += on, on => trader.UnlockStateChangedEvent -= on);
        UpdateLook(trader.UnlockState);
    }

    public GridObjectRendererGroup Tent { get; }

    public TravellingVehicle Boat { get; }

    /// <summary>The grid and the tiles of the tent, if the player can build in the way of the boat.</summary>
    public (IsometricGridView Grid, GridArea Tent)? Surroundings { get; init; }

    protected override void OnEnabled() => StartRoutine(MoveBoat());

    private void UpdateLook(CurrenciesTrader.UnlockStateType state) => Tent.SetMaterial(
        state is CurrenciesTrader.UnlockStateType.Unlocked ? MaterialType.Sprite_Transparent : MaterialType.Sprite_GreyScale);

    private IEnumerator MoveBoat()
    {
        var isAway = _trader.CurrentOffer == null;
        ShowBoat(isAway ? 1 : 0, isArriving: false);
        while (true)
        {
            if (isAway)
            {
                yield return new WaitUntil(() => _trader.CurrentOffer != null);
                yield return new WaitForPictures(Boat.TurningPictures);
                _way = FindWay();
                for (var time = 0f; time < 1; time += Application.Current.Clock.Delta / ArrivalSeconds)
                {
                    ShowBoat(Ease.In(1 - time), isArriving: true);
                    yield return null;
                }
                ShowBoat(0, isArriving: false);
            }
            yield return new WaitUntil(() => _trader.CurrentOffer == null);
            _way = FindWay();
            for (var time = 0f; time < 1; time += Application.Current.Clock.Delta / DepartureSeconds)
            {
                ShowBoat(Ease.In(time), isArriving: false);
                yield return null;
            }
            ShowBoat(1, isArriving: false);
            isAway = true;
        }
    }

    private float FindWay()
    {
        var tent = Tent.Transform.WorldPosition;
        return Surroundings is { } place
            ? Fairway.FindLength(place.Grid, place.Tent, new Vector2(tent.X, tent.Y) + Berth, Heading, BowDistance, LongestWay)
            : LongestWay;
    }

    /// <param name="away">0 beside the tent, 1 at sea, where the boat is invisible.</param>
    private void ShowBoat(float away, bool isArriving)
    {
        if (isArriving)
            Boat.PlaceArriving(Berth, Heading, _way * away, Room);
        else
            Boat.Place(Berth + (_way * away * Heading), height: 0, Heading, isRunning: false);
        Boat.SetAlpha(MathF.Min(1, 3 * (1 - away)));
    }
}
