using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Shows the active dialog: first its title, then line after line. The HUD and the input on the island are disabled meanwhile.
/// </summary>
public sealed class DialogManagerView : Component, IGameView
{
    private static readonly Colour ListenerTint = Colour.Hex(0x9AA6C0);

    private readonly InputDisableRequest _inputDisableRequest = new(InputDisableRequestSource.Dialog, InputHandlerFlags.IslandAndWorldMap);
    private readonly HUDRegionHideRequest _hudRegionHideRequest = new(HUDRegionHideRequestSource.Dialog, HUDRegionFlags.All);
    private readonly Dictionary<DialogPositionType, TutorialAdvisorView> _characters = [];
    private readonly SceneObject _screen = new("Dialog", new UIRect());
    private readonly DialogBannerView _banner = new();
    private readonly QVBButton _skipButton = Build.Button("tutorial_quit", Tone.Gray), _quitButton = Build.Button("dialog_leave", Tone.Red);
    private readonly GameStage _stage;
    private readonly DialogManager _dialogManager;
    private Dialog? _dialog;
    private DialogLineSettingsAsset? _line;

    private DialogManagerView(GameStage stage)
    {
        (_stage, _dialogManager) = (stage, stage.Game.Get<DialogManager>());
        _screen.SetParent(stage.Screen);
        _screen.Rect.Fill();
        _skipButton.Clicked += () => _dialog?.SkipDialog();
        _quitButton.Clicked += AskToQuit;
        _skipButton.Object.IsActive = _quitButton.Object.IsActive = false;
        var buttons = new SceneObject("Buttons", new UIRect(), _screen).Add(new SafeAreaRect { MaxAspect = SafeAreaRect.MaxHUDAspect });
        buttons.Over(_banner, 0.5f, 0, 0, 120).Over(Build.Row(Build.Near, _quitButton, _skipButton), 1, 0, -Build.Far, Build.Far);
    }

    public static int Order => 110;

    public static void Add(GameStage stage)
    {
        // The stage can be created without islands.
        if (stage.WorldMapView != null)
            stage.World.Add(new DialogManagerView(stage));
    }

    protected override void OnUpdate()
    {
        if (_dialog != _dialogManager.ActiveDialog)
            Show(_dialogManager.ActiveDialog);
        if (_dialog != null && _line != _dialog.CurrentDialogLine && !_banner.IsShowing)
            ShowLine(_dialog.CurrentDialogLine!);
    }

    private void Show(Dialog? dialog)
    {
        (_dialog, _line) = (dialog, null);
        _stage.InputDisableRequestHandler.ToggleInput(_inputDisableRequest, dialog != null);
        if (dialog == null)
        {
            _stage.HUDRegionUpdater.RequestShow(_hudRegionHideRequest, showInstant: false);
            foreach (var character in _characters.Values)
                Leave(character);
        }
        else
        {
            _stage.HUDRegionUpdater.RequestHide(_hudRegionHideRequest, hideInstant: false);
            if (dialog.Settings.BannerLocalizedKey is { } key)
                _banner.Show(Localization.Key(key));
        }
        _skipButton.Object.IsActive = dialog is { CanSkipDialog: true };
        _quitButton.Object.IsActive = dialog is { CanQuitDialog: true };
    }

    private void ShowLine(DialogLineSettingsAsset line)
    {
        _line = line;
        foreach (var position in Enum.GetValues<DialogPositionType>())
        {
            if (line.GetCharacter(position) is { } character)
                ShowCharacter(GetView(position), character, line);
            else if (_characters.TryGetValue(position, out var gone))
                Leave(gone);
        }
    }

    private void ShowCharacter(TutorialAdvisorView view, DialogCharacterData character, DialogLineSettingsAsset line)
    {
        var isTalking = character == line.TalkingCharacter;
        view.AdvisorImage.Sprite = character.Character.Sprite;
        view.AdvisorImage.Colour = isTalking ? Colour.White : ListenerTint;
        if (!view.Object.IsActive)
        {
            view.Object.IsActive = true;
            view.AdvisorTweener.PlayFromStart();
        }
        view.SpeechBalloon.Object.IsActive = isTalking;
        view.SpeechBalloon.Hide();
        if (!isTalking)
            return;
        view.SpeechBalloon.ShowDialog(
            Localization.Key(line.DialogLocalizationKey),
            _dialog!.Settings.ShowCharacterName ? character.Character.LocalizedName : Localization.EmptyLocalizedString,
            continueButtonText: Localization.Key(line.ButtonLocalizationKey));
        view.FocusContinueButton();
    }

    private TutorialAdvisorView GetView(DialogPositionType position)
    {
        if (_characters.TryGetValue(position, out var view))
            return view;
        view = new TutorialAdvisorView(position switch
        {
            DialogPositionType.Right => AdvisorPositionType.Right,
            DialogPositionType.Left => AdvisorPositionType.Left,
            DialogPositionType.Center => AdvisorPositionType.TopRight,
            _ => AdvisorPositionType.BottomRight,
        });
        view.Object.SetParent(_screen);
        view.SpeechBalloon.ContinueButton.Clicked += OnContinueClicked;
        view.AdvisorTweener.FinishedPlaying += tweener => view.Object.IsActive = !tweener.IsPlaybackReversed;
        return _characters[position] = view;
    }

    // A second click on the same line is ignored.
    private void OnContinueClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (_dialog?.CurrentDialogLine == _line)
            _dialog?.TryNextDialogLine();
    }

    private void AskToQuit() => _stage.Game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("dialog_skip")
        .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
        .SetTexts(Localization.Key("quit_event?"), Localization.Key("leave_popup_confirm"))
        .SetLeftButton(Localization.Key("dialog_confirm"), () => _dialog?.QuitDialog())
        .SetRightButton(Localization.Key("dialog_cancel")));

    private static void Leave(TutorialAdvisorView view)
    {
        view.SpeechBalloon.Hide();
        if (view.Object.IsActive)
            view.AdvisorTweener.PlayReverseFromEnd();
    }
}
