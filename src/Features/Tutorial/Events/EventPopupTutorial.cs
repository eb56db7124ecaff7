using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Explains the popup of an event. The first state waits until the player opens the popup; the others are texts, shown in the order of
/// their numbers.
/// </summary>
/// <typeparam name="TState">The states: none, waiting for the popup, and the texts.</typeparam>
/// <typeparam name="TRequest">The request for the popup.</typeparam>
public abstract class EventPopupTutorial<TState, TRequest> : Tutorial<TutorialProperties, TState, Island>
    where TState : struct, Enum
    where TRequest : PopupRequest
{
    // The index after "none" and "waiting for the popup".
    private const int FirstText = 2;

    private static readonly TState[] States = Enum.GetValues<TState>();

    protected EventPopupTutorial(TutorialDependencies dependencies, IGameplayEventManager events)
        : base(dependencies) => Events = events;

    protected override IGameplayEventManager Events { get; }

    private bool HasBegunToExplain => Array.IndexOf(States, CurrentState) >= FirstText;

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

    // If another popup has replaced this one, the tutorial waits until the player opens it again.
    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (request is not TRequest || !IsRunning)
            return;
        if (PopupManager.IsShowingPopup)
            SetState(States[FirstText - 1]);
        else
            Interrupt();
    }
}
