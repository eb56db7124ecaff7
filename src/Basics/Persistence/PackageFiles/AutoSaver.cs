using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Harborside.Game.Persistence;

/// <summary>The owner of a <see cref="SaveFile"/> that <see cref="AutoSaver"/> saves.</summary>
public interface IStorageController
{
    /// <summary>Writes the current state into the file object and returns it. Nothing is written to disk yet.</summary>
    SaveFile Serialize();
}

/// <summary>Saves a <see cref="SaveFile"/> at regular intervals of real time, and whenever the game pauses or quits.</summary>
public sealed class AutoSaver
{
    private readonly Application _application = Application.Current;
    private IStorageController _controller;
    private double _intervalSeconds;
    private Routine? _routine;

    public AutoSaver(IStorageController controller, double intervalSeconds)
    {
        Initialize(controller, intervalSeconds);
        _application.PauseChanged += OnPauseChanged;
        _application.Quitting += OnQuitting;
    }

    /// <summary>Changes what is saved and how often. The first interval begins now.</summary>
    [MemberNotNull(nameof(_controller))]
    public void Initialize(IStorageController controller, double intervalSeconds)
    {
        _routine?.Stop();
        (_controller, _intervalSeconds) = (controller, intervalSeconds);
        _routine = _application.StartRoutine(SaveRepeatedly());
    }

    public void Release()
    {
        _routine?.Stop();
        _application.PauseChanged -= OnPauseChanged;
        _application.Quitting -= OnQuitting;
    }

    private IEnumerator SaveRepeatedly()
    {
        while (true)
        {
            yield return new WaitRealSeconds(_intervalSeconds);
            _controller.Serialize().SaveInBackground();
        }
    }

    private void OnPauseChanged(bool isPaused)
    {
        _routine?.Stop();
        if (isPaused)
            _controller.Serialize().Save();
        else
            _routine = _application.StartRoutine(SaveRepeatedly());
    }

    private void OnQuitting()
    {
        _routine?.Stop();
        _controller.Serialize().Save();
    }
}
