namespace Harborside.Game.Buildings;

/// <summary>The pools from which all buildings take the moving parts of their pictures, and their particle effects.</summary>
public sealed class GlobalObjectPools : StaticComponent<GlobalObjectPools>
{
    private readonly SceneObjectPoolComponent<BuildingImageChild> _images;
    private readonly SceneObjectPoolComponent<BuildingSpriteChild> _sprites;
    private readonly SceneObjectPoolComponent<PlayingEffect> _effects;

    private GlobalObjectPools(SceneObject root)
    {
        _images = new SceneObject("Images", new UIRect(), root).Add(
            new SceneObjectPoolComponent<BuildingImageChild>(new Template<BuildingImageChild>(BuildingImageChild.Create)));
        _sprites = new SceneObject("Sprites", root).Add(
            new SceneObjectPoolComponent<BuildingSpriteChild>(new Template<BuildingSpriteChild>(BuildingSpriteChild.Create)));
        _effects = new SceneObject("Effects", root).Add(
            new SceneObjectPoolComponent<PlayingEffect>(new Template<PlayingEffect>(PlayingEffect.Create)));
    }

    public static IGlobalSceneObjectPool<BuildingImageChild> BuildingImageChildObjectPool => GetOrCreate()._images;

    public static IGlobalSceneObjectPool<BuildingSpriteChild> BuildingSpriteChildObjectPool => GetOrCreate()._sprites;

    public static IGlobalSceneObjectPool<PlayingEffect> PlayingEffectPool => GetOrCreate()._effects;

    private static GlobalObjectPools GetOrCreate()
    {
        if (!IsAvailable)
        {
            var root = Application.Current.Scenes.Persistent.Add(new SceneObject("Pools"));
            Instance = root.Add(new GlobalObjectPools(root));
        }
        return Instance!;
    }
}
