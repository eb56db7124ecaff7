/*
 * Gives the level bar another colour and a multiplier badge while an extra XP event is running.
 * Show sets both from the query's running event, once at the start and again at each change. When
 * multiplied experience lands on the bar, the badge plays its animation once more.
 */
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>The level bar shines while everybody learns faster, and says how much: again with each gain that has become more.</summary>
public sealed class ExtraXPView : Component, IGameView
{
    private static readonly Colour Shining = Colour.Hex(0xFF6FB5);

    private readonly LiveOpsEventQuery _query;
    private readonly Gauge _gauge;
    private readonly Colour _usual;
    private readonly TextBadge _badge = Build.Burst(size: 64);

    private ExtraXPView(GameStage stage)
    {
        var query = _query = stage.Game.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.ExtraXP);
        var bar = stage.HUD.Object.GetInChildren<HUDLevel>().First().Bar;
        _gauge = bar.Gauge;
        // Has to be read before the first Show, which may already change the tone; afterwards the
        // usual colour would be lost.
        _usual = _gauge.Fill.Tone;
        _gauge.With(_badge, 0.76f, 1, 0, 20);
        bar.CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += OnExperienceLanded;
        Listen(Show, on => query.RunningEventChangedEvent += on, on => query.RunningEventChangedEvent -= on);
        // The query reports only changes, so an event that is already running is picked up here.
        Show();
    }

    public static int Order => 100;

    public static void Add(GameStage stage) => stage.World.Add(new ExtraXPView(stage));

    private void Show()
    {
        var running = _query.RunningEvent as ExtraXPEvent;
        _gauge.Fill.Tone = running == null ? _usual : Shining;
        if (running == null)
            _badge.Hide();
        else
            _badge.ShowMultiplier(running.Multiplier, animated: false);
    }

    private void OnExperienceLanded(FlyingObjectData data)
    {
        // A gain with multiplier 2 replays the badge and one with 1 doesn't. An inactive badge is
        // left alone, as a gain may land after the event is over.
        if (data is FlyingCurrencyData { Multiplier: > 1 } && _badge.Object.IsActive)
            _badge.ShowTweener.PlayFromStart();
    }
}
