using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>Creates the view of the active tutorial. View classes are found by the tutorial class in their generic arguments.</summary>
public sealed class TutorialManagerView(GameStage stage) : Component, IGameView
{
    private static readonly IReadOnlyDictionary<Type, Type> Views = TypeDiscovery.FindTypes(typeof(BaseTutorialView)).ToDictionary(GetTutorialClass);

    private readonly TutorialManager _tutorialManager = stage.Game.TutorialManager;
    private TutorialViewDependencies? _dependencies;
    private ITutorial? _tutorial;
    private BaseTutorialView? _view;

    public static int Order => 100;

    public static void Add(GameStage stage)
    {
        // The stage can be created without islands.
        if (stage.WorldMapView != null)
            stage.World.Add(new TutorialManagerView(stage));
    }

    protected override void OnUpdate()
    {
        var next = _tutorialManager.ActiveTutorial;
        if (_tutorial != next)
            Show(next);
        _view?.Update();
    }

    protected override void OnDestroyed() => _view?.Deinitialize(isDestroyed: true);

    private static Type GetTutorialClass(Type view)
    {
        while (!view.IsGenericType || view.GetGenericTypeDefinition() != typeof(TutorialView<,>))
            view = view.BaseType!;
        return view.GenericTypeArguments[0];
    }

    private void Show(ITutorial? tutorial)
    {
        _view?.Deinitialize(isDestroyed: false);
        (_tutorial, _view) = (tutorial, null);
        if (tutorial == null)
            return;
        if (!Views.TryGetValue(tutorial.GetType(), out var type))
        {
            Log.Error($"There is no view to initialize for {tutorial.TutorialType}");
            tutorial.LocksInput = false;
            return;
        }
        _view = (BaseTutorialView)Activator.CreateInstance(type, _dependencies ??= new TutorialViewDependencies(stage))!;
    }
}
