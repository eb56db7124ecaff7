using System.Collections;
using Harborside.Engine;

namespace Harborside.Game.Persistence;

/// <summary>The owner of a package's save file.</summary>
public interface IStorageController
{
    /// <summary>The file with the current state in it.</summary>
    SaveFile Serialize();
}

/// <summary>Saves a package's file at an interval of real time, and whenever the game pauses or quits.</summary>
public sealed class AutoSaver
{
    private readonly IStorageController _controller;
    private readonly double _intervalSeconds;
    private readonly Application _application = Application.Current;
    private Routine _routine;

    public AutoSaver(IStorageController controller, double intervalSeconds)
    {
        _controller = controller;
        _intervalSeconds = intervalSeconds;
        _routine = _application.StartRoutine(SaveAgainAndAgain());
        _application.PauseChanged += OnPauseChanged;
        _application.Quitting += OnQuitting;
    }

    public void Release()
    {
        _routine.Stop();
        _application.PauseChanged -= OnPauseChanged;
        _application.Quitting -= OnQuitting;
    }

    private IEnumerator SaveAgainAndAgain()
    {
        while (true)
        {
            yield return new WaitRealSeconds(_intervalSeconds);
            _controller.Serialize().SaveInBackground();
        }
    }

    private void OnPauseChanged(bool isPaused)
    {
        _routine.Stop();
        if (isPaused)
            _controller.Serialize().Save();
        else
            _routine = _application.StartRoutine(SaveAgainAndAgain());
    }

    private void OnQuitting()
    {
        _routine.Stop();
        _controller.Serialize().Save();
    }
}
