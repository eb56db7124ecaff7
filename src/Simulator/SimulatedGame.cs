using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Simulator;

/// <summary>The whole game without a window, on a clock that runs as fast as the machine can.</summary>
public sealed class SimulatedGame : IDisposable
{
    private readonly SeededRandom _dice;
    private readonly ManualTime _time;
    private readonly string _folder;
    private readonly bool _hasServer;
    private Application _application;
    private Model _model;

    /// <param name="folder">Where the game keeps its files.</param>
    /// <param name="seed">Another one makes another town.</param>
    /// <param name="hasServer">Whether the server inside the game runs as well: it has the year's events.</param>
    public SimulatedGame(DateTime start, string folder, int seed = 1, bool hasServer = false)
    {
        (_time, _folder, _dice, _hasServer) = (new ManualTime(start), folder, new SeededRandom(seed), hasServer);
        (_application, _model) = Start();
    }

    public GameSession Session => _model.Game!;

    public DateTime Now => _time.UtcNow;

    /// <summary>Plays the frame at the end of that time. None passes while the server is at work for the game.</summary>
    public void Pass(TimeSpan time)
    {
        while (_hasServer && _application.Awaited.Count > 0)
        {
            Task.WaitAny([.. _application.Awaited]);
            _application.RunFrame();
        }
        _time.Advance(time);
        _application.RunFrame();
    }

    /// <summary>The player does something else and comes back to the running game.</summary>
    public void Leave(TimeSpan time)
    {
        _application.SetPaused(true);
        _time.Advance(time);
        _application.SetPaused(false);
        _application.RunFrame();
    }

    /// <summary>The player quits and starts the game again later.</summary>
    public void Quit(TimeSpan time)
    {
        _application.Dispose();
        _time.Advance(time);
        (_application, _model) = Start();
        _application.RunFrame();
    }

    /// <summary>Saves the game and hands over what the save holds of it.</summary>
    public StorageDictionary Save()
    {
        _model.StorageController.Save();
        return _model.StorageController.GameRoot;
    }

    public void Dispose() => _application.Dispose();

    private (Application Application, Model Model) Start()
    {
        var application = new Application(_time) { DataFolder = _folder };
        GameRandom.Shared = _dice;
        if (_hasServer)
            Servers.Current.UseInside();
        var model = new Model();
        model.StartGame();
        return (application, model);
    }
}
