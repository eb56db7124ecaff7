using System.Numerics;
using Harborside.Game.Buildings;

namespace Harborside.Game.UI;

/// <summary>Something that one can own. It rises a little under the mouse; pressing it is for whoever listens.</summary>
public sealed class Card : FrameViewBase
{
    private const float RiseSeconds = 0.08f;
    private const float Rise = 6;

    private float _risen;
    private Shine? _shine;

    public required QVBText Name { get; init; }

    public required Component Picture { get; init; }

    public required CardGround Ground { get; init; }

    public required CardSky Sky { get; init; }

    public required CardFrame Frame { get; init; }

    public CardLook Look
    {
        get => Frame.Look;
        set
        {
            Ground.Look = Sky.Look = Frame.Look = value;
            Name.Look = TextStyleSettings.OnColour(value.Frame.BottomColor).Look;
        }
    }

    public bool IsChosen
    {
        get => Frame.IsChosen;
        set => Frame.IsChosen = value;
    }

    /// <summary>Grey, with its picture: it can't be had yet.</summary>
    public void ShowLocked()
    {
        Look = CardLook.Off(Look.Ground != null);
        var grey = MaterialAssetCollection.GetAsset(MaterialType.UI_ClipGreyscale);
        foreach (var image in Picture.Object.GetInChildren<Image>())
            image.Material = grey.Material;
    }

    public override void ApplyStyle(IGridTileProperties properties, bool isLocked)
    {
        base.ApplyStyle(properties, isLocked);
        if (!isLocked)
            Look = Look.On(properties.SurfaceType);
    }

    public override void ApplyStyle(FrameStyleSettings settings)
    {
        Look = Look.With(settings);
        Name.Look = TextStyleAssetCollection.GetAsset(settings.HeaderTextStyleType).Look;
        if (settings.ShowShineEffect)
            _shine ??= Shine.Over(this);
        if (_shine != null)
            _shine.Object.IsActive = settings.ShowShineEffect;
    }

    protected override void OnUpdate()
    {
        Frame.HasRing = HasFocus && Application.Current.Events.Focus.IsVisible;
        var risen = Motion.Towards(_risen, HasUse && State is ControlState.Hovered or ControlState.Pressed ? 1 : 0, RiseSeconds);
        if (risen == _risen)
            return;
        _risen = Frame.Lit = risen;
        Ground.IsLifted = risen > 0.5f;
        Ground.Transform.Shift = new Vector2(0, Rise * risen);
    }
}
