using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Reflection;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Tutorial;

/// <summary>Starts the tutorials, one at a time, and saves which ones are completed.</summary>
public sealed class TutorialManager : IGameFeature<TutorialManager>, ITutorials
{
    private const string TutorialsKey = "Tutorials";

    private static readonly IReadOnlyDictionary<TutorialType, Type> Classes = TypeDiscovery.FindTypes(typeof(ITutorial))
        .ToDictionary(type => type.GetCustomAttribute<TutorialAttribute>()!.Type);

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly IReadOnlyList<TutorialSequence> _sequences;
    private TutorialTriggers? _triggers;

    public TutorialManager(StorageDictionary storage, Game game, IReadOnlyList<TutorialSequence> sequences)
    {
        _storage = storage;
        _game = game;
        _sequences = sequences;
        All =
        [
            .. sequences.SelectMany(sequence => sequence.TutorialTypes.Where(Classes.ContainsKey).Select(type => Create(type, sequence))),
        ];
        UpdateInitialTutorialFinished();
    }

    public event Action<ITutorial>? TutorialStartedEvent;

    /// <summary>Raised when a tutorial has ended, completed or not.</summary>
    public event Action<ITutorial>? TutorialStoppedEvent;

    public event Action<ITutorial>? TutorialFinishedEvent;

    public static string StorageKey => "TutorialManager";

    public ITutorial? ActiveTutorial
    {
        get;
        private set
        {
            field = value;

            // No video without a reward interrupts a tutorial.
            if (value == null)
                _game.Ads.InterstitialAdsManager.PopDisableInterstitialsRequest(this);
            else
                _game.Ads.InterstitialAdsManager.PushDisableInterstitialsRequest(this);
        }
    }

    internal IReadOnlyList<ITutorial> All { get; }

    public bool HasActiveTutorial => ActiveTutorial != null;

    // Cached, because it is read in every frame.
    public bool InitialTutorialFinished { get; private set; }

    public static TutorialManager Create(StorageDictionary node, Game game)
    {
        var manager = new TutorialManager(node, game, TutorialSequence.All);
        game.TutorialIntermediary.SetTutorialManager(manager);
        return manager;
    }

    public static string GetTutorialStorageKey(TutorialType type) => ((int)type).ToString(CultureInfo.InvariantCulture);

    public void OnGameStarted()
    {
        _triggers = new TutorialTriggers(_game, TryStartTutorial);
        _game.GameStats.SpeedupExecutedEvent += OnSpeedupExecuted;
        foreach (var tutorial in All)
            tutorial.OnGameStarted();
        TryStartTutorial();
    }

    /// <summary>Begins the first tutorial that can begin, unless one is active.</summary>
    public void TryStartTutorial()
    {
        if (!HasActiveTutorial && All.FirstOrDefault(static tutorial => tutorial.CanBegin) is { } next)
            Start(next);
    }

    /// <summary>Begins a certain tutorial if it can begin, unless one is active.</summary>
    public void TryStartTutorial(TutorialType type)
    {
        if (!HasActiveTutorial && All.FirstOrDefault(tutorial => tutorial.TutorialType == type) is { CanBegin: true } next)
            Start(next);
    }

    public bool TryGetTutorialSequence(TutorialType type, [NotNullWhen(true)] out TutorialSequence? sequence) =>
        (sequence = _sequences.FirstOrDefault(sequence => sequence.TutorialTypes.Contains(type))) != null;

    /// <summary>Skips the active tutorial and the rest of its sequence, except for tutorials that can't be skipped.</summary>
    public void QuitTutorial()
    {
        var quit = ActiveTutorial;
        TutorialAnalytics.TutorialQuit(
            quit?.TutorialType ?? TutorialType.None, quit?.SequenceType ?? TutorialSequenceType.None, quit?.TutorialNumber ?? 0);
        ActiveTutorial = null;
        foreach (var tutorial in All.Where(tutorial => tutorial.SequenceType == quit?.SequenceType && !tutorial.IsCompleted))
        {
            if (tutorial.Quit())
                FireFinished(tutorial);
        }
        TryStartTutorial();
    }

    /// <summary>Whether a tutorial is completed or disabled, so that following ones can begin.</summary>
    public bool IsTutorialFinished(TutorialType type) =>
        All.FirstOrDefault(tutorial => tutorial.TutorialType == type) is { } tutorial && (!tutorial.IsEnabled || tutorial.IsCompleted);

    public void Release()
    {
        _triggers?.Release();
        foreach (var tutorial in All)
            tutorial.Release();
    }

    public StorageDictionary Serialize()
    {
        var node = _storage.GetStorageDict(TutorialsKey);
        foreach (var tutorial in All)
            node.Set(GetTutorialStorageKey(tutorial.TutorialType), tutorial);
        return _storage;
    }

    internal void FinishTutorial(ITutorial tutorial)
    {
        FireFinished(tutorial);
        StopTutorial();
    }

    internal void StopTutorial()
    {
        var stopped = ActiveTutorial;
        ActiveTutorial = null;
        UpdateInitialTutorialFinished();
        if (stopped != null)
            TutorialStoppedEvent?.Invoke(stopped);
        TryStartTutorial();
    }

    private ITutorial Create(TutorialType type, TutorialSequence sequence)
    {
        var node = _storage.GetStorageDict(TutorialsKey).GetStorageDict(GetTutorialStorageKey(type));
        return (ITutorial)Activator.CreateInstance(Classes[type], new TutorialDependencies(type, sequence, node, this, _game))!;
    }

    internal void Start(ITutorial tutorial)
    {
        ActiveTutorial = tutorial;
        TutorialStartedEvent?.Invoke(tutorial);
        tutorial.Begin();
    }

    private void FireFinished(ITutorial tutorial)
    {
        UpdateInitialTutorialFinished();
        TutorialFinishedEvent?.Invoke(tutorial);
    }

    private void UpdateInitialTutorialFinished() => InitialTutorialFinished = _sequences
        .Single(sequence => sequence.SequenceType is TutorialSequenceType.InitialSequence).TutorialTypes.All(IsTutorialFinished);

    private void OnSpeedupExecuted()
    {
        if (!InitialTutorialFinished)
            TutorialAnalytics.SpeedupDuringTutorial();
    }
}
