namespace Harborside.Game.Foundation;

/// <summary>Passes the clocks of the running game to its animations.</summary>
public sealed class TimingView : SingletonComponent<TimingView>
{
    private Timing? _timing;

    public void Initialize(Timing timing) => _timing = timing;

    public float GetDeltaTime(DeltaTimeType type) => _timing?.GetDeltaTime(type) ?? Application.Current.Clock.Delta;

    /// <summary>The duration of the last frame for an animation, also while there is no game, as on the title screen.</summary>
    internal static float GetAnimationDelta(DeltaTimeType type) =>
        StaticComponent<TimingView>.Instance?.GetDeltaTime(type) ?? Application.Current.Clock.Delta;
}
