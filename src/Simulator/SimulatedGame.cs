using Harborside.Game;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Simulator;

/// <summary>The whole game without a window, with a clock that runs as fast as the machine can.</summary>
public sealed class SimulatedGame : IDisposable
{
    private readonly GameRandom _random;
    private readonly ManualTime _time;
    private readonly string _folder;
    private readonly bool _hasServer;
    private Application _application;
    private Model _model;

    /// <param name="folder">The game's data folder.</param>
    /// <param name="seed">Different seeds give different towns.</param>
    /// <param name="hasServer">Whether the server inside the game runs as well. It provides the events of the year.</param>
    public SimulatedGame(DateTime start, string folder, int seed = 1, bool hasServer = false)
    {
        _time = new ManualTime(start);
        _folder = folder;
        _random = new GameRandom(seed);
        _hasServer = hasServer;
        (_application, _model) = Start();
    }

    public GameSession Session => _model.Game!;

    public DateTime Now => _time.UtcNow;

    /// <summary>Advances the time and runs one frame. Before that, it waits until the server has finished its work for the game.</summary>
    public void Advance(TimeSpan time)
    {
        while (_hasServer && _application.PendingTasks.Count > 0)
        {
            Task.WaitAny([.. _application.PendingTasks]);
            _application.RunFrame();
        }
        _time.Advance(time);
        _application.RunFrame();
    }

    /// <summary>Pauses the game for some time, as if the player did something else.</summary>
    public void Leave(TimeSpan time)
    {
        _application.SetPaused(true);
        _time.Advance(time);
        _application.SetPaused(false);
        _application.RunFrame();
    }

    /// <summary>Quits the game, and starts it again after some time.</summary>
    public void Quit(TimeSpan time)
    {
        _application.Dispose();
        _time.Advance(time);
        (_application, _model) = Start();
        _application.RunFrame();
    }

    /// <summary>Saves the game, and returns the root of its save.</summary>
    public StorageDictionary Save()
    {
        _model.StorageController.Save();
        return _model.StorageController.GameRoot;
    }

    public void Dispose() => _application.Dispose();

    private (Application Application, Model Model) Start()
    {
        var application = new Application(_time) { DataFolder = _folder };
        GameRandom.Shared = _random;
        if (_hasServer)
            ServerAddresses.Current.UseEmbeddedServer();
        var model = new Model();

        // Usually, the button in the HUD begins to offer videos.
        model.StartGame().HUDVideoButtonManager.StartTiming();
        return (application, model);
    }
}
