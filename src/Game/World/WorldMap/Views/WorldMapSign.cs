using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>A button with the name of an island. Clicking it has the same effect as clicking the island.</summary>
public sealed class WorldMapSign : Component
{
    private readonly Image _lock = Build.Icon("lock", 78);
    private readonly TimingTimerView _wait;
    private readonly Tweener _entry = new(Tween.Scale(0, 1).Over(0.3f, Ease.BackOut));

    /// <param name="position">The centre of the sign on the map.</param>
    public WorldMapSign(SceneObject parent, Vector2 position, ILocalizedString islandName)
    {
        var name = Build.Heading().Middle();
        name.LocalizedString = islandName;
        Button = Build.Pressable(Tone.Blue, Build.Row(Build.Tight, HomeIcon, name), 26, 66, [name]);
        var timer = Build.Timer();
        _wait = timer.Object.Add(new TimingTimerView(timer.Words!));
        Button.With(_lock, 0.5f, 0, down: -22).With(timer, 0.5f, 0, down: -14).With(Unopened, 1, 0);
        Button.Object.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        Button.Object.SetParent(parent);
        Button.Object.Rect.AnchoredPosition = position;
        Button.Object.Add(_entry);
        Button.Object.Add(this);
    }

    public QVBButton Button { get; }

    public Image HomeIcon { get; } = Build.Icon("home", 50);

    /// <summary>The number of buildings on the island that are ready to be opened.</summary>
    public BadgeView Unopened { get; } = Build.Badge();

    public void Enter() => _entry.PlayFromStart();

    /// <param name="isHome">Whether the home button leads to this island.</param>
    /// <param name="unlocking">The process of unlocking, if the player has paid for the island and has to wait for it.</param>
    public void Show(bool isLocked, bool isHome, int unopened = 0, ITimingProcess? unlocking = null)
    {
        Unopened.SetAmount(unopened);
        HomeIcon.Object.IsActive = isHome;
        _lock.Object.IsActive = isLocked && unlocking == null;
        _wait.Object.IsActive = unlocking != null;
        if (unlocking != null)
            _wait.StartTimer(unlocking);
        Button.SetInteractableStyle(isLocked ? ButtonStyleSettings.Off : ButtonStyleSettings.Of(Palette.Of(isHome ? Tone.Green : Tone.Blue)));
    }
}
