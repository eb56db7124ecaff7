using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.Tutorial;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>When people talk, and how it ends.</summary>
public sealed class DialogTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly Harborside.Game.Core.Game _game = new Model().StartGame();
    private readonly List<string> _ends = [];

    private DialogManager Dialogs => _game.Get<DialogManager>();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Nobody_talks_into_a_tutorial_or_a_popup()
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
    public void One_dialog_follows_the_other_and_each_ends_in_its_way()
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
        Assert.Equal(["finished", "finished", "quit"], _ends);
    }

    private void Start()
    {
        var speaker = new DialogCharacterData(new DialogCharacterSettingsAsset("dot-welcome", "reporter_alice"), DialogPositionType.Right);
        var settings = new DialogSettingsAsset(null, new DialogLineSettingsAsset("ok", speaker), new DialogLineSettingsAsset("cancel", speaker));
        Dialogs.StartDialog(new Dialog(
            DialogType.None, settings, () => _ends.Add("finished"), canSkipDialog: true, onDialogQuit: () => _ends.Add("quit"), canQuitDialog: true));
    }
}
