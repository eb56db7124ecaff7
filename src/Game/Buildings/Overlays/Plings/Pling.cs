using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>A short message that rises from a thing and fades: what was earned, who moved in. It goes by itself.</summary>
public sealed class Pling : VisibilityStateMachine
{
    private bool _isShown;

    public required Tweener MoveTweener { get; init; }

    /// <summary>What it says.</summary>
    public required PlingComponent PlingComponent { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        MoveTweener.FinishedPlaying += OnMoved;
    }

    protected override void OnShown()
    {
        _isShown = true;
        MoveTweener.PlayIfStopped();
    }

    protected override void OnHidden()
    {
        if (_isShown)
            Object.Destroy();
    }

    private void OnMoved(Tweener tweener) => Hide();
}
