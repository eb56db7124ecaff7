using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>Shows developers the frame rate, in front of all scenes. Players never see it.</summary>
public sealed class FPSCounter : StaticComponent<FPSCounter>
{
    private const double UpdateFPSInterval = 0.1;

    private readonly Label _label = new() { Format = new TextFormat { Size = 30 } };
    private double _seconds;
    private int _frames;

    public FPSCounter(SceneObject screen)
    {
        screen.Add(this);
        this.Over(new SceneObject("Label", new UIRect()).Add(_label), 0, 0, 10, 10);
    }

    /// <summary>Return true here to see the frame rate.</summary>
    private static bool CanCreateInstance => false;

    public static void Create()
    {
        if (CanCreateInstance && !IsAvailable)
            _ = new FPSCounter(ScreenCanvas.Create(Application.Current.Scenes.Persistent, short.MaxValue));
    }

    protected override void OnUpdate()
    {
        _frames++;
        _seconds += Application.Current.Clock.RealDelta;
        if (_seconds <= UpdateFPSInterval)
            return;
        var rate = (int)(_frames / _seconds);
        (_frames, _seconds) = (0, 0);
        _label.Text = $"{rate}";
        _label.Look = new TextPaint(rate switch
        {
            < 15 => new Colour(1, 0, 0),
            < 25 => Colour.Hex(0xFFA500),
            < 45 => Colour.Hex(0xFFEB04),
            _ => new Colour(0, 1, 0),
        });
    }
}
