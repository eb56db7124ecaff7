using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.UI;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Popups;

public sealed class PopupViewTests
{
    [Fact]
    public void Escape_and_background_clicks_close_only_popups_that_allow_it()
    {
        using var stage = new PopupStage();
        stage.Popups.RequestSinglePopup(new LanguageSelectPopupRequest());
        stage.Popups.RequestSinglePopup(Ask("later"));
        stage.Window.Frames(20);
        var languages = Assert.IsType<LanguageSelectPopup>(stage.View.TopPopup);
        Assert.True(languages.IsOpened);

        // The confirmation of a language needs an answer, but Escape counts as "Cancel".
        stage.Window.Press(languages.Object.GetInChildren<QVBButton>().First(button => button.Texts is [{ Text: "Deutsch" }]));
        var question = Assert.IsType<GenericPopup>(stage.View.TopPopup);
        Assert.False(languages.IsInFocus);
        stage.Window.Press(new Vector2(20, 20));
        Assert.Same(question, stage.View.TopPopup);
        Assert.Same(question, stage.View.GetPopup<GenericPopup>());
        stage.Window.Press(Key.Escape);
        Assert.Same(languages, stage.View.TopPopup);
        Assert.True(languages.IsInFocus);

        stage.Window.Press(Key.Escape);
        Assert.Equal("later", stage.View.TopPopup?.AnalyticsScreenName);
        stage.Window.Press(new Vector2(20, 20));
        Assert.Null(stage.View.TopPopup);
        stage.Window.Frames(20);
        Assert.False(stage.View.ModalBackground.Object.IsActive);

        stage.Window.Press(Key.Escape);
        Assert.Equal("quit_game_confirm", stage.View.TopPopup?.AnalyticsScreenName);
        stage.Window.Press(Key.Escape);
        Assert.False(stage.Model.GameQuitter.HasQuitGameRequest);

        // Enter closes a message without a button, and answers with OK otherwise.
        stage.Popups.RequestSinglePopup(new GenericPopupRequest("notice").SetTexts(Localization.Key("success"), Localization.Key("menu.friend_invite_sent")));
        stage.Window.Frames(20);
        stage.Window.Show("message-without-button");
        stage.Window.Press(Key.Enter);
        Assert.Null(stage.View.TopPopup);
        stage.Window.Press(Key.Escape);
        Assert.False(stage.Window.Application.HasQuit);
        stage.Window.Press(Key.Enter);
        Assert.True(stage.Window.Application.HasQuit);
    }

    [Fact]
    public void Popup_does_not_reappear_if_it_closes_together_with_the_one_above_it()
    {
        using var stage = new PopupStage();
        stage.Popups.RequestSinglePopup(new SettingsPopupRequest());
        stage.Window.Frames(60);
        var settings = stage.View.TopPopup!;
        stage.Popups.RequestInActiveSequence(new LanguageSelectPopupRequest());
        stage.Window.Frames(60);
        stage.Popups.ClosePopup(stage.Popups.TopPopupRequest!);
        stage.Popups.ClosePopup(stage.Popups.TopPopupRequest!);
        stage.Window.Frames(2);
        Assert.False(settings.Object.IsActive);
    }

    [Fact]
    public void Escape_does_not_close_a_popup_while_popup_input_is_disabled()
    {
        using var stage = new PopupStage();
        var request = new InputDisableRequest(InputDisableRequestSource.Tutorial, InputHandlerFlags.Popups);
        stage.Popups.RequestSinglePopup(new SettingsPopupRequest());
        stage.Window.Frames(20);
        foreach (var isDisabled in (ReadOnlySpan<bool>)[true, false])
        {
            stage.Stage.InputDisableRequestHandler.ToggleInput(request, isDisabled);
            stage.Window.Press(Key.Escape);
            Assert.Equal(isDisabled, stage.Popups.IsShowingPopup);
        }
    }

    [Fact]
    public void Escape_does_nothing_while_the_spinner_is_shown()
    {
        using var stage = new PopupStage();
        SpinnerManager.PushSpinnerRequest(stage);
        stage.Window.Press(Key.Escape);
        Assert.Null(stage.View.TopPopup);
        SpinnerManager.PopSpinnerRequest(stage);
        stage.Window.Press(Key.Escape);
        Assert.Equal("quit_game_confirm", stage.View.TopPopup?.AnalyticsScreenName);
    }

    [Fact]
    public void Every_popup_is_created_without_missing_pictures()
    {
        using var stage = new PopupStage();
        using var log = new LogCapture();
        foreach (var request in PopupTemplates.Requests)
            PopupTemplates.Create(request, stage.Stage);
        Assert.Empty(log.Take());
    }

    [Fact]
    public void Dimmed_background_disappears_when_all_stacked_popups_are_closed()
    {
        using var stage = new PopupStage();
        stage.Popups.RequestSinglePopup(Ask("first"));
        stage.Popups.RequestInActiveSequence(new SettingsPopupRequest());
        stage.Popups.RequestInActiveSequence(Ask("second"));
        stage.Window.Frames(20);
        stage.Popups.ClosePopup(stage.Popups.TopPopupRequest!);
        stage.Popups.CloseAllPopups();
        stage.Window.Frames(60);
        Assert.False(stage.View.IsShowingPopup);
        Assert.False(stage.View.ModalBackground.Object.IsActive);
    }

    [Fact]
    public void Button_that_spends_something_ignores_a_click_just_after_it_has_appeared()
    {
        using var stage = new PopupStage();
        var paid = 0;
        stage.Popups.RequestSinglePopup(Ask("price").SetLeftButton(Currency.GoldCurrency(1), () => paid++));
        stage.Window.Frames(2);
        var button = Assert.IsType<GenericPopup>(stage.View.TopPopup).GenericPopupBody.LeftButton.Button;
        stage.Window.Press(button);
        Assert.Equal(0, paid);
        stage.Window.Frames(30);
        stage.Window.Press(button);
        Assert.Equal(1, paid);
    }

    [Fact]
    public void Request_without_a_view_does_not_block_the_next_one()
    {
        using var stage = new PopupStage();
        using var log = new LogCapture();
        stage.Popups.RequestSinglePopup(new Unknown());
        stage.Popups.RequestSinglePopup(Ask("next"));
        Assert.Equal("next", stage.View.TopPopup?.AnalyticsScreenName);
        Assert.Equal(["Requested popup cannot be found: Unknown"], log.Take());
    }

    [Fact]
    public void Popup_button_works_once_and_may_open_another_popup()
    {
        using var stage = new PopupStage();
        var answers = new List<string>();
        stage.Popups.RequestSinglePopup(Ask("first").SetLeftButton(Localization.Key("ok"), () => answers.Add("yes")));
        stage.Window.Frames(20);
        var body = Assert.IsType<GenericPopup>(stage.View.TopPopup).GenericPopupBody;
        body.LeftButton.Button.Click();
        stage.Window.Frames(2);
        body.LeftButton.Button.Click();

        stage.Popups.RequestSinglePopup(Ask("second").SetLeftButton(Localization.Key("ok"), () => stage.Popups.RequestInActiveSequence(
            Ask("third").SetDismissable(PopupDismissableType.All, () => answers.Add("left")))));
        stage.Window.Frames(20);
        stage.Window.Press(body.LeftButton.Button);
        Assert.Equal("third", stage.View.TopPopup?.AnalyticsScreenName);
        stage.Window.Press(body.Window.CloseButton!);
        Assert.Equal(["yes", "left"], answers);
        Assert.False(stage.Popups.IsShowingPopup);
    }

    [Fact]
    public void Double_click_answers_only_one_of_two_messages()
    {
        using var stage = new PopupStage();
        List<string> answers = [];
        foreach (var name in (string[])["first", "second"])
            stage.Popups.RequestSinglePopup(Ask(name).SetLeftButton(Localization.Key("ok"), () => answers.Add(name)));
        stage.Window.Frames(60);
        var button = Assert.IsType<GenericPopup>(stage.View.TopPopup).Object.GetInChildren<GenericPopupBody>().Single().LeftButton.Button;
        stage.Window.DoubleClick(button, () => stage.Window.Frames(8));
        stage.Window.Frames(60);
        Assert.Equal(["first"], answers);
    }

    [Fact]
    public void Enter_does_not_answer_a_message_that_is_still_opening_if_the_one_before_was_closed_while_it_opened()
    {
        using var stage = new PopupStage();
        foreach (var name in (string[])["first", "second"])
        {
            stage.Popups.CloseAllPopups();
            stage.Window.Frames(60);
            stage.Popups.RequestSinglePopup(Ask(name));
            stage.Window.Frames(8);
        }
        stage.Window.Press(Key.Enter);
        Assert.Equal("second", stage.View.TopPopup?.AnalyticsScreenName);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Double_click_on_the_warehouse_button_stores_the_building_once(bool hasMouse)
    {
        using var stage = new PopupStage();
        stage.Place("bakery").OnPressed();
        stage.Window.Frames(20);
        var button = Assert.IsType<BuildingPopup>(stage.View.TopPopup).ButtonsContent.WarehouseButton;
        var point = stage.Window.Camera.WorldToScreen(new Vector3(button.Object.Rect.GetWorldRect().Centre, 0));
        stage.Window.Application.Events.Focus.Control = button;
        for (var time = 0; time < 2; time++)
        {
            stage.Window.Application.Input.Add(hasMouse
                ? new InputEvent(InputKind.PointerDown) { Position = point, Button = PointerButton.Left }
                : new InputEvent(InputKind.KeyDown) { Key = Key.Space });
            stage.Window.Frames(1);
            stage.Window.Application.Input.Add(hasMouse
                ? new InputEvent(InputKind.PointerUp) { Position = point, Button = PointerButton.Left }
                : new InputEvent(InputKind.KeyUp) { Key = Key.Space });
            stage.Window.Frames(1);
        }
        Assert.Single(stage.Game.BuildingWarehouseManager.StoredBuildings);
    }

    [Fact]
    public void Second_of_two_clicks_in_one_frame_is_ignored_if_the_first_has_closed_the_popup()
    {
        using var stage = new PopupStage();
        stage.Game.Balance.EarnCurrencies(Currency.CashCurrency(90_000), CurrenciesEarnedReason.UnitTest);
        var home = stage.Place("cottage");
        stage.Popups.RequestSinglePopup(new UpgradeBuildingPopupRequest(home));
        stage.Window.Frames(60);
        var popup = Assert.IsType<BuildingPopup>(stage.View.TopPopup);
        foreach (var button in (Component[])[popup.PurchaseButtonsContent.TimedButton, popup.ButtonsContent.WarehouseButton])
        {
            var point = stage.Window.Camera.WorldToScreen(new Vector3(button.Object.Rect.GetWorldRect().Centre, 0));
            foreach (var kind in (ReadOnlySpan<InputKind>)[InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp])
                stage.Window.Application.Input.Add(new InputEvent(kind) { Position = point, Button = PointerButton.Left });
        }
        stage.Window.Frames(60);
        Assert.Equal((true, 0), (home.IsUpgrading, stage.Game.BuildingWarehouseManager.StoredBuildings.Count));
    }

    [Theory]
    [InlineData("Thai", 1920, 1080)]
    [InlineData("Turkish", 1920, 1080)]
    [InlineData("English", 854, 480)]
    public void Tooltip_of_a_popup_button_is_fully_visible_and_does_not_cover_the_button(string language, int width, int height)
    {
        using var stage = new PopupStage(width, height, language);
        stage.Popups.RequestSinglePopup(new UpgradeBuildingPopupRequest(stage.PlaceBank()));
        stage.Window.Frames(60);
        stage.Window.PointAt(Assert.IsType<BuildingPopup>(stage.View.TopPopup).ButtonsContent.DemolishButton);
        Assert.True(HUDHint.IsAnyOpen);
        stage.Window.Picture($"short-note-{language}");

        var popup = stage.View.TopPopup!.Object;
        var note = Assert.Single(popup.GetInChildren<HUDHint>()).Object.Rect.GetWorldRect();
        Assert.True(note.Y >= popup.Rect.GetWorldRect().Y);
        Assert.False(note.Overlaps(popup.GetInChildren<BuildingPopupButtonsContent>().Single().DemolishButton.Object.Rect.GetWorldRect()));
    }

    [Fact]
    public void Support_message_is_sent_only_if_it_is_long_enough_and_the_player_has_mail()
    {
        using var stage = new PopupStage();
        stage.Popups.RequestSinglePopup(new SupportFormPopupRequest());
        stage.Window.Frames(20);
        var body = Assert.IsType<SupportFormPopupGame>(stage.View.TopPopup).SupportFormPopupBody;
        body.InputField.Text = new string(' ', 60) + "Help!";
        stage.Window.Press(body.SendButton);
        var desktop = stage.Window.Application.Desktop;
        Assert.Null(desktop.OpenedAddress);

        // Without a mail program the text stays in the field, and the player can copy the address.
        const string message = "The lighthouse looked at me for a whole night, and I looked back.";
        (body.InputField.Text, desktop.HasMail) = (message, false);
        stage.Window.Press(body.SendButton);
        stage.Window.Frames(20);
        stage.Window.Show("support-without-mail");
        stage.Window.Press(body.CopyButton);
        Assert.Equal((message, "support@harborside.example"), (body.InputField.Text, desktop.ClipboardText));

        desktop.HasMail = true;
        stage.Window.Frames(40);
        stage.Window.Press(body.SendButton);
        Assert.StartsWith("mailto:", stage.Window.Application.Desktop.OpenedAddress);
        Assert.False(stage.Popups.IsShowingPopup);
    }

    [Fact]
    public void Title_screen_reports_a_failed_start_and_offers_the_support_form()
    {
        using var stage = new UITestWindow(1920, 1080);
        var popups = new WelcomeScenePopupManagerView(stage.Root);
        popups.Initialize(model: null, stage.Root.Add(new SceneLoader()));
        popups.ShowModelCrashedPopup();
        stage.Show("model-crashed");
        stage.Press(popups.GenericPopup.GenericPopupBody.LeftButton.Button);
        Assert.Same(popups.SupportFormPopup, popups.TopPopup);
        stage.Frames(20);
        stage.Press(popups.SupportFormPopup.SupportFormPopupBody.Window.CloseButton!);
        Assert.Null(popups.TopPopup);
    }

    [Fact]
    public void Click_beside_the_quit_question_on_the_title_screen_cancels_quitting()
    {
        using var stage = new UITestWindow(1920, 1080);
        var popups = new WelcomeScenePopupManagerView(stage.Root);
        popups.Initialize(model: null, stage.Root.Add(new SceneLoader()));
        var quitter = new GameQuitter();
        stage.Root.Add(new BackButtonHandlerViewWelcome()).Initialize(quitter, popups);
        stage.Press(Key.Escape);
        stage.Frames(20);
        Assert.Equal((true, true), (quitter.HasQuitGameRequest, popups.GenericPopup.IsOpen));
        stage.Press(new Vector2(20, 20));
        stage.Frames(20);
        Assert.Equal((false, false), (quitter.HasQuitGameRequest, popups.GenericPopup.IsOpen));
    }

    [Fact]
    public void Spinner_is_shown_until_all_requests_are_withdrawn()
    {
        using var time = new TestTime();
        var (one, other) = (new object(), new object());
        SpinnerManager.PushSpinnerRequest(one);
        SpinnerManager.PushSpinnerRequest(one);
        SpinnerManager.PushSpinnerRequest(other);
        SpinnerManager.PopSpinnerRequest(one);
        Assert.True(time.Application.Scenes.Find<Spinner>()!.Object.IsActiveInScene);
        SpinnerManager.PopSpinnerRequest(other);
        Assert.False(time.Application.Scenes.Find<Spinner>()!.Object.IsActiveInScene);
    }

    private static GenericPopupRequest Ask(string name) => new GenericPopupRequest(name)
        .SetTexts(Localization.Key("confirm_exit.title"), Localization.Key("confirm_exit.body"))
        .SetLeftOkButton();

    private sealed class Unknown : PopupRequest;
}
