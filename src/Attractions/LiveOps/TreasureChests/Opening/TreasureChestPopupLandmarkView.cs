using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>A landmark has the stage to itself.</summary>
public sealed class TreasureChestPopupLandmarkView : Component
{
    private const float SecondsForEach = 3;

    public required TreasureChestBuildingItemView Building { get; init; }

    public required QVBButton ContinueButton { get; init; }

    public required Tweener ShowTweener { get; init; }

    /// <summary>The last of them was seen.</summary>
    public event Action? Continued;

    public static TreasureChestPopupLandmarkView Create()
    {
        var (building, button) = (TreasureChestBuildingItemView.Create(), Build.Button("continue_message_simple").High(92).AtLeast(340));
        var flash = Build.New("Flash").Add(new Image { Colour = Colour.White });
        flash.Object.Rect.Fill();
        var root = Build.New("Landmark");
        root.Rect.Fill();
        var view = root.Add(new TreasureChestPopupLandmarkView
        {
            Building = building,
            ContinueButton = button,
            ShowTweener = root.Add(new Tweener(
                Tween.Tint(Colour.White, Colour.White.WithAlpha(0)).On(flash).Over(0.6f, Ease.Out),
                Tween.Scale(0.2f, 1).On(building).Over(0.45f, Ease.BackOut))),
        });
        view.Lay(
            Build.Fitted(Build.Column(Build.Far, Build.Banner("chest_landmark", Tone.Gold), building.Wide(600).High(640).Centred(), button)),
            Insets.All(Build.Edge));
        flash.Object.SetParent(root);
        button.Clicked += () => view.Continued?.Invoke();
        return view;
    }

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
                Building.Initialize(landmark, showInfo);
                ContinueButton.Object.IsActive = index == landmarks.Count - 1;
                ShowTweener.PlayFromStart();
                AudioManager.PlayClip(Clip.TreasureChestItemDrop);
            }
        }
    }
}
