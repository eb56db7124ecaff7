using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>One thing that flies out of a chest and hangs above it, until it is put aside for the next one.</summary>
public sealed class TreasureChestSingleRewardItem : Component
{
    private const float DropSeconds = 0.3f;

    public required BuildingImage Building { get; init; }

    /// <summary>What the building costs those who buy it.</summary>
    public required Sign Worth { get; init; }

    public required Image Icon { get; init; }

    public required QVBText Text { get; init; }

    public required Tweener AppearTweener { get; init; }

    public required Tweener VanishTweener { get; init; }

    public static TreasureChestSingleRewardItem Create()
    {
        var worth = Build.Chip();
        var building = BuildingImage.Create(worth, action: null);
        var (icon, text) = (Build.Icon("", 250), Build.Hero().White().Middle());
        var item = Build.New("Reward").Add(new Placement()).Wide(320).High(380)
            .Lay(building.Card, default).With(icon, 0.5f, 0.42f).With(text, 0.5f, 0.72f);

        // In small windows it hangs over the chest, which answers every press.
        item.Object.Add(new CanvasGroup { BlocksPointers = false });

        // Out of the chest below, and then to what the player has already.
        var view = item.Object.Add(new TreasureChestSingleRewardItem
        {
            Building = building,
            Worth = worth,
            Icon = icon,
            Text = text,
            AppearTweener = item.Object.Add(new Tweener(
                Tween.Shift(new Vector2(0, -430), Vector2.Zero).Over(0.34f, Ease.BackOut),
                Tween.Scale(0.1f, 1).Over(0.34f, Ease.BackOut),
                Tween.Rotation(-24, 0).Over(0.34f, Ease.Out),
                Tween.Fade(1, 1).Over(0.1f, Ease.Linear))),
            VanishTweener = item.Object.Add(new Tweener(
                Tween.Shift(Vector2.Zero, new Vector2(-620, -170)).Over(0.28f, Ease.InOut),
                Tween.Scale(1, 0.2f).Over(0.28f, Ease.InOut),
                Tween.Fade(1, 0).After(0.2f).Over(0.08f, Ease.Linear))),
        });
        view.VanishTweener.FinishedPlaying += _ => view.Object.IsActive = false;
        view.Object.IsActive = false;
        return view;
    }

    public void Initialize(RewardItemData data)
    {
        VanishTweener.StopIfPlaying();
        Object.IsActive = true;
        var building = data.BuildingReward;
        Building.Object.IsActive = building != null;
        Icon.Object.IsActive = Text.Object.IsActive = building == null;
        if (building != null)
            Building.Initialize(building.BuildingProperties, building.BuildingImageData);
        Worth.Object.IsActive = data.BuildingPrice.Value > 0;
        if (Worth.Object.IsActive)
            (Worth.Picture!.Sprite, Worth.Words!.LocalizedString) =
                (CurrencySpriteAssetCollection.GetAsset(data.BuildingPrice).DefaultSprite, Localization.Integer(data.BuildingPrice.Value));
        (Icon.Sprite, Text.LocalizedString) = (data.Sprite, data.Text);
        AppearTweener.PlayFromStart();
        this.Invoke(() => AudioManager.PlayClip(Clip.TreasureChestItemDrop), DropSeconds);
    }

    public void Vanish()
    {
        if (!Object.IsActive || VanishTweener.IsPlaying)
            return;
        AppearTweener.StopAndReset(resetToEnd: true);
        AudioManager.PlayClip(Clip.Woosh);
        VanishTweener.PlayFromStart();
    }
}
