using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>Sets the quality of all blurred backdrops to what the machine can handle.</summary>
public sealed class BackdropPerformanceView(PerformanceListener listener, SceneObject screen) : Component, IGameView
{
    public static int Order => 31;

    public static void Add(GameStage stage) =>
        stage.Screen.Add(new BackdropPerformanceView(stage.Game.Get<BackdropPerformance>().Listener, stage.Screen));

    protected override void OnCreated()
    {
        Listen<Action<bool>>(Apply, on => listener.FeatureToggledEvent += on, on => listener.FeatureToggledEvent -= on);
        Apply(listener.IsFeatureActive);
    }

    private void Apply(bool isActive)
    {
        foreach (var backdrop in screen.GetInChildren<Backdrop>())
            backdrop.IsCoarse = !isActive;
    }
}
