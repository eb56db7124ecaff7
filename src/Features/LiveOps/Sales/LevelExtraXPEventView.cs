using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Colours a level bar while an <see cref="ExtraXPEvent"/> runs. A rising text below it shows the multiplier at each gain.</summary>
public sealed class LevelExtraXPEventView : Component, IGameView
{
    private static readonly Colour EventColour = Colour.Hex(0xFF6FB5);

    // Distance below the bar at which the rising text appears.
    private const float NoteBelow = 110;

    private readonly GameStage _stage;
    private readonly Gauge _gauge;
    private readonly Colour _defaultColour;

    private LevelExtraXPEventView(GameStage stage, LevelBarView bar)
    {
        _stage = stage;
        var query = stage.Game.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.ExtraXP);
        _gauge = bar.Gauge;
        _defaultColour = _gauge.Fill.Tone;
        bar.CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += OnExperienceLanded;
        Listen<Action<LiveOpsEvent?>>(Show, on => query.RunningEventChangedEvent += on, on => query.RunningEventChangedEvent -= on);
        Show(query.RunningEvent);
        bar.Object.Add(this);
    }

    public static int Order => 100;

    public static void Add(GameStage stage) => _ = new LevelExtraXPEventView(stage, stage.HUD.Object.GetInChildren<HUDLevel>().First().Bar);

    /// <summary>Creates the level bar of a popup.</summary>
    public static LevelBarView CreateBar(GameStage stage, CurrencyAnimatorTargetFinder targets)
    {
        var bar = new LevelBarView(stage, celebratesLevels: false);
        bar.ReceiveExperience(targets);
        _ = new LevelExtraXPEventView(stage, bar);
        return bar;
    }

    private void Show(LiveOpsEvent? running) => _gauge.Fill.Tone = running == null ? _defaultColour : EventColour;

    // One gain can fly as several stars. Only the last one has a value.
    private void OnExperienceLanded(FlyingObjectData data)
    {
        if (data is not FlyingCurrencyData { Multiplier: > 1 and var multiplier, Value: > 0 } || !_gauge.Object.IsActiveInScene)
            return;
        var bar = _gauge.Object.Rect;

        // In the popup of the fortune wheel, shorter bars are below this one.
        var end = TextDirection.IsRightToLeft ? bar.Rect.X : bar.Rect.Right;
        var place = bar.ToWorld(new Vector2(end, bar.Rect.Y - NoteBelow));
        var layer = _gauge.Object.GetInParents<Popup>()?.Object ?? _stage.BehindPopups;
        PlingManager.ShowPling<TextPling>(PlingType.Text, layer, place).Initialize(multiplier, TextStyleType.None);
    }
}
