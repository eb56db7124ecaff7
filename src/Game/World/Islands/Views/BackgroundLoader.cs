using System.Collections;

namespace Harborside.Game.World;

/// <summary>Lays out the painted land of an island. All of its pieces have their pivot on the island's top corner.</summary>
public sealed class BackgroundLoader : Component
{
    private readonly List<Sprite> _pictures = [];

    public void Initialize(IslandSetup islandSetup)
    {
        // One piece for each column and row, such as "ground-tarry-2-0".
        var start = $"ground-{islandSetup.Key}-";
        foreach (var name in Resources.Pictures.Names)
        {
            if (!name.StartsWith(start, StringComparison.Ordinal) || !char.IsDigit(name[start.Length]))
                continue;
            var picture = Resources.Pictures[name];
            new SceneObject(name, Object).Add(new SpriteRenderer { Sprite = picture, SortingLayer = SortingLayer.Background });
            _pictures.Add(picture);
        }
    }

    /// <summary>Ends when the land can be seen.</summary>
    public IEnumerator LoadRoutine()
    {
        yield return new WaitForPictures(_pictures);
    }
}
