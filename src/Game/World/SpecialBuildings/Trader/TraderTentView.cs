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
    private const string Picture = "currenciesTraderBuilding";

    // In units of the island: the way of the boat on the world map, and on an island. There it ends beyond everything that the camera shows.
    private const float WayOnMap = 300, WayOnIsland = 1700;

    // In the same units: the distance at which the boat has room to turn, from its middle to its bow, and on which it fades.
    private const float Room = 50, BowDistance = 50, FadeLength = 100;

    // For the way on the world map.
    private const float DepartureSeconds = 4, ArrivalSeconds = 7;

    private readonly CurrenciesTrader _trader;
    private float _way = WayOnMap;

    /// <param name="onClicked">Called when the player clicks a balloon. If null, clicks reach what is behind the balloons and the tent.</param>
    public TraderTentView(SceneObject parent, CurrenciesTrader trader, OverlayManager overlayManager, Action? onClicked)
    {
        _trader = trader;
        Tent = onClicked == null ? new GridObjectRendererGroup(parent) : GridObjectRendererGroup.CreateTappable(parent, Picture);
        Tent.Show(Picture);
        Boat = new TravellingVehicle(parent, "tradersBoat", scale: 1);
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

    /// <summary>The grid and the tent on it, if the player can build in the way of the boat.</summary>
    public (IsometricGridView Grid, IGridObject Tent)? Surroundings { get; init; }

    // Relative to the tent. The boat of a mirrored tent is on the other side.
    private Vector2 Berth => new(-35 * Side, 32);

    private Vector2 Heading => new(Side, -0.5f);

    private float Side => Surroundings?.Tent.IsFlipped == true ? -1 : 1;

    // On a longer way the boat needs more time, but also becomes faster.
    private float TimeFactor => MathF.Sqrt(_way / WayOnMap);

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
                for (var time = 0f; time < 1; time += Application.Current.Clock.Delta / (ArrivalSeconds * TimeFactor))
                {
                    ShowBoat(Ease.In(1 - time), isArriving: true);
                    yield return null;
                }
                ShowBoat(0, isArriving: false);
            }
            yield return new WaitUntil(() => _trader.CurrentOffer == null);
            _way = FindWay();
            for (var time = 0f; time < 1; time += Application.Current.Clock.Delta / (DepartureSeconds * TimeFactor))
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
        if (Surroundings is not { } place)
            return WayOnMap;
        var tent = Tent.Transform.WorldPosition;
        return MathF.Max(1, Fairway.FindLength(place.Grid, place.Tent.Area, new Vector2(tent.X, tent.Y) + Berth, Heading, BowDistance, WayOnIsland));
    }

    /// <param name="away">0 beside the tent, 1 at sea, where the boat is invisible.</param>
    private void ShowBoat(float away, bool isArriving)
    {
        if (isArriving)
            Boat.PlaceArriving(Berth, Heading, _way * away, Room);
        else
            Boat.Place(Berth + (_way * away * Heading), height: 0, Heading, isRunning: false);
        if (Surroundings is { } place)
            Boat.SortAmongBuildings(place.Grid);
        Boat.SetAlpha(MathF.Min(1, (1 - away) * MathF.Max(3, _way / FadeLength)));
    }
}
