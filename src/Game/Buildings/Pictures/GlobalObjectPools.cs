namespace Harborside.Game.Buildings;

/// <summary>The pools from which the pictures of all buildings take their moving parts.</summary>
public sealed class GlobalObjectPools : StaticComponent<GlobalObjectPools>
{
    private readonly SceneObjectPoolComponent<BuildingImageChild> _images;
    private readonly SceneObjectPoolComponent<BuildingSpriteChild> _sprites;

    private GlobalObjectPools(SceneObject root)
    {
        _images = new SceneObject("Images", new UIRect(), root).Add(
            new SceneObjectPoolComponent<BuildingImageChild>(new Template<BuildingImageChild>(BuildingImageChild.Create)));
        _sprites = new SceneObject("Sprites", root).Add(
            new SceneObjectPoolComponent<BuildingSpriteChild>(new Template<BuildingSpriteChild>(BuildingSpriteChild.Create)));
    }

    public static IGlobalSceneObjectPool<BuildingImageChild> BuildingImageChildObjectPool => GetOrCreate()._images;

    public static IGlobalSceneObjectPool<BuildingSpriteChild> BuildingSpriteChildObjectPool => GetOrCreate()._sprites;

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
