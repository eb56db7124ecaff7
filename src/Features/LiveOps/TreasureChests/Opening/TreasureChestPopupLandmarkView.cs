using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.LiveOps;

/// <summary>Shows the landmarks from a chest one after the other.</summary>
public sealed class TreasureChestPopupLandmarkView : Component
{
    private const float SecondsForEach = 3, DropSeconds = 0.3f;

    private readonly TreasureChestBuildingItemView _building;
    private readonly Tweener _showTweener;

    public TreasureChestPopupLandmarkView(IslandsManager islands)
    {
        _building = new TreasureChestBuildingItemView(islands, isAlone: true);
        var flash = Build.New("Flash").Add(new Image { Colour = Colour.White });
        flash.Object.Rect.Fill();
        _showTweener = new Tweener(
            Tween.Tint(Colour.White, Colour.White.WithAlpha(0)).On(flash).Over(0.6f, Ease.Out),
            Tween.Scale(0.2f, 1).On(_building).Over(0.45f, Ease.BackOut));
        ContinueButton.Clicked += () =>
        {
            AudioManager.PlayClip(Clip.ButtonClick);
            Continued?.Invoke();
        };
        Build.New("Landmark").Add(this).Object.Rect.Fill();
        Object.Add(_showTweener);
        this.Lay(
            Build.ScaleToFit(Build.Column(
                Build.Far, Build.Banner("chest_landmark", Tone.Gold), _building.Wide(600).High(640).Centred(), ContinueButton)),
            Insets.All(Build.Edge));
        flash.Object.SetParent(Object);
    }

    /// <summary>Raised when the player continues after the last landmark.</summary>
    public event Action? Continued;

    public QVBButton ContinueButton { get; } = Build.Button("continue_message_simple").High(92).AtLeast(340);

    public void Show(IReadOnlyList<BuildingReward> landmarks, Action<BuildingReward> showInfo)
    {
        foreach (var (index, landmark) in landmarks.Index())
        {
            if (index == 0)
                Show();
            else
                this.Invoke(Show, SecondsForEach * index);

            void Show()
            {
                _building.Initialize(landmark, showInfo);
                ContinueButton.Object.IsActive = index == landmarks.Count - 1;
                _showTweener.PlayFromStart();
                this.Invoke(static () => AudioManager.PlayClip(Clip.TreasureChestItemDrop), DropSeconds);
            }
        }
    }
}
