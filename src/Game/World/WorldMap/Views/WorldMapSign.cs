using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>The name of an island on the world map, with a lock while the island is locked. It can be clicked like the island.</summary>
public sealed class WorldMapSign : Component
{
    private readonly Image _lock = Build.Icon("lock", 78);
    private readonly Tweener _entry = new(Tween.Scale(0, 1).Over(0.3f, Ease.BackOut));

    /// <param name="position">The centre of the sign on the map.</param>
    /// <param name="onClicked">Called when the player clicks the sign.</param>
    public WorldMapSign(SceneObject parent, Vector2 position, ILocalizedString islandName, Action onClicked)
    {
        var name = Build.Heading().White().Middle();
        name.LocalizedString = islandName;
        var plate = Build.Framed(Surfaces.Glass, name, new Insets(26, 0, 26, 0)).High(66).With(_lock, 0.5f, 0, down: -22);
        plate.Object.Get<Surface>()!.CatchesPointer = true;
        plate.Object.Add(new Button { TakesFocus = false }).Clicked += onClicked;
        plate.Object.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        plate.Object.SetParent(parent);
        plate.Object.Rect.AnchoredPosition = position;
        plate.Object.Add(_entry);
        plate.Object.Add(this);
    }

    public bool IsLocked
    {
        set => _lock.Object.IsActive = value;
    }

    public void Enter() => _entry.PlayFromStart();
}
