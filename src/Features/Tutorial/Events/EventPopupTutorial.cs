using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Explains the screen of an event. It first waits until the player opens it; then its states are texts, said in the order of their numbers.
/// </summary>
/// <typeparam name="TRequest">Opens the screen.</typeparam>
public abstract class EventPopupTutorial<TState, TRequest> : Tutorial<TutorialProperties, TState, Island>
    where TState : struct, Enum
    where TRequest : PopupRequest
{
    // Nothing, and the wait for the popup.
    private const int FirstText = 2;

    private static readonly TState[] States = Enum.GetValues<TState>();

    protected EventPopupTutorial(TutorialDependencies dependencies, IGameplayEventManager events)
        : base(dependencies) => Events = events;

    // He has opened it by himself.
    public override bool IsUrgent => PopupManager.IsPopupRequested<TRequest>();

    protected override IGameplayEventManager Events { get; }

    private bool HasBegunToExplain => Array.IndexOf(States, CurrentState) >= FirstText;

    // Whoever has looked at the screen without help, from the map, knows it when he comes back. But not if there was nothing to see yet.
    public override void OnGameStarted() => PopupManager.PopupClosedEvent += (request, _) =>
    {
        if (request is TRequest && HasMetSoftStartRequirements)
            Learn();
    };

    public override void TextDismissed()
    {
        var next = Array.IndexOf(States, CurrentState) + 1;
        if (next < States.Length)
            SetState(States[next]);
        else
            Finish();
    }

    protected override void OnBegun() => SetState(States[PopupManager.IsPopupRequested<TRequest>() ? FirstText : FirstText - 1]);

    protected override void OnPopupOpened(PopupRequest request)
    {
        if (request is TRequest && !HasBegunToExplain)
            SetState(States[FirstText]);
    }

    // Whoever opens a chest that he has won there is led back to the screen, and hears the rest.
    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (request is TRequest && IsRunning && !PopupManager.IsPopupRequested<TreasureChestPopupRequest>())
            SetState(States[FirstText - 1]);
    }
}
