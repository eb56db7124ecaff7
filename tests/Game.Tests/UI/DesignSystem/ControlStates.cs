using Harborside.Game.Economy;
using Harborside.Game.UI;
using static Harborside.Game.Tests.UI.BilingualText;
using static Harborside.Game.Tests.UI.ExampleControls;
using static Harborside.Game.UI.Build;
using static Harborside.Game.UI.TownBuild;

namespace Harborside.Game.Tests.UI;

/// <summary>Every control in every state, with badges, labels and other small views.</summary>
internal static class ControlStates
{
    private static readonly string[] States = ["normal", "hovered", "pressed", "chosen", "focused", "disabled"];

    public static Component Controls() => Framed(Surfaces.Sheet(30, 8), Column(
        19,
        InStates(state => Small(UIText.Literal(state)).Quiet().Middle()),
        InStates(state => In(state, Button(Say("Build", "ابنِ"))).Wide(150)),
        InStates(state => In(state, Costs(Price(), CurrencyType.Gold, 35).Button).Wide(150)),
        InStates(state => In(state, Button(Say("Look", "انظر"), Tone.Blue)).Wide(150)),
        InStates(state => In(state, Button(Say("Stop", "قف"), Tone.Red)).Wide(150)),
        InStates(state => In(state, IconButton("move"))),
        Row(26, Toggle(), Toggle(true), Slider(), Input(Say("Your name", "اسمك")).Grow()),
        InStates(Card)), new Insets(30, 22, 30, 22));

    public static Component Signs() => Framed(Surfaces.Sheet(30, 8), Column(
        11,
        Row(Near, Title(Say("Title 48", "عنوان")).White(), Spring(), Heading(Say("Heading 36", "ترويسة")), Strong(Say("Strong 30", "قوي"))),
        Row(
            Near,
            Body(Say("Body 24, the text to read", "نص للقراءة")),
            Spring(),
            Body(Say("Quiet", "هادئ")).Quiet(),
            Small(Say("Small 20", "صغير"))),
        Row(
            Near,
            Badge(UIText.Literal("3")),
            Badge(UIText.Literal("12")),
            Badge(),
            Flag(Say("NEW", "جديد")),
            Flag(Say("SALE", "تخفيض"), Tone.Red),
            Burst(UIText.Literal("−25%"), 80),
            Spring(),
            Timer(Say("2 d 4 h", "2 ي 4 س"))),
        Row(
            Near,
            Chip("people", UIText.Literal("24")),
            Chip("experience", UIText.Literal("12")),
            Reward("cash", UIText.Literal("2,500"), 72),
            Stars(2, 3, 42),
            Star(UIText.Literal("24")),
            Spring(),
            Timer(Say("12 min", "12 د"), isLastHour: true)),
        Row(Near, Filled(16, 25), Filled(5, 5, ProgressBarType.Default_Gold), Filled(0, 5)),
        Row(Near, Switch(Off(Segment(Say("Best", "الأفضل"))), Segment(Say("Around me", "حولي"))).Wide(360), Spring(), Spinner()),
        Row(Near, Hint(Body(Say("Happy people pay more.", "السعداء يدفعون أكثر.")), 0.16f), Spring(), Counted("gold", "86", 150))),
        new Insets(30, 22, 30, 22));

    public static PopupFrame Inbox() => PopupFrame(
        Say("Inbox", "الوارد"),
        Tone.Blue,
        Empty(
            "mail",
            Say("All done!", "انتهى كل شيء!"),
            Say("Nothing waits for you here.", "لا شيء ينتظرك هنا."),
            Button(Say("Find friends", "ابحث عن أصدقاء"), Tone.Blue)),
        tabs: Tabs(
            Tab("friends", Say("Friends", "أصدقاء")),
            Off(Tab("mail", Say("Inbox", "الوارد"))),
            Tab("friend", Say("Rewards", "جوائز")).With(Badge(UIText.Literal("2")), 0, 0, 21, 13)),
        width: 556);

    private static ProgressBarWithText Filled(long amount, long of, ProgressBarType type = ProgressBarType.Default_Green)
    {
        var bar = Progress(type).Grow();
        bar.SetProgress(amount, of);
        return bar;
    }

    private static Component Card(string state)
    {
        var card = Build.Card(Say("Café", "مقهى"), Tone.Blue, Picture("cornerCafe")).Wide(150).High(196);
        if (state == "disabled")
            card.ApplyStyle(FrameStyleType.Locked_Square);
        card.IsChosen = state == "chosen";
        card.Frame.HasRing = state == "focused";
        card.IsEnabled = false;
        return card;
    }

    private static Stack InStates(Func<string, Component> make) => Row(18, [.. States.Select(state => Row(0, make(state)).Wide(162))]);

    // A disabled component keeps the state that is set here.
    private static QVBButton In(string state, QVBButton button)
    {
        button.IsInteractable = state != "disabled";
        button.IsEnabled = false;
        var body = button.ButtonImage;
        body.Lit = state == "hovered" ? 1 : 0;
        body.Sunk = state == "pressed" ? 1 : 0;
        body.HasRing = state == "focused";
        if (body is Plate plate)
            plate.IsChosen = state == "chosen";
        return button;
    }
}
