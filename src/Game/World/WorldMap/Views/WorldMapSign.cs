using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>The name of an island, to be tapped like the island itself.</summary>
public sealed class WorldMapSign : Component
{
    public required QVBButton Button { get; init; }

    public required QVBText IslandName { get; init; }

    public required Image LockIcon { get; init; }

    public required Tweener ShowTweener { get; init; }

    /// <summary>Its colour when the player can go there.</summary>
    public required Tone Tone { get; init; }

    /// <param name="position">Its middle, on the map.</param>
    public static WorldMapSign Create(SceneObject parent, Vector2 position, bool isHome)
    {
        var (name, tone) = (Build.Heading().Middle(), isHome ? Tone.Green : Tone.Blue);
        Component content = isHome ? Build.Row(Build.Tight, Build.Icon("home", 50), name) : name;
        var (button, icon) = (Build.Pressable(tone, content, 26, 66, [name]), Build.Icon("lock", 78));
        button.With(icon, 0.5f, 0, down: -22);
        button.Object.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        button.Object.SetParent(parent);
        button.Object.Rect.AnchoredPosition = position;
        return button.Object.Add(new WorldMapSign
        {
            Button = button,
            IslandName = name,
            LockIcon = icon,
            Tone = tone,
            ShowTweener = button.Object.Add(new Tweener(Tween.Scale(0, 1).Over(0.3f, Ease.BackOut))),
        });
    }

    public void ShowLocked(bool isLocked)
    {
        LockIcon.Object.IsActive = isLocked;
        Button.SetInteractableStyle(isLocked ? ButtonStyleSettings.Off : ButtonStyleSettings.Of(Tints.Of(Tone)));
    }
}
