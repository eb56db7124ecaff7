using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>An item that flies out of a chest and stays above it until the next one comes.</summary>
public sealed class TreasureChestSingleRewardItem : Component
{
    private const float DropSeconds = 0.3f;

    // What one more copy of the building costs.
    private readonly IconLabel _price = Build.Chip();
    private readonly Stack _oneMore;
    private readonly BuildingImage _building;
    private readonly Image _icon = Build.Icon("", 250);
    private readonly QVBText _text = Build.Hero().White().Middle();

    // The item appears from the chest below it, and later flies to the list of received items.
    private readonly Tweener _appearTweener = new(
        Tween.Shift(new Vector2(0, -430), Vector2.Zero).Over(0.34f, Ease.BackOut),
        Tween.Scale(0.1f, 1).Over(0.34f, Ease.BackOut),
        Tween.Rotation(-24, 0).Over(0.34f, Ease.Out),
        Tween.Fade(1, 1).Over(0.1f, Ease.Linear));

    private readonly Tweener _vanishToLeft = CreateVanishTweener(-620), _vanishToRight = CreateVanishTweener(620);

    public TreasureChestSingleRewardItem()
    {
        var label = Build.Chip(text: "chest_one_more");
        label.Picture!.Object.IsActive = false;
        _oneMore = Build.Column(Build.Tight, label, _price).Centred();
        _building = BuildingImage.Create(_oneMore, action: null).Alone(isPrize: true);
        var item = Build.New("Reward").Add(new Placement()).Wide(320).High(380)
            .Lay(_building.Card, default).With(_icon, 0.5f, 0.33f).With(_text, 0.5f, 0.6f).Object;

        // In small windows the item covers the chest, which must still get the clicks.
        item.Add(new CanvasGroup { BlocksPointers = false });
        item.Add(_appearTweener);
        foreach (var vanishing in new[] { _vanishToLeft, _vanishToRight })
            item.Add(vanishing).FinishedPlaying += _ => item.IsActive = false;
        item.IsActive = false;
        item.Add(this);
    }

    private Tweener VanishTweener => TextDirection.IsRightToLeft ? _vanishToRight : _vanishToLeft;

    public void Initialize(RewardItemData data)
    {
        VanishTweener.StopIfPlaying();
        Object.IsActive = true;
        var building = data.BuildingReward;
        _building.Object.IsActive = building != null;
        _icon.Object.IsActive = _text.Object.IsActive = building == null;
        if (building != null)
            _building.Initialize(building);
        _oneMore.Object.IsActive = data.BuildingCost.Value > 0;
        if (_oneMore.Object.IsActive)
            (_price.Picture!.Sprite, _price.Words!.LocalizedString) =
                (CurrencySpriteAssetCollection.GetAsset(data.BuildingCost).DefaultSprite, Localization.Integer(data.BuildingCost.Value));
        (_icon.Sprite, _text.LocalizedString) = (data.Sprite, data.Text);
        _appearTweener.PlayFromStart();
        this.Invoke(() => AudioManager.PlayClip(Clip.TreasureChestItemDrop), DropSeconds);
    }

    public void Vanish()
    {
        if (!Object.IsActive || VanishTweener.IsPlaying)
            return;
        _appearTweener.StopAndReset(resetToEnd: true);
        AudioManager.PlayClip(Clip.Woosh);
        VanishTweener.PlayFromStart();
    }

    private static Tweener CreateVanishTweener(float aside) => new(
        Tween.Shift(Vector2.Zero, new Vector2(aside, -170)).Over(0.28f, Ease.InOut),
        Tween.Scale(1, 0.2f).Over(0.28f, Ease.InOut),
        Tween.Fade(1, 0).After(0.2f).Over(0.08f, Ease.Linear));
}
