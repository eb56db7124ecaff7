using Harborside.Game.Economy;
using Harborside.Game.UI;
using static Harborside.Game.Tests.Both;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Tests;

/// <summary>Screens of every kind, composed of the builders as a feature would do it.</summary>
internal static class Samples
{
    public static WindowView Question() => Window(
        Say("Tear it down?", "هل نهدمه؟"),
        Tone.Red,
        Column(
            Near,
            Card(Say("Corner café", "مقهى الزاوية"), Tone.Gray, House("cornerCafe")).Wide(300).High(290).With(Round("bin", Tone.Red, 84), 0.97f, 0.90f).Centred(),
            Heading(Say("The café will be gone for good.", "سيختفي المقهى إلى الأبد.")).Middle().Wrapped(),
            Body(Say("You can also put it into the warehouse and build it again later.", "يمكنك أيضًا وضعه في المستودع وبناؤه لاحقًا.")).Quiet().Middle().Wrapped()),
        Row(Near, Button(Say("Tear down", "اهدمه"), Tone.Red).Grow(), Button(Say("Keep it", "أبقه")).Grow()),
        width: Narrow);

    public static WindowView Building() => Window(
        Say("Bakery", "مخبز"),
        Tone.Blue,
        Row(
            Far,
            Column(
                Near,
                Card(Say("Rare", "نادر"), Tone.Blue, House("bakery"), Stars(3, 5, 50)).Grow(),
                Row(Near, Tool("move", size: 84).Grow(), Tool("warehouse", size: 84).Grow(), Tool("bin", Tone.Red, 84).Grow())).Wide(390),
            Column(
                Tight,
                Property("profit", Say("Profit", "الربح"), UIText.Literal("320"), UIText.Literal("+45")),
                Property("clock", Say("Ready in", "جاهز خلال"), Say("38 min", "38 د")),
                Property("jobs", Say("Workers", "العمال"), UIText.Literal("18/24"), UIText.Literal("+4")),
                Property("experience", Say("Experience", "الخبرة"), UIText.Literal("6"), UIText.Literal("+2")),
                Spring(),
                Heading(Say("Upgrade to level 4", "الترقية إلى المستوى 4")).Middle(),
                Row(
                    Near,
                    Costs(Price(Say("in 2 h 30 min", "خلال 2 س 30 د")), CurrencyType.Cash, 12500).Grow(),
                    Costs(Price(Say("right now", "الآن")), CurrencyType.Gold, 35).Grow())).Grow()));

    public static CurrencyButton Costs(CurrencyButton button, CurrencyType type, long amount)
    {
        button.CurrencyView.Initialize(type, amount);
        return button;
    }
}
