using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>Sets the quality of all blurred backdrops on its screen to what the machine can handle.</summary>
public sealed class BackdropPerformanceView(Game game) : Component, IGameView
{
    private readonly PerformanceListener _listener = game.Get<BackdropPerformance>().Listener;

    public static int Order => 31;

    public static void Add(GameStage stage) => stage.Screen.Add(new BackdropPerformanceView(stage.Game));

    protected override void OnCreated()
    {
        Listen<Action<bool>>(Apply, on => _listener.FeatureToggledEvent += on, on => _listener.FeatureToggledEvent -= on);
        Apply(_listener.IsFeatureActive);
    }

    private void Apply(bool isActive)
    {
        foreach (var backdrop in Object.GetInChildren<Backdrop>())
            backdrop.IsCoarse = !isActive;
    }
}
