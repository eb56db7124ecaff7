namespace Harborside.Game.Core;

/// <summary>Begins a fresh session when the player returns after a long time, or when somebody asks for it.</summary>
public sealed class SessionRestarter : Component
{
    private Model? _model;
    private SceneLoader? _sceneLoader;
    private CriticalProcesses? _criticalProcesses;
    private DateTime? _pausedAt;
    private bool _isRequested;

    public bool CanRestartSession => _criticalProcesses is { HasCriticalProcess: false };

    public void Initialize(Model model, SceneLoader sceneLoader)
    {
        _model = model;
        _sceneLoader = sceneLoader;
        _criticalProcesses = model.Game!.CriticalProcesses;
        _criticalProcesses.HasProcessChangedEvent += OnHasProcessChanged;
    }

    /// <summary>Restarts now, or as soon as nothing critical runs.</summary>
    public void RequestSessionRestart()
    {
        _isRequested = true;
        TryRestart();
    }

    protected override void OnPaused(bool isPaused)
    {
        if (isPaused)
        {
            _pausedAt = AntiCheatDateTime.UtcNow;
        }
        else if (_pausedAt is { } pausedAt && _model?.Game is { } game)
        {
            _pausedAt = null;
            var secondsAway = (AntiCheatDateTime.UtcNow - pausedAt).TotalSeconds;
            var properties = game.Properties;
            if (properties.FeatureFlagProperties.SessionRestarterEnabled
                && secondsAway > properties.Get<SessionRestarterProperties>().RestartAfterReturnFromBackgroundSeconds)
                TryRestart(isSaved: true);
        }
    }

    protected override void OnDestroyed()
    {
        if (_criticalProcesses != null)
            _criticalProcesses.HasProcessChangedEvent -= OnHasProcessChanged;
    }

    private void OnHasProcessChanged()
    {
        if (_isRequested)
            TryRestart();
    }

    // What a save changes now would look as if the player had gone on here, though he may have been at another computer.
    private void TryRestart(bool isSaved = false)
    {
        if (CanRestartSession)
            _sceneLoader!.LoadScene(new SessionRestartSceneRequest(_model, isSaved));
    }
}
