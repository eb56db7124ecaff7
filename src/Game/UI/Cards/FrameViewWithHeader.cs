using System.Numerics;
using Harborside.Game.Buildings;

namespace Harborside.Game.UI;

/// <summary>A card for something that the player can get. If it is clickable, it rises a little under the pointer.</summary>
public sealed class FrameViewWithHeader : FrameViewBase
{
    private const float RiseSeconds = 0.08f;
    private const float Rise = 6;
    private const float LongTitleHeight = 78;

    private readonly CardSky _sky;
    private readonly CardLayout _layout;
    private float _risen;
    private Shine? _shine;

    /// <param name="name">The title.</param>
    /// <param name="rarity">The colour of the frame.</param>
    /// <param name="picture">The picture. A <see cref="BuildingPicture"/> stands on grass.</param>
    /// <param name="chips">Optional details at the lower edge of the picture.</param>
    /// <param name="action">An optional button.</param>
    public FrameViewWithHeader(UIText name, Tone rarity, Component picture, Component? chips, Component? action)
    {
        var shadow = (picture as BuildingPicture)?.Shadow;
        var look = CardStyle.Of(rarity, hasLawn: shadow != null);
        Name = Build.Text(name, new TextSize(24, true)).Middle();
        Picture = picture;
        Ground = new CardGround(look) { CatchesPointer = true };
        _sky = new CardSky(look);
        Frame = new CardFrame(look);
        var root = Build.New("Card");
        root.Add(new PaddingBox(default));
        var body = new SceneObject("Body", new UIRect(), root);
        body.Add(Ground);
        shadow?.Object.SetParent(body);
        foreach (var (layer, title) in (ReadOnlySpan<(CardGraphic, string)>)[(_sky, "Sky"), (Frame, "Frame")])
        {
            new SceneObject(title, new UIRect(), body).Add(layer).Object.Rect.Fill();
            Placement.Of(layer).IgnoresLayout = true;
        }
        var words = new ScrollingText(Name);
        foreach (var view in (ReadOnlySpan<Component?>)[picture, chips, words, action])
            view?.Object.SetParent(body);
        _layout = body.Add(new CardLayout(words, picture, shadow, chips, action, Ground, _sky, Frame));
        TakesFocus = action == null;
        root.Add(this);
        Style = look;
    }

    public QVBText Name { get; }

    public Component Picture { get; }

    public CardGround Ground { get; }

    public CardFrame Frame { get; }

    public CardStyle Style
    {
        get => Frame.Style;
        set
        {
            Ground.Style = _sky.Style = Frame.Style = value;
            Name.Look = TextStyleSettings.OnColour(value.Frame.BottomColor).Look;
        }
    }

    /// <inheritdoc cref="CardSky.Rays"/>
    public float? Rays
    {
        get => _sky.Rays;
        set => _sky.Rays = value;
    }

    public bool IsChosen
    {
        get => Frame.IsChosen;
        set => Frame.IsChosen = value;
    }

    /// <summary>Whether the pointer is over the card, or it has the keyboard focus.</summary>
    public bool IsHighlighted => Ground.IsLifted || Frame.HasRing;

    /// <summary>Makes room for a second line in the title, for cards that show a sentence there.</summary>
    public FrameViewWithHeader WithLongTitle()
    {
        Name.Format = Name.Format with { IsWrapped = true, BalancesLines = true };
        _layout.Header = LongTitleHeight;
        return this;
    }

    public override void ApplyStyle(IGridTileProperties properties, bool isLocked)
    {
        base.ApplyStyle(properties, isLocked);
        if (!isLocked)
            Style = Style.On(properties.SurfaceType);
    }

    public override void ApplyStyle(FrameStyleSettings settings)
    {
        Style = Style.With(settings);
        Name.Look = TextStyleAssetCollection.GetAsset(settings.HeaderTextStyleType).Look;
        if (settings.ShowShineEffect)
            _shine ??= new Shine(Ground);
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
