using System.Collections;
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
    private const float EntranceInterval = 0.2f;

    private static readonly Colour ListenerTint = Colour.Hex(0x9AA6C0);

    private readonly InputDisableRequest _inputDisableRequest = new(InputDisableRequestSource.Dialog, InputHandlerFlags.IslandAndWorldMap);
    private readonly HUDRegionHideRequest _hudRegionHideRequest = new(HUDRegionHideRequestSource.Dialog, HUDRegionFlags.All);
    private readonly Dictionary<DialogPositionType, TutorialAdvisorView> _characters = [];
    private readonly SceneObject _screen = new("Dialog", new UIRect());
    private readonly DialogBannerView _banner = new();
    private readonly QVBButton _skipButton = Build.Button("tutorial_quit", Tone.Gray), _quitButton = Build.Button("dialog_leave", Tone.Red);
    private readonly GameStage _stage;
    private readonly SafeAreaRect _overlay;
    private readonly DialogManager _dialogManager;
    private Dialog? _dialog;
    private Routine? _entrance;
    private Component? _animation;
    private DialogLineSettingsAsset? _line;

    private DialogManagerView(GameStage stage)
    {
        (_stage, _dialogManager) = (stage, stage.Game.DialogManager);
        _screen.SetParent(stage.Screen);
        _screen.Rect.Fill();
        _skipButton.Clicked += () => _dialog?.SkipDialog();
        _quitButton.Clicked += AskToQuit;
        _skipButton.Object.IsActive = _quitButton.Object.IsActive = false;
        _overlay = new SceneObject("Overlay", new UIRect(), _screen).Add(new SafeAreaRect { MaxAspect = SafeAreaRect.MaxHUDAspect });
        _overlay.Over(_banner, 0.5f, 0, 0, 120).Over(Build.Row(Build.Near, _quitButton, _skipButton), 1, 0, -Build.Far, Build.Far);
        _banner.BannerTweenFinishedPlayingEvent += ShowLine;
        Listen(OnDialogChanged, on => _dialogManager.DialogChangedEvent += on, on => _dialogManager.DialogChangedEvent -= on);
        OnDialogChanged();
    }

    public static int Order => 110;

    public static void Add(GameStage stage)
    {
        // The stage can be created without islands.
        if (stage.WorldMapView != null)
            stage.World.Add(new DialogManagerView(stage));
    }

    private void OnDialogChanged()
    {
        var active = _dialogManager.ActiveDialog;
        if (active == _dialog)
            return;
        _dialog?.DialogUpdatedEvent -= OnDialogUpdated;
        active?.DialogUpdatedEvent += OnDialogUpdated;
        (_dialog, _line) = (active, null);
        _stage.InputDisableRequestHandler.ToggleInput(_inputDisableRequest, active != null);
        _skipButton.Object.IsActive = active is { CanSkipDialog: true };
        _quitButton.Object.IsActive = active is { CanQuitDialog: true };
        Clear();
        if (active == null)
        {
            _stage.HUDRegionUpdater.RequestShow(_hudRegionHideRequest, showInstant: false);
            return;
        }
        _stage.HUDRegionUpdater.RequestHide(_hudRegionHideRequest, hideInstant: false);
        if (active.BannerLocalization is { } title)
            _banner.Show(title, active.Settings.BannerTextStyle);
        else
            ShowLine();
    }

    private void OnDialogUpdated(Dialog dialog) => ShowLine();

    private void ShowLine()
    {
        if (_dialog?.CurrentDialogLine is not { } line || line == _line)
            return;
        _entrance?.Stop();
        _entrance = StartRoutine(ShowCharacters(line, isFirst: _line == null));
        _line = line;
        if (line is not { VisualisationType: DialogVisualisationType.Compact, AnimationData: { } data })
            return;
        _animation?.Object.Destroy();
        _animation = data.Create();
        _overlay.Over(_animation, data.PositionType switch { DialogPositionType.Right => 0.8f, DialogPositionType.Left => 0.2f, _ => 0.5f }, 0.5f);
    }

    // On the first line the characters enter one after another.
    private IEnumerator ShowCharacters(DialogLineSettingsAsset line, bool isFirst)
    {
        foreach (var position in Enum.GetValues<DialogPositionType>())
        {
            if (line.GetCharacter(position) is { } character
                && (line.VisualisationType is DialogVisualisationType.Full || character == line.TalkingCharacter))
            {
                ShowCharacter(GetView(position), character, line);
                if (isFirst)
                    yield return new WaitSeconds(EntranceInterval);
            }
            else if (_characters.TryGetValue(position, out var gone))
            {
                Leave(gone);
            }
        }
    }

    private void ShowCharacter(TutorialAdvisorView view, DialogLineSettingsAsset.CharacterData character, DialogLineSettingsAsset line)
    {
        var isTalking = character == line.TalkingCharacter;
        view.AdvisorImage.Sprite = character.Character.Sprite;
        view.AdvisorImage.Colour = isTalking ? Colour.White : ListenerTint;

        // The former dialog may have sent them away just now.
        if (!view.Object.IsActive || view.AdvisorTweener is { IsPlaying: true, IsPlaybackReversed: true })
        {
            view.Object.IsActive = true;
            view.AdvisorTweener.PlayFromStart();
        }
        view.SpeechBalloon.Object.IsActive = isTalking;
        view.SpeechBalloon.Hide();
        if (!isTalking)
            return;
        var settings = _dialog!.Settings;
        view.SpeechBalloon.Header.ApplyStyle(settings.CharacterNameTextStyle);
        view.SpeechBalloon.HeaderBackgroundColour = settings.CharacterNameBackgroundColour;
        view.SpeechBalloon.ShowDialog(
            line.LocalizedDialog, settings.ShowCharacterName ? character.Character.LocalizedName : Localization.EmptyLocalizedString,
            continueButtonText: line.LocalizedButton);
        view.FocusContinueButton();
    }

    private void Clear()
    {
        _entrance?.Stop();
        _banner.Hide();
        _animation?.Object.Destroy();
        _animation = null;
        foreach (var character in _characters.Values)
            Leave(character);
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
