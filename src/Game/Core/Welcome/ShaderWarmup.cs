using Harborside.Game.CityLife;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Core;

/// <summary>
/// Draws the sea, the land, the weather and the blurred backdrop once behind the title screen, one after another. Some graphics drivers
/// take long to prepare shaders, and this avoids a delay when the first island opens. Afterwards, memory that was only needed for the start
/// is released.
/// </summary>
internal sealed class ShaderWarmup(Camera camera) : Component
{
    private const int FramesBetween = 6;
    private const float MinStrength = 0.01f;

    private readonly Queue<Action<SceneObject>> _scenes = new();
    private SceneObject? _scene;
    private int _frames;

    public static void Create(Scene scene)
    {
        if (Application.Current.Window == null)
            return;
        var stage = scene.Add(new SceneObject("Rehearsal") { IsRenderRoot = true });
        stage.Add(new ShaderWarmup(stage.Add(new Camera { SortingOrder = int.MinValue })));
    }

    protected override void OnCreated()
    {
        _scenes.Enqueue(scene => scene.Add(new Sea()).Initialize(Texture.White, new Vertex[4]));
        _scenes.Enqueue(static scene => scene.Add(new MeshRenderer { Material = GroundGrain.Material.Value }).SetMesh(new Vertex[4]));
        foreach (var key in WeatherStyles.Keys)
            _scenes.Enqueue(scene => _ = new WeatherStateView(scene, key, camera) { Strength = MinStrength });
        _scenes.Enqueue(ShowBackdrop);
    }

    protected override void OnUpdate()
    {
        if (++_frames % FramesBetween != 0)
            return;
        _scene?.Destroy();
        if (_scenes.TryDequeue(out var play))
            play(_scene = new SceneObject("Scene", Object));
        else if (Application.Current.PendingTasks.Count == 0)
        {
            Object.Destroy();
            Application.Current.TrimMemory();
        }
    }

    private void ShowBackdrop(SceneObject scene)
    {
        var screen = new SceneObject("Screen", new UIRect(), scene);
        screen.Add(new Canvas { Camera = camera });
        new SceneObject("Backdrop", new UIRect(), screen).Add(new Backdrop()).Object.Rect.Fill();
    }
}
