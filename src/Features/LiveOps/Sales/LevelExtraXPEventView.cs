using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Colours the level bar while an <see cref="ExtraXPEvent"/> runs, and shows the multiplier. A rising text repeats the multiplier at each
/// gain.
/// </summary>
public sealed class LevelExtraXPEventView : Component, IGameView
{
    private static readonly Colour EventColour = Colour.Hex(0xFF6FB5);

    // Distance below the badge at which the rising text appears, so that it ends at the badge.
    private const float NoteBelow = 90;

    private readonly GameStage _stage;
    private readonly Gauge _gauge;
    private readonly Colour _defaultColour;
    private readonly TextBadge _badge = Build.Burst(size: 64);

    private LevelExtraXPEventView(GameStage stage)
    {
        _stage = stage;
        var query = stage.Game.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.ExtraXP);
        var bar = stage.HUD.Object.GetInChildren<HUDLevel>().First().Bar;
        _gauge = bar.Gauge;
        _defaultColour = _gauge.Fill.Tone;
        _gauge.With(_badge, 0.76f, 1, 0, 20);
        bar.CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += OnExperienceLanded;
        Listen<Action<LiveOpsEvent?>>(Show, on => query.RunningEventChangedEvent += on, on => query.RunningEventChangedEvent -= on);
        Show(query.RunningEvent);
    }

    public static int Order => 100;

    public static void Add(GameStage stage) => stage.World.Add(new LevelExtraXPEventView(stage));

    private void Show(LiveOpsEvent? running)
    {
        _gauge.Fill.Tone = running == null ? _defaultColour : EventColour;
        if (running is ExtraXPEvent { Multiplier: var multiplier })
            _badge.ShowMultiplier(multiplier, animated: false);
        else
            _badge.Hide();
    }

    // One gain can fly as several stars. Only the last one has a value.
    private void OnExperienceLanded(FlyingObjectData data)
    {
        if (data is not FlyingCurrencyData { Multiplier: > 1 and var multiplier, Value: > 0 } || !_gauge.Object.IsActiveInScene)
            return;
        var badge = _badge.Object.Rect;
        var place = badge.ToWorld(badge.Rect.Centre - new Vector2(0, NoteBelow));
        PlingManager.ShowPling<TextPling>(PlingType.Text, _stage.BehindPopups, place).Initialize(multiplier, TextStyleType.None);
    }
}
