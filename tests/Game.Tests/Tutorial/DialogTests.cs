using Harborside.Game.Core;
using Harborside.Game.Tutorial;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>When dialogs start, and how they end.</summary>
public sealed class DialogTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly Game _game = new Model().StartGame();
    private readonly List<string> _results = [];

    private DialogManager Dialogs => _game.DialogManager;

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Dialog_waits_until_no_tutorial_and_no_popup_is_open()
    {
        Start();
        Assert.Null(Dialogs.ActiveDialog);
        TestTutorials.SkipBeginning(_game);
        _time.Frames(2);
        Assert.True(_game.PopupManager.IsShowingPopup);
        Assert.Null(Dialogs.ActiveDialog);
        _game.PopupManager.CloseAllPopups();
        _time.Frames(2);
        Assert.NotNull(Dialogs.ActiveDialog);
    }

    [Fact]
    public void Dialogs_follow_one_another_and_report_how_they_ended()
    {
        TestTutorials.SkipBeginning(_game);
        _game.PopupManager.CloseAllPopups();
        for (var dialog = 0; dialog < 3; dialog++)
            Start();
        var first = Dialogs.ActiveDialog!;
        while (Dialogs.ActiveDialog == first)
            first.TryNextDialogLine();
        Dialogs.ActiveDialog!.SkipDialog();
        Dialogs.ActiveDialog!.QuitDialog();
        Assert.Null(Dialogs.ActiveDialog);
        Assert.Equal(["finished", "finished", "quit"], _results);
    }

    private void Start()
    {
        var speaker = new DialogLineSettingsAsset.CharacterData(new DialogCharacterSettingsAsset("dot-welcome", "reporter_alice"), DialogPositionType.Right);
        var settings = new DialogSettingsAsset(null, new DialogLineSettingsAsset("ok", speaker), new DialogLineSettingsAsset("cancel", speaker));
        Dialogs.StartDialog(new Dialog(
            DialogType.None, settings, () => _results.Add("finished"), canSkipDialog: true, onDialogQuit: () => _results.Add("quit"), canQuitDialog: true));
    }
}
