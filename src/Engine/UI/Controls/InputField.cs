using System.Numerics;

namespace Harborside.Engine;

/// <summary>A text field with caret, selection, clipboard and support for the system's input methods.</summary>
public class InputField : Control, IDragBegin, IDrag, IKeyHandler
{
    private const double BlinkSeconds = 0.53;
    private const float CaretWidth = 3;

    private readonly EditedText _edited = new();
    private readonly List<Rect> _areas = [];
    private string _composition = "";
    private double _lastKey;

    /// <summary>Raised when the player or other code has changed the text.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised when the player presses Enter in a field with a single line.</summary>
    public event Action<string>? Submitted;

    public required Label Label { get; init; }

    /// <summary>Draws the caret and the selection. Needs the same rectangle as the label.</summary>
    public required CaretGraphic Marks { get; init; }

    /// <summary>Shown while there is no text.</summary>
    public Graphic? Placeholder { get; init; }

    /// <summary>Whether the text can have several lines.</summary>
    public bool HasLines { get; init; }

    /// <summary>Whether the text is secret: the field shows dots, and the text can't be copied.</summary>
    public bool IsSecret
    {
        get;
        set
        {
            field = value;
            if (Object != null)
                Show(hasTextChanged: false);
        }
    }

    public int CharacterLimit
    {
        get => _edited.MaxCharacters;
        set => _edited.MaxCharacters = value;
    }

    public string Text
    {
        get => _edited.Text;
        set
        {
            _edited.Set(value);
            Show(hasTextChanged: true);
        }
    }

    void IDragBegin.OnDragBegin(Pointer pointer)
    {
    }

    void IDrag.OnDrag(Pointer pointer) => MoveTo(pointer, keepsAnchor: true);

    bool IKeyHandler.OnKey(in InputEvent input)
    {
        if (!IsUsable || input.Kind == InputKind.KeyUp)
            return false;
        _lastKey = Application.Current.Clock.RealTime;
        var before = _edited.Text;
        if (!Edit(input))
            return false;
        Show(before != _edited.Text);
        return true;
    }

    protected override void OnPressed(Pointer pointer) => MoveTo(pointer, keepsAnchor: false);

    protected override void OnStateChanged()
    {
        if (HasFocus)
        {
            var camera = Object.GetInParents<Canvas>()?.Camera;
            var area = Object.Rect.GetWorldRect();
            if (camera != null)
                area = Rect.Between(camera.WorldToScreen(new Vector3(area.Min, 0)), camera.WorldToScreen(new Vector3(area.Max, 0)));
            Application.Current.Window?.StartTextInput(area);
        }
        else if (Application.Current.Events.Focus.Control is not InputField)
        {
            _composition = "";
            Application.Current.Window?.StopTextInput();
        }
        Show(hasTextChanged: false);
    }

    protected internal override void OnUpdate()
    {
        if (HasFocus)
            ShowMarks();
    }

    private bool Edit(in InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.Text:
                _composition = "";
                _edited.Insert(Clean(input.Text ?? ""));
                return true;
            case InputKind.Composition:
                _composition = input.Text ?? "";
                return true;
            default:
                return input.Modifiers.HasFlag(KeyModifiers.Command) ? EditWithCommand(input.Key) : EditWithKey(input);
        }
    }

    private bool EditWithKey(in InputEvent input)
    {
        var selects = input.Modifiers.HasFlag(KeyModifiers.Shift);
        var forward = Label.ActualFormat.IsRightToLeft ? -1 : 1;
        switch (input.Key)
        {
            case Key.Backspace:
                _edited.Delete(-1);
                return true;
            case Key.Delete:
                _edited.Delete(1);
                return true;
            case Key.Left:
                _edited.MoveTo(_edited.Next(-forward), selects);
                return true;
            case Key.Right:
                _edited.MoveTo(_edited.Next(forward), selects);
                return true;
            case Key.Home:
                _edited.MoveTo(0, selects);
                return true;
            case Key.End:
                _edited.MoveTo(Text.Length, selects);
                return true;
            case Key.Up or Key.Down when HasLines:
                MoveByLine(input.Key == Key.Up ? 1 : -1, selects);
                return true;
            case Key.Enter or Key.KeypadEnter when HasLines:
                _edited.Insert("\n");
                return true;
            case Key.Enter or Key.KeypadEnter:
                Submitted?.Invoke(Text);
                return true;
            default:
                return false;
        }
    }

    private bool EditWithCommand(Key key)
    {
        var desktop = Application.Current.Desktop;
        switch (key)
        {
            case Key.A:
                _edited.SelectAll();
                return true;
            case Key.C or Key.X:
                if (_edited.Selection.Length > 0 && !IsSecret)
                    desktop.ClipboardText = _edited.Selection;
                if (key == Key.X && !IsSecret)
                    _edited.Insert("");
                return true;
            case Key.V:
                _edited.Insert(Clean(desktop.ClipboardText));
                return true;
            default:
                return false;
        }
    }

    private void MoveByLine(int direction, bool selects)
    {
        var layout = Label.Arrange();
        var caret = layout.GetCaret(_edited.Caret);
        _edited.MoveTo(layout.FindCharacter(new Vector2(caret.X, caret.Centre.Y + (direction * caret.Height))), selects);
    }

    private void MoveTo(Pointer pointer, bool keepsAnchor)
    {
        if (pointer.Press.Camera is not { } camera || !IsUsable)
            return;
        var rect = Label.Object.Rect;
        var point = rect.ToLocal(camera.ScreenToWorld(pointer.Position, rect.WorldDepth)) - rect.Rect.Min;
        _edited.MoveTo(Label.Arrange().FindCharacter(point), keepsAnchor);
        Show(hasTextChanged: false);
    }

    // Pasted texts can contain control characters. Only line ends are kept, and only if the field can have several lines.
    private string Clean(string text) =>
        string.Concat(text.ReplaceLineEndings("\n").Select(letter => letter == '\n' && !HasLines ? ' ' : letter)
            .Where(letter => letter == '\n' || !char.IsControl(letter)));

    private void Show(bool hasTextChanged)
    {
        var shown = Text.Insert(_edited.Caret, HasFocus ? _composition : "");
        Label.Text = IsSecret ? new string('•', shown.Length) : shown;
        if (Placeholder != null)
            Placeholder.IsEnabled = shown.Length == 0;
        ShowMarks();
        if (hasTextChanged)
            Changed?.Invoke(Text);
    }

    private void ShowMarks()
    {
        _areas.Clear();
        if (HasFocus)
        {
            var layout = Label.Arrange();
            layout.GetSelection(_edited.SelectionStart, _edited.SelectionEnd, _areas);
            var sinceKey = Application.Current.Clock.RealTime - _lastKey;
            if (sinceKey % (2 * BlinkSeconds) < BlinkSeconds)
                _areas.Add(layout.GetCaret(_edited.Caret + _composition.Length) with { Width = CaretWidth });
        }
        Marks.Show(_areas);
    }
}
