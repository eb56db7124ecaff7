using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>A shutter below the town. The photo lies there as a print, to be shared or thrown away.</summary>
public sealed class PhotoModePopup : Popup<PhotoModePopupRequest>
{
    private const float PrintWidth = 264;

    private static readonly InputDisableRequest NoTaps = new(InputDisableRequestSource.PhotoMode, InputHandlerFlags.IslandInput | InputHandlerFlags.IslandOverlayVisibility);

    private readonly InputDisableRequestHandler _input;
    private readonly Image _print = Build.Picture(null, PrintWidth, PrintWidth * 9 / 16);
    private readonly QVBText _caption = Build.Small().Middle();
    private readonly Tweener _flash;
    private Texture? _photo;
    private Routine? _taking;

    public PhotoModePopup(GameStage stage)
    {
        _input = stage.InputDisableRequestHandler;
        var leave = Build.Round("close", Tone.Red);
        var paper = Build.Framed(
            (in brush, area) => brush.Fill(area, 10, Colour.White), Build.Column(Build.Tight, _print, _caption), new Insets(12, 8, 12, 12));
        Folder = Build.Pressable(Tone.Blue, paper, 12, (PrintWidth * 9 / 16) + 112);
        Shutter.Clicked += OnShutterClicked;
        leave.Clicked += OnCloseClicked;
        Folder.Clicked += () => Application.Current.Desktop.ShowFolder(NativeSharing.Folder);
        Share.Clicked += OnShareClicked;
        Discard.Clicked += () => Show(null);
        this.AtFoot(Build.Row(Build.Near, leave.Centred(), Shutter, Folder.Centred(), Share.Centred(), Discard.Centred()));
        var flash = Build.New("Flash").Add(new Image());
        flash.Object.Rect.Fill();
        flash.Object.Add(new CanvasGroup { Alpha = 0 });
        _flash = flash.Object.Add(new Tweener(Tween.Fade(0.9f, 0).On(flash).Over(0.3f, Ease.Out)));
        flash.Object.SetParent(Object);
    }

    public QVBButton Shutter { get; } = Build.Round("camera", Tone.Green, 124);

    public QVBButton Share { get; } = Build.Round("done", Tone.Green);

    public QVBButton Discard { get; } = Build.Round("bin", Tone.Gray);

    /// <summary>The last photo. It leads to where all of them are.</summary>
    public QVBButton Folder { get; }

    public override string AnalyticsScreenName => "photo_mode";

    protected override void OnPopupOpen(PhotoModePopupRequest request)
    {
        _input.RequestDisableInput(NoTaps);
        ToggleSigns(areShown: false);
        Show(null);
    }

    protected override void OnPopupClose(bool instant)
    {
        _input.RequestEnableInput(NoTaps);
        ToggleSigns(areShown: true);
        _print.Sprite = null;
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
            _taking = StartRoutine(request.PhotoMode.Take(Show));
    }

    private void OnShareClicked()
    {
        if (_taking is { IsRunning: true } || _photo is not { } photo)
            return;
        AudioManager.PlayClip(Clip.ButtonClick);
        _taking = StartRoutine(NativeSharing.Share(photo, ShowPlace));
    }

    private void Show(Texture? photo)
    {
        _photo = photo;
        _print.Sprite = photo == null ? null : new Sprite(photo);
        _caption.LocalizedString = null;
        Folder.Object.IsActive = Share.Object.IsActive = Discard.Object.IsActive = photo != null;
        Shutter.Object.IsActive = photo == null;
        if (photo != null)
            _flash.PlayFromStart();
    }

    private void ShowPlace(bool isKept)
    {
        var folder = new DirectoryInfo(NativeSharing.Folder);
        _caption.LocalizedString = isKept
            ? Localization.Format(Localization.Key("photo_kept"), Localization.Literal(Path.Join(folder.Parent!.Name, folder.Name)))
            : Localization.Key("photo_copied");
    }
}
