using Harborside.Game.Core;

namespace Harborside.Simulator;

/// <summary>The whole game without a window, on a clock that runs as fast as the machine can.</summary>
public sealed class SimulatedGame : IDisposable
{
    private readonly ManualTime _time;
    private readonly string _folder;
    private Application _application;
    private Model _model;

    /// <param name="folder">Where the game keeps its files.</param>
    public SimulatedGame(DateTime start, string folder)
    {
        GameRandom.Shared = new SeededRandom(seed: 1);
        _time = new ManualTime(start);
        _folder = folder;
        (_application, _model) = Start();
    }

    public GameSession Session => _model.Game!;

    public DateTime Now => _time.UtcNow;

    /// <summary>Plays the frame at the end of that time.</summary>
    public void Pass(TimeSpan time)
    {
        _time.Advance(time);
        _application.RunFrame();
    }

    /// <summary>The player quits, which saves the game, and starts it again later.</summary>
    public void Leave(TimeSpan time)
    {
        _application.Dispose();
        _time.Advance(time);
        (_application, _model) = Start();
        _application.RunFrame();
    }

    public void Dispose() => _application.Dispose();

    private (Application Application, Model Model) Start()
    {
        var application = new Application(_time) { DataFolder = _folder };
        var model = new Model();
        model.StartGame();
        return (application, model);
    }
}
