using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>
/// Shows that the profit of a shop can be collected. Pale if employees were missing; small beside a more valuable balloon.
/// </summary>
public sealed class ProfitBalloon : ButtonGridTileIcon, IDrag
{
    private static readonly Colour NotFullColor = Colour.Hex(0xC9D6E6);

    private readonly CurrencyView _profit;
    private readonly Image _balloon;
    private BalloonDeclutterer? _declutterer;

    // The balloon is a part of its own, so that SizeTweener doesn't interfere with the animation that shows the icon.
    public ProfitBalloon(SceneObject root)
        : base(root, priority: 75, GridTileIconAssetCollection.AddPart(root))
    {
        (_profit, _balloon) = (GridTileIconAssetCollection.AddCurrency(Button.Object), Button.Object.Get<Image>()!);
        SizeTweener = Button.Object.Add(new Tweener(Tween.Scale(0.6f, 1).Over(0.3f, Ease.BackOut)));
    }

    /// <summary>Animates the growth from small to large.</summary>
    public Tweener SizeTweener { get; }

    public bool IsLarge { get; private set; } = true;

    public long Worth { get; private set; }

    /// <summary>The point above the building to which the balloon is attached, in the world.</summary>
    public Vector2 Place => new(Object.Parent!.Transform.WorldPosition.X, Object.Parent.Transform.WorldPosition.Y);

    public void Initialize(FullProfitCollectBehaviour behaviour, CurrencyType currencyType, Action? onClicked)
    {
        Initialize(onClicked);
        Worth = behaviour.Profit.GetValue(currencyType);
        _profit.Initialize(currencyType, Worth);
        _balloon.Colour = behaviour.Maxed ? Colour.White : NotFullColor;
        _declutterer?.Rank(this);
    }

    public void SetLarge(bool isLarge, bool isAnimated)
    {
        IsLarge = isLarge;
        if (isLarge && isAnimated)
            SizeTweener.PlayFromStart();
        else
            SizeTweener.StopAndReset(resetToEnd: isLarge);
    }

    public void OnDrag(Pointer pointer) => Object.GetInParents<OverlayManager>()!.CollectSwipe.Begin(pointer, this);

    protected override void OnStateChanged(VisibilityStatus state)
    {
        if (IsVisible)
            (_declutterer ??= Object.GetInParents<OverlayManager>()!.Declutterer).Add(this);
        else
            _declutterer?.Remove(this);
    }

    protected override void OnDestroyed()
    {
        _declutterer?.Remove(this);
        base.OnDestroyed();
    }
}
