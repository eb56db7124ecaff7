/*
 * Recolours the level bar while an extra XP event is active and shows the multiplier of each
 * multiplied gain below the bar. It follows the query's ActiveEvent, which stays set until the
 * event is removed, so the colour can outlast the event's running time.
 */
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>While everybody learns faster, the level bar has another colour, and each gain says what it was multiplied with.</summary>
public sealed class LevelExtraXPEventView : Component, IGameView
{
    private const float PlingBelow = 44;

    private static readonly Colour ExtraXP = Tints.Of(Tone.Purple);

    private readonly GameStage _stage;
    private readonly Gauge _gauge;
    private readonly Colour _regular;

    /// <summary>
    /// The regular tone is taken first, because Show at the end may replace it at once.
    /// </summary>
    private LevelExtraXPEventView(GameStage stage, LevelBarView bar)
    {
        (_stage, _gauge, _regular) = (stage, bar.Gauge, bar.Gauge.Fill.Tone);
        bar.CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += OnExperienceLanded;
        var query = stage.Game.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.ExtraXP);
        Listen(Show, on => query.ActiveEventChangedEvent += on, on => query.ActiveEventChangedEvent -= on);
        Show(query.ActiveEvent);
        bar.Object.Add(this);
    }

    public static int Order => 50;

    /// <summary>
    /// The instance can be discarded here because the constructor adds it to the bar's object.
    /// </summary>
    public static void Add(GameStage stage) =>
        _ = new LevelExtraXPEventView(stage, stage.HUD.Object.GetInChildren<HUDLevel>().First().Bar);

    private void Show(LiveOpsEvent? extraXP) => _gauge.Fill.Tone = extraXP == null ? _regular : ExtraXP;

    private void OnExperienceLanded(FlyingObjectData data)
    {
        // The pattern filters and unpacks in one step: multiplier 2 goes on, 1 stops here. Nothing
        // is shown either while the bar is not active in the scene.
        if (data is not FlyingCurrencyData { Multiplier: > 1 and var multiplier } || !Object.IsActiveInScene)
            return;
        // Centred on the bar and 44 off its Y: a bar at Y 1000 puts the text at 956.
        var place = _gauge.Object.Rect.GetWorldRect();
        PlingManager.ShowPling<TextPling>(PlingType.Text, _stage.BehindPopups, new Vector2(place.Centre.X, place.Y - PlingBelow))
            .Initialize(multiplier, TextStyleType.None);
    }
}
