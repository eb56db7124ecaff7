using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>
/// Shows a button for taking a photo of the town. Afterwards it shows the photo on paper, which the player can save or discard. The saved
/// picture is the screen as it is then, without the buttons.
/// </summary>
public sealed class PhotoModePopup : Popup<PhotoModePopupRequest>
{
    private const float PrintHeight = 620, ButtonWidth = 320;

    private static readonly InputDisableRequest NoTaps = new(
        InputDisableRequestSource.PhotoMode, InputHandlerFlags.IslandInput | InputHandlerFlags.IslandOverlayVisibility);

    private readonly InputDisableRequestHandler _input;
    private readonly ILocalizedString _greeting;
    private readonly Image _print = Build.Picture(null, 0, 0);
    private readonly QVBText _caption = Build.Strong().Middle();
    private readonly Component _taking, _sharing;
    private readonly ShutterFlash _flash;
    private readonly Tweener _develop;
    private Routine? _work;

    public PhotoModePopup(GameStage stage)
    {
        (_input, _greeting) = (stage.InputDisableRequestHandler, stage.Game.Properties.PhotoModeProperties.ShareText);
        var leave = Build.RoundButton("close", Tone.Red);
        leave.Clicked += OnCloseClicked;
        Shutter.Clicked += OnShutterClicked;
        Share.Clicked += OnShareClicked;
        Discard.Clicked += OnDiscardClicked;
        Folder.Clicked += () => Application.Current.Desktop.ShowFolder(NativeSharing.Folder);
        _taking = Build.Row(Build.Near, leave.Centred(), Shutter);
        var paper = Build.Framed(
            Surfaces.Paper, Build.Column(Build.Near, _print, Build.Row(Build.Near, Build.Spring(), _caption, Folder, Build.Spring()).High(60)),
            new Insets(20, 20, 20, 12));
        var answers = Build.Row(Build.Near, Share, Discard);
        _sharing = Build.Column(Build.Far, paper, answers.Centred());
        _develop = paper.Object.Add(new Tweener(Tween.Scale(0.8f, 1).Over(0.25f, Ease.BackOut), Tween.Rotation(-5, 0).Over(0.25f, Ease.BackOut)));
        this.AtBottom(_taking).Lay(Build.ScaleToFit(_sharing), Insets.All(Build.Far));
        _flash = ShutterFlash.AddTo(Object);
    }

    public QVBButton Shutter { get; } = Build.RoundButton("camera", Tone.Green, 124);

    public QVBButton Share { get; } = Build.Button("photo_keep").Wide(ButtonWidth);

    public QVBButton Discard { get; } = Build.Button("photo_discard", Tone.Red).Wide(ButtonWidth);

    /// <summary>Opens the folder with all photos.</summary>
    public QVBButton Folder { get; } = Build.SmallButton("show_me");

    public override string AnalyticsScreenName => "photo_mode";

    protected override void OnPopupOpen(PhotoModePopupRequest request)
    {
        _input.RequestDisableInput(NoTaps);
        BuildingView.ToggleUpgradeSigns(hidden: true);
        Show(null);
    }

    protected override void OnPopupClose(bool instant)
    {
        _input.RequestEnableInput(NoTaps);
        BuildingView.ToggleUpgradeSigns(hidden: false);
        base.OnPopupClose(instant);
    }

    protected override void OnPopupClosed()
    {
        Show(null);
        base.OnPopupClosed();
    }

    // The next town must not begin without signs.
    protected override void OnDestroyed()
    {
        BuildingView.ToggleUpgradeSigns(hidden: false);
        base.OnDestroyed();
    }

    private void OnShutterClicked()
    {
        if (_work is { IsRunning: true } || Request is not { } request)
            return;
        _work = StartRoutine(request.PhotoMode.CreateScreenshotPreview(photo =>
        {
            Show(photo);
            _flash.Play();
            _develop.PlayFromStart();
        }));
    }

    private void OnShareClicked()
    {
        if (_work is { IsRunning: true })
            return;
        AudioManager.PlayClip(Clip.ButtonClick);
        _work = StartRoutine(NativeSharing.CreateAndShareScreenshotFromScreenRoutine([Share.Object, Discard.Object], onTaken: () => { }, ShowResult));
    }

    private void OnDiscardClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        Show(null);
    }

    private void Show(Texture? photo)
    {
        _print.Sprite?.Texture.Dispose();
        _print.Sprite = photo == null ? null : new Sprite(photo);
        if (photo != null)
            _print.Wide(PrintHeight * photo.Width / photo.Height).High(PrintHeight);
        (_taking.Object.IsActive, _sharing.Object.IsActive) = (photo == null, photo != null);
        Share.IsInteractable = true;
        Folder.Object.IsActive = false;
        _caption.LocalizedString = _greeting;
        SetDiscardButton("photo_discard", Tone.Red);
    }

    /// <summary>Sets the text and colour of the button that leads back to taking photos.</summary>
    private void SetDiscardButton(string text, Tone tone)
    {
        Discard.Texts[0].LocalizedString = Localization.Key(text);
        Discard.SetInteractableStyle(ButtonStyleSettings.Of(Palette.Of(tone)));
    }

    private void ShowResult(bool isSaved)
    {
        var folder = new DirectoryInfo(NativeSharing.Folder);
        (Share.IsInteractable, Folder.Object.IsActive) = (!isSaved, isSaved);
        _caption.LocalizedString = isSaved
            ? Localization.Format(Localization.Key("photo_kept"), Localization.Literal(Path.Join(folder.Parent!.Name, folder.Name)))
            : Localization.Key("photo_not_kept");
        if (isSaved)
            SetDiscardButton("photo_next", Tone.Blue);
    }
}
