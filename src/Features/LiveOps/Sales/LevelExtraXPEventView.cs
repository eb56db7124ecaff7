using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>The level bar shines while everybody learns faster, and says how much. Each gain that has become more says it again.</summary>
public sealed class LevelExtraXPEventView : Component, IGameView
{
    private static readonly Colour Shining = Colour.Hex(0xFF6FB5);

    // It rises until it touches the badge.
    private const float NoteBelow = 90;

    private readonly GameStage _stage;
    private readonly Gauge _gauge;
    private readonly Colour _usual;
    private readonly TextBadge _badge = Build.Burst(size: 64);

    private LevelExtraXPEventView(GameStage stage)
    {
        _stage = stage;
        var query = stage.Game.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.ExtraXP);
        var bar = stage.HUD.Object.GetInChildren<HUDLevel>().First().Bar;
        _gauge = bar.Gauge;
        _usual = _gauge.Fill.Tone;
        _gauge.With(_badge, 0.76f, 1, 0, 20);
        bar.CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += OnExperienceLanded;
        Listen<Action<LiveOpsEvent?>>(Show, on => query.RunningEventChangedEvent += on, on => query.RunningEventChangedEvent -= on);
        Show(query.RunningEvent);
    }

    public static int Order => 100;

    public static void Add(GameStage stage) => stage.World.Add(new LevelExtraXPEventView(stage));

    private void Show(LiveOpsEvent? running)
    {
        _gauge.Fill.Tone = running == null ? _usual : Shining;
        if (running is ExtraXPEvent { Multiplier: var multiplier })
            _badge.ShowMultiplier(multiplier, animated: false);
        else
            _badge.Hide();
    }

    // Of several stars that fly for one gain, the last one brings it.
    private void OnExperienceLanded(FlyingObjectData data)
    {
        if (data is not FlyingCurrencyData { Multiplier: > 1 and var multiplier, Value: > 0 } || !_gauge.Object.IsActiveInScene)
            return;
        var badge = _badge.Object.Rect;
        var place = badge.ToWorld(badge.Rect.Centre - new Vector2(0, NoteBelow));
        PlingManager.ShowPling<TextPling>(PlingType.Text, _stage.BehindPopups, place).Initialize(multiplier, TextStyleType.None);
    }
}
