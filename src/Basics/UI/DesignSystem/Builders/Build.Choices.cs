using System.Numerics;

namespace Harborside.Game.UI;

public static partial class Build
{
    /// <summary>An on/off switch.</summary>
    public static AnimatedToggle Toggle(bool isOn = false) => new AnimatedToggle { IsOn = isOn }.Wide(120).High(52).Centred();

    /// <summary>A slider from 0 to 1, for example for the volume.</summary>
    public static Slider Slider()
    {
        var root = New("Slider").Add(new Surface(Surfaces.SliderTrack) { CatchesPointer = true });
        var way = new SceneObject("Way", new UIRect(), root.Object);
        way.Rect.Fill(new Insets(24, 0, 24, 0));
        var start = new UIRect { AnchorMin = Vector2.Zero, AnchorMax = new Vector2(0, 1), SizeDelta = default };
        var filling = new SceneObject("Filling", start, way);
        filling.Add(new Surface(Surfaces.SliderFilling));
        var handle = new SceneObject("Handle", new UIRect { SizeDelta = new Vector2(48) }, way);
        handle.Add(new Plate { Face = Palette.Of(Tone.Blue), Radius = 24 });
        return FocusRing.Around(root.Object.Add(new Slider { Handle = handle.Rect, Filling = filling.Rect })).Wide(320).High(52).Centred();
    }

    /// <summary>A text field.</summary>
    /// <param name="hint">The placeholder that is shown while the field is empty.</param>
    /// <param name="characterLimit">The maximum number of characters; 0 for no limit.</param>
    /// <param name="hasLines">Whether the text can have several lines.</param>
    /// <param name="isSecret">Whether dots hide the text. Then there is a button to show it.</param>
    public static InputField Input(UIText hint = default, int characterLimit = 0, bool hasLines = false, bool isSecret = false)
    {
        var paper = Ground("Input", Surfaces.Paper);
        paper.CatchesPointer = true;
        var marks = New("Marks").Add(new CaretGraphic { Colour = Palette.Of(Tone.Blue).WithAlpha(0.5f) });
        var (label, placeholder) = (Body(), Body(hint).Quiet());
        var (left, right) = isSecret ? TextDirection.IsRightToLeft ? (76, 22) : (22, 76) : (22, 22);
        foreach (var part in (ReadOnlySpan<Component>)[marks, placeholder, label])
        {
            part.Object.SetParent(paper.Object);
            part.Object.Rect.Fill(new Insets(left, hasLines ? 16 : 8, right, hasLines ? 16 : 10));
        }
        label.Format = label.Format with { MinSize = 0, HasEllipsis = false };
        if (hasLines)
        {
            placeholder.Wrapped().Format = placeholder.Format with { Anchor = TextAnchor.UpperLeft, BalancesLines = false };
            label.Format = placeholder.Format;
        }
        var field = paper.Object.Add(new InputField
        {
            Label = label,
            Marks = marks,
            Placeholder = placeholder,
            CharacterLimit = characterLimit,
            HasLines = hasLines,
            IsSecret = isSecret,
        }).High(64);
        if (!isSecret)
            return field;
        var look = IconButton("glass", Tone.Blue, 48);
        look.Clicked += () => field.IsSecret = !field.IsSecret;
        return field.With(look, 1, 0.5f, -36);
    }
}
