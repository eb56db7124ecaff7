using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>A dial with one segment for each remaining second. Its colour shows how much time is left. In the last quarter it trembles and ticks.</summary>
public sealed class EmergencyClock : Component
{
    private static readonly SurfaceStyle Face = (in brush, area) =>
    {
        var radius = area.Width / 2;
        brush.Drop(area, radius, 9, 0.45f);
        brush.Fill(area, radius, Colour.White, Colour.Hex(0xC9DFF2));
        brush.Fill(area.Grow(-6), radius - 6, Colour.Hex(0x16365F), Colour.Hex(0x2C62A0));
    };

    private readonly SegmentedRing _ring = new SceneObject("Seconds", new UIRect()).Add(new SegmentedRing(17)).Wide(196).High(196);
    private readonly QVBText _seconds = Build.Hero().White();
    private readonly Tweener _tremble;
    private DateTime _end;
    private int _shownSeconds;

    /// <param name="icon">The icon in the middle of the dial.</param>
    public EmergencyClock(string icon)
    {
        var picture = Build.Icon(icon, 116);
        _tremble = picture.Object.Add(new Tweener(Tween.Rotation(-6, 6).Over(0.16f, Ease.ThereAndBack)) { Loop = true });
        var dial = new SceneObject("Clock", new UIRect()).Add(new Surface(Face)).Wide(216).High(216);
        dial.With(_ring, 0.5f, 0.5f).With(picture, 0.5f, 0.37f).With(_seconds, 0.5f, 0.79f).Object.Add(this);
    }

    /// <param name="seconds">The whole duration, which is the number of segments.</param>
    public void StartTimer(DateTime end, int seconds)
    {
        (_end, _shownSeconds) = (end, -1);
        _ring.Parts = seconds;
        _tremble.StopAndReset();
        IsEnabled = true;
        OnUpdate();
    }

    /// <summary>Stops the clock, which keeps showing the remaining time.</summary>
    public void StopTimer()
    {
        _tremble.StopIfPlaying();
        IsEnabled = false;
    }

    protected override void OnUpdate()
    {
        var seconds = (int)Math.Max(0, Math.Ceiling((_end - AntiCheatDateTime.UtcNow).TotalSeconds));
        if (seconds == _shownSeconds)
            return;
        _shownSeconds = seconds;
        _ring.Lit = seconds;

        // Begins with blue, because not everybody can tell green from red.
        _ring.Tone = seconds * 4 < _ring.Parts ? Tone.Red : seconds * 2 < _ring.Parts ? Tone.Gold : Tone.Blue;
        _seconds.LocalizedString = Localization.Integer(seconds);
        if (seconds > 0 && _ring.Tone is Tone.Red)
        {
            _tremble.PlayIfStopped();
            AudioManager.PlayClip(Clip.WheelOfFortuneTick);
        }
    }
}
