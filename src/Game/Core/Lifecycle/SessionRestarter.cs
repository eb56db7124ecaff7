namespace Harborside.Game.Core;

/// <summary>Starts a new session when the player returns after a long time, or on request.</summary>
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

    /// <summary>Restarts now, or when no critical process is running any more.</summary>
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
                && secondsAway > properties.SessionRestarterProperties.RestartAfterReturnFromBackgroundSeconds)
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

    // The session is restarted without saving if the player has been away: a new save would look as if the player had continued here,
    // although they may have played on another computer since.
    private void TryRestart(bool isSaved = false)
    {
        if (!CanRestartSession)
            return;
        _isRequested = false;
        _sceneLoader!.LoadScene(new SessionRestartSceneRequest(_model, isSaved));
    }
}
