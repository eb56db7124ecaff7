using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>A shutter below the town. Every photo is kept at once, and lies there as a print until the next one.</summary>
public sealed class PhotoModePopup : Popup<PhotoModePopupRequest>, IPopupTemplate
{
    private const float PrintWidth = 264;

    private static readonly InputDisableRequest NoTaps = new(InputDisableRequestSource.PhotoMode, InputHandlerFlags.IslandInput | InputHandlerFlags.IslandOverlayVisibility);

    private InputDisableRequestHandler _input = null!;
    private Routine? _taking;

    public required QVBButton Shutter { get; init; }

    public required Image Print { get; init; }

    /// <summary>Where the photo is.</summary>
    public required QVBText Caption { get; init; }

    public required QVBButton Folder { get; init; }

    public required Tweener Flash { get; init; }

    public override string AnalyticsScreenName => "photo_mode";

    public static Popup Create()
    {
        var (shutter, leave) = (Build.Round("camera", Tone.Green, 124), Build.Round("close", Tone.Red));
        var print = Build.Picture(null, PrintWidth, PrintWidth * 9 / 16);
        var caption = Build.Small("photo_kept").Middle();
        var paper = Build.Framed(
            (in brush, area) => brush.Fill(area, 10, Colour.White),
            Build.Column(Build.Tight, print, caption), new Insets(12, 8, 12, 12));
        var folder = Build.Pressable(Tone.Blue, paper, 12, (PrintWidth * 9 / 16) + 84);
        var flash = Build.New("Flash").Add(new Image());
        flash.Object.Rect.Fill();
        flash.Object.Add(new CanvasGroup { Alpha = 0 });
        var popup = new PhotoModePopup
        {
            Shutter = shutter,
            Print = print,
            Caption = caption,
            Folder = folder,
            Flash = flash.Object.Add(new Tweener(Tween.Fade(0.9f, 0).On(flash).Over(0.3f, Ease.Out))),
        };
        shutter.Clicked += popup.OnShutterClicked;
        leave.Clicked += popup.OnCloseClicked;
        folder.Clicked += () => Application.Current.Desktop.ShowFolder(NativeSharing.Folder);
        popup.AtFoot(Build.Row(Build.Near, leave.Centred(), shutter, folder.Centred()));
        flash.Object.SetParent(popup.Object);
        return popup;
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _input = stage.InputDisableRequestHandler;
    }

    protected override void OnPopupOpen(PhotoModePopupRequest request)
    {
        _input.RequestDisableInput(NoTaps);
        ToggleSigns(areShown: false);
        Folder.Object.IsActive = false;
    }

    protected override void OnPopupClose(bool instant)
    {
        _input.RequestEnableInput(NoTaps);
        ToggleSigns(areShown: true);
        Print.Sprite = null;
        base.OnPopupClose(instant);
    }

    // Numbers tell how far the work is. A picture tells how beautiful it is.
    private static void ToggleSigns(bool areShown)
    {
        foreach (var sign in Application.Current.Scenes.FindAll<UpgradeSign>())
            sign.SpriteRenderer.Object.IsActive = areShown;
    }

    private void OnShutterClicked()
    {
        if (_taking is not { IsRunning: true } && Request is { } request)
            _taking = StartRoutine(request.PhotoMode.Take(Show, ShowPlace));
    }

    private void Show(Texture photo)
    {
        Print.Sprite = new Sprite(photo);
        Folder.Object.IsActive = true;
        Flash.PlayFromStart();
    }

    private void ShowPlace(bool isKept) => Caption.LocalizedString = Localization.Key(isKept ? "photo_kept" : "photo_copied");
}
