using System.Numerics;

namespace Harborside.Engine.Tests;

/// <summary>
/// A scene with one of each: moving sprites, particles, a scrolling list, an input field, a popup with buttons, and texts in three scripts.
/// </summary>
internal sealed class ControlGallery
{
    private static readonly TextPaint Dark = new(Colour.Hex(0x6B3F1E));
    private static readonly TextPaint White = TextPaint.Label(Colour.White, Colour.Hex(0x23305A));
    private static readonly TextFormat Body = new() { Weight = FontWeight.Bold, Anchor = TextAnchor.MiddleLeft };

    private const int Birds = 40;

    private static readonly ParticleEffect Spray = new()
    {
        IsLooping = true,
        Rate = 60,
        Lifetime = new RandomRange(0.8f, 1.6f),
        Speed = new RandomRange(120, 220),
        Scatter = 40,
        Gravity = new Vector2(0, -160),
        Size = 9,
    };

    private readonly SceneObject _screen;

    public ControlGallery(SceneObject parent)
    {
        Sea = new SceneObject("Sea", parent).Add(new Flock(Birds));
        var spray = new SceneObject("Spray", parent) { Transform = { Position = new Vector3(980, 250, 0) } }.Add(new ParticleSystem(Spray));
        spray.Object.Add(new ParticleRenderer(spray));
        Spraying = spray;
        var stage = new SceneObject("Interface", parent) { IsRenderRoot = true };
        Camera = new SceneObject("UI camera", stage).Add(new Camera { SortingOrder = 1 });
        Camera.Object.Add(new Raycaster(Camera));
        _screen = new SceneObject("Screen", new UIRect(), stage);
        Canvas = _screen.Add(new Canvas { Camera = Camera });

        var title = AddLabel(_screen, "Harborside · هاربورسايد · ฮาร์เบอร์ไซด์", White, new TextFormat { Size = 40 });
        Put(title.Object.Rect, new Vector2(0.5f, 1), new Vector2(0, -40), new Vector2(900, 60));
        List = AddList();
        Field = AddField();
        Open = AddButton(_screen, "Open", new Vector2(1, 0), new Vector2(-120, 60));
        Popup = AddPopup();
        Open.Clicked += () => Popup.IsActive = true;
    }

    public Flock Sea { get; }

    public ParticleSystem Spraying { get; }

    public Camera Camera { get; }

    public Canvas Canvas { get; }

    public ScrollView List { get; }

    public InputField Field { get; }

    public Button Open { get; }

    public SceneObject Popup { get; }

    public Button Close { get; private set; } = null!;

    private static UIRect Put(UIRect rect, Vector2 anchor, Vector2 position, Vector2 size)
    {
        rect.AnchorMin = anchor;
        rect.AnchorMax = anchor;
        rect.Size = size;
        rect.AnchoredPosition = position;
        return rect;
    }

    private static Image AddPanel(SceneObject parent, uint colour, string name = "Panel") =>
        new SceneObject(name, new UIRect(), parent).Add(new Image { Colour = Colour.Hex(colour), CatchesPointer = true });

    private static Label AddLabel(SceneObject parent, string text, TextPaint look, TextFormat format)
    {
        var label = new SceneObject("Label", new UIRect(), parent).Add(new Label { Text = text, Look = look, Format = format });
        label.Object.Rect.Fill();
        return label;
    }

    private static Button AddButton(SceneObject parent, string text, Vector2 anchor, Vector2 position)
    {
        var panel = AddPanel(parent, 0x62C52E, text);
        Put(panel.Object.Rect, anchor, position, new Vector2(180, 70));
        AddLabel(panel.Object, text, White, new TextFormat { Size = 30 });
        var button = panel.Object.Add(new Button());
        button.StateChanged += () => panel.Colour = Colour.Hex(button.State switch
        {
            ControlState.Pressed => 0x4A9A20,
            ControlState.Hovered => 0x7BDC48,
            _ => 0x62C52E,
        });
        return button;
    }

    private ScrollView AddList()
    {
        var window = AddPanel(_screen, 0xFFF8E6, "List");
        Put(window.Object.Rect, new Vector2(0, 0.5f), new Vector2(220, 0), new Vector2(380, 400));
        window.Object.Add(new Mask { Radius = 24 });
        const int Rows = 30, RowHeight = 60, Gap = 8, Margin = 16;
        var content = new SceneObject("Content", FromTop(0, (Rows * (RowHeight + Gap)) - Gap + (2 * Margin), margin: 0), window.Object);
        for (var row = 1; row <= Rows; row++)
        {
            var place = new SceneObject("Place", FromTop(Margin + ((row - 1) * (RowHeight + Gap)), RowHeight, Margin), content);
            var line = AddPanel(place, row % 2 == 0 ? 0xFCE9C6u : 0xF3DDB0, $"Row {row}");
            line.Object.Rect.Fill();
            var label = AddLabel(line.Object, $"Row {row}", Dark, Body);
            label.Object.Rect.Fill(new Insets(16, 0, 16, 0));
        }
        return window.Object.Add(new ScrollView { Content = content.Rect, Viewport = window.Object.Rect });

        static UIRect FromTop(float top, float height, float margin) => new()
        {
            AnchorMin = new(0, 1),
            AnchorMax = new(1, 1),
            Pivot = new(0.5f, 1),
            SizeDelta = new(-2 * margin, height),
            AnchoredPosition = new(0, -top),
        };
    }

    private InputField AddField()
    {
        var box = AddPanel(_screen, 0xFFFFFF, "Field");
        Put(box.Object.Rect, new Vector2(0.5f, 0), new Vector2(0, 60), new Vector2(420, 60));
        var marks = new SceneObject("Marks", new UIRect(), box.Object).Add(new CaretGraphic { Colour = Colour.Hex(0x2FA0EE, 0.5f) });
        marks.Object.Rect.Fill(new Insets(16, 8, 16, 8));
        var label = AddLabel(box.Object, "", Dark, Body);
        label.Object.Rect.Fill(new Insets(16, 8, 16, 8));
        return box.Object.Add(new InputField { Label = label, Marks = marks, CharacterLimit = 20 });
    }

    private SceneObject AddPopup()
    {
        var shade = AddPanel(_screen, 0x10204A, "Popup");
        shade.Object.Rect.Fill();
        shade.Colour = shade.Colour.WithAlpha(0.6f);
        var sheet = AddPanel(shade.Object, 0xFFF8E6, "Sheet");
        Put(sheet.Object.Rect, new Vector2(0.5f), default, new Vector2(520, 300));
        var words = AddLabel(
            sheet.Object, "The boat leaves at four. It is always late, so there is time for tea.", Dark,
            Body with { IsWrapped = true, BalancesLines = true, Anchor = TextAnchor.MiddleCenter });
        words.Object.Rect.Fill(new Insets(40, 100, 40, 20));
        Close = AddButton(sheet.Object, "Close", new Vector2(0.5f, 0), new Vector2(0, 56));
        Close.Clicked += () => shade.Object.IsActive = false;
        shade.Object.IsActive = false;
        return shade.Object;
    }

    /// <summary>Sprites that move in every frame.</summary>
    internal sealed class Flock(int birds) : Component
    {
        private readonly List<Transform> _birds = [];

        public IReadOnlyList<Transform> Places => _birds;

        protected internal override void OnCreated()
        {
            var sprite = new Sprite(Texture.White) { PixelsPerUnit = 1 / 12f };
            for (var number = 0; number < birds; number++)
            {
                var bird = new SceneObject("Bird", Object) { Transform = { Rotation = 45 } };
                bird.Add(new SpriteRenderer { Sprite = sprite, Colour = Colour.Lerp(Colour.Hex(0x8AEBDD), Colour.Hex(0x1E9AD2), number / (float)birds) });
                _birds.Add(bird.Transform);
            }
        }

        protected internal override void OnUpdate()
        {
            for (var number = 0; number < _birds.Count; number++)
            {
                var (sin, cos) = MathF.SinCos((float)Application.Current.Clock.Time + (number * MathF.Tau / _birds.Count));
                _birds[number].Position = new Vector3(740 + (220 * cos), 420 + (110 * sin), 0);
            }
        }
    }
}
