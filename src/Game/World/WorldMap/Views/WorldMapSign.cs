using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>The name of an island, to be tapped like the island itself.</summary>
public sealed class WorldMapSign : Component
{
    public required QVBButton Button { get; init; }

    public required QVBText IslandName { get; init; }

    public required Image LockIcon { get; init; }

    public required Image HomeIcon { get; init; }

    public required Tweener ShowTweener { get; init; }

    /// <param name="position">Its middle, on the map.</param>
    public static WorldMapSign Create(SceneObject parent, Vector2 position)
    {
        var (name, home) = (Build.Heading().Middle(), Build.Icon("home", 50));
        var (button, icon) = (Build.Pressable(Tone.Blue, Build.Row(Build.Tight, home, name), 26, 66, [name]), Build.Icon("lock", 78));
        button.With(icon, 0.5f, 0, down: -22);
        button.Object.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        button.Object.SetParent(parent);
        button.Object.Rect.AnchoredPosition = position;
        return button.Object.Add(new WorldMapSign
        {
            Button = button,
            IslandName = name,
            LockIcon = icon,
            HomeIcon = home,
            ShowTweener = button.Object.Add(new Tweener(Tween.Scale(0, 1).Over(0.3f, Ease.BackOut))),
        });
    }

    /// <param name="isHome">Whether the button that leads home leads here.</param>
    public void Show(bool isLocked, bool isHome)
    {
        HomeIcon.Object.IsActive = isHome;
        LockIcon.Object.IsActive = isLocked;
        Button.SetInteractableStyle(isLocked ? ButtonStyleSettings.Off : ButtonStyleSettings.Of(Tints.Of(isHome ? Tone.Green : Tone.Blue)));
    }
}
