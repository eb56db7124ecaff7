using Harborside.Game.Economy;
using Harborside.Game.UI;
using static Harborside.Game.Tests.UI.BilingualText;
using static Harborside.Game.Tests.UI.ExampleControls;
using static Harborside.Game.UI.Build;
using static Harborside.Game.UI.TownBuild;

namespace Harborside.Game.Tests.UI;

/// <summary>Whole example screens in the style of the game.</summary>
internal static class ExampleScreens
{
    public static readonly (string Name, Func<Component> Build)[] All =
    [
        ("question", () => InMiddle(Question())),
        ("building", () => InMiddle(Building())),
        ("shop", () => InMiddle(Shop(), PopupLayout.TabWidth)),
        ("quests", () => InMiddle(Quests())),
        ("hud", Hud),
        ("levelup", LevelUp),
    ];

    public static Component Hud() => Empty()
        .Lay(
            Column(
                0,
                Row(
                    Near,
                    Filled(Level(), "24", "1,840 / 2,500", 0.64f),
                    Counted("cash", "125,400", 224),
                    Counted("gold", "86", 168),
                    Counted("crane", "2/3", 160),
                    Spring(),
                    Filled(Stat("happiness", Tone.Gold), null, "92 %", 0.92f, warns: true),
                    Filled(Stat("people", Tone.Blue), null, "284/310", 0.91f),
                    Filled(Stat("jobs", Tone.Green), null, "240/284", 0.84f),
                    RoundButton("settings", size: 68)),
                Spring()),
            new Insets(24, 0, 24, 20))
        .Over(
            Column(
                Far,
                RoundButton("quests").With(Badge(UIText.Literal("2")), 0.87f, 0.12f).With(Tag(Say("8h 12m", "8س 12د")), 0.5f, 0.95f),
                RoundButton("goldMedal").With(Badge(), 0.87f, 0.12f),
                RoundButton("present", Tone.Purple).With(Tag(Say("2d 4h", "2ي 4س")), 0.5f, 0.95f),
                RoundButton("goldChest", Tone.Gold).With(Tag(Say("45m", "45د")), 0.5f, 0.95f),
                RoundButton("video", Tone.Green)),
            0, 0, 24, 128)
        .Over(Rail(RoundButton("glass", size: 66), RoundButton("up", size: 66), RoundButton("camera", size: 66)), 1, 0, -17, 122)
        .Over(
            Row(
                Near,
                Captioned(RoundButton("shop", Tone.Green, 124).With(Badge(UIText.Literal("4")), 0.87f, 0.12f), Say("Shop", "المتجر")),
                Captioned(RoundButton("road"), Say("Roads", "الطرق")),
                Captioned(RoundButton("map").With(Badge(), 0.87f, 0.12f), Say("Map", "الخريطة")),
                Captioned(RoundButton("goldenKey"), Say("Key deals", "المفاتيح")),
                Captioned(RoundButton("friends"), Say("Friends", "الأصدقاء"))),
            0, 1, 24, -18)
        .Over(
            Row(
                Near,
                Captioned(RoundButton("cup"), Say("Rankings", "الترتيب")),
                Captioned(RoundButton("wheel").With(Badge(), 0.87f, 0.12f), Say("Wheel", "العجلة")),
                Captioned(RoundButton("warehouse"), Say("Warehouse", "المستودع"))),
            1, 1, -24, -18);

    public static PopupFrame Question() => PopupFrame(
        Say("Tear it down?", "هل نهدمه؟"),
        Tone.Red,
        Column(
            Near,
            Card(Say("Corner café", "مقهى الزاوية"), Tone.Gray, Picture("cornerCafe")).Wide(300).High(290).Centred()
                .With(RoundButton("bin", Tone.Red, 84), 0.97f, 0.90f),
            Heading(Say("The café will be gone for good.", "سيختفي المقهى إلى الأبد.")).Middle().Wrapped(),
            Body(Say("You can also put it into the warehouse and build it again later.", "يمكنك أيضًا وضعه في المستودع وبناؤه لاحقًا."))
                .Quiet().Middle().Wrapped()),
        Row(Near, Button(Say("Tear down", "اهدمه"), Tone.Red).Grow(), Button(Say("Keep it", "أبقه")).Grow()),
        width: Narrow);

    public static PopupFrame Building() => PopupFrame(
        Say("Bakery", "مخبز"),
        Tone.Blue,
        Row(
            Far,
            Column(
                Near,
                Card(Say("Rare", "نادر"), Tone.Blue, Picture("bakery"), Stars(3, 5, 50)).Grow(),
                Row(Near, IconButton("move", size: 84).Grow(), IconButton("warehouse", size: 84).Grow(), IconButton("bin", Tone.Red, 84).Grow())).Wide(390),
            Column(
                Tight,
                Table(
                    Property("profit", Say("Profit", "الربح"), UIText.Literal("320"), UIText.Literal("+45")),
                    Property("clock", Say("Ready in", "جاهز خلال"), Say("38 min", "38 د")),
                    Property("jobs", Say("Workers", "العمال"), UIText.Literal("18/24"), UIText.Literal("+4")),
                    Property("experience", Say("Experience", "الخبرة"), UIText.Literal("6"), UIText.Literal("+2"))),
                Spring(),
                Heading(Say("Upgrade to level 4", "الترقية إلى المستوى 4")).Middle(),
                Row(
                    Near,
                    Costs(Price(Say("in 2 h 30 min", "خلال 2 س 30 د")), CurrencyType.Cash, 12500).Grow(),
                    Costs(Price(Say("right now", "الآن")), CurrencyType.Gold, 35).Grow())).Grow()));

    public static PopupFrame Shop() => PopupFrame(
        Say("Homes", "بيوت"),
        Tone.Blue,
        Scrolled(Grid(
            5,
            Near,
            Home("villa", Say("Sunny villa", "فيلا مشمسة"), Tone.Blue, 24, 12, 18000).With(Burst(UIText.Literal("−25%")), 0.92f, 0.17f),
            Home("balconyHouse", Say("Garden flats", "شقق الحديقة"), Tone.Blue, 60, 20, 42500).With(Flag(Say("NEW", "جديد")), 0.15f, 0.17f),
            Home("roundTower", Say("Pool tower", "برج المسبح"), Tone.Purple, 110, 35, 90, CurrencyType.Gold),
            Home("cottage", Say("Cottage", "كوخ"), Tone.Gray, 6, 3, 1200),
            Home("cottage-b", Say("Blue cottage", "كوخ أزرق"), Tone.Gray, 8, 4, 1900),
            Home("townhouse", Say("Townhouse", "بيت المدينة"), Tone.Gray, 14, 6, 4600),
            Home("townhouse-b", Say("Corner house", "بيت الزاوية"), Tone.Gray, 18, 8, 7400),
            Home("villa-b", Say("Pool villa", "فيلا المسبح"), Tone.Blue, 26, 13, 26000),
            Locked("balconyHouse-b", Say("Harbour flats", "شقق الميناء"), Say("Level 26", "المستوى 26")),
            Locked("hotel", Say("Palm lodge", "نزل النخيل"), Say("Level 28", "المستوى 28")),
            Home("cottage-c", Say("Mint cottage", "كوخ النعناع"), Tone.Gray, 8, 4, 1900),
            Home("cottage-d", Say("Old cottage", "كوخ قديم"), Tone.Gray, 9, 4, 2400),
            Locked("castle", Say("Castle", "قلعة"), Say("Level 34", "المستوى 34")),
            Locked("hospital", Say("Hospital", "مستشفى"), Say("Level 38", "المستوى 38")))),
        tabs: Tabs(
            Tab("gold", Say("Gold", "ذهب")),
            Tab("cash", Say("Cash", "نقود")).With(Flag(Say("SALE", "تخفيض"), Tone.Red), 0.15f, 0.2f),
            Tab("goldChest", Say("Chests", "صناديق")).With(Badge(UIText.Literal("1")), 0, 0, 21, 13),
            Tab("present", Say("Packs", "حزم")),
            Off(Tab("home", Say("Homes", "بيوت"))),
            Tab("shop", Say("Shops", "متاجر")),
            Tab("park", Say("Leisure", "ترفيه")),
            Tab("flowers", Say("Decor", "زينة")),
            Tab("monument", Say("Rare", "نادر"))),
        width: Full);

    public static PopupFrame Quests() => PopupFrame(
        Say("Today's quests", "مهام اليوم"),
        Tone.Blue,
        Column(
            Near,
            Row(
                Near,
                Stars(1, 3, 76),
                Column(2, Strong(Say("Finish all three", "أنهِ الثلاث")), Body(Say("and take the chest", "وخذ الصندوق")).Quiet()),
                Icon("silverChest", 92),
                Spring(),
                Column(4, Small(Say("New ones in", "جديدة خلال")).Quiet().Middle(), Timer(Say("8 h 12 min", "8 س 12 د")))),
            Task("coin", Say("Collect profit 20 times", "اجمع الأرباح 20 مرة"), 20, 20, "cash", "2,500"),
            Task("home", Say("Build 2 homes", "ابنِ بيتين"), 1, 2, "gold", "3"),
            Task("park", Say("Plant 5 trees", "ازرع 5 أشجار"), 5, 5, "experience", "80", isCollected: true)));

    public static Component LevelUp() => Celebration(x: 0.61f, y: 0.2f)
        .Over(Person("dot-thrilled", 780), 0, 1)
        .Lay(
            ScaleToFit(Column(
                Far,
                Column(-28, Star(UIText.Literal("25"), 340), Banner(Say("Level up!", "مستوى جديد!"))),
                Row(
                    56,
                    Reward("cash", UIText.Literal("10,000"), 132),
                    Reward("gold", UIText.Literal("5"), 132),
                    Reward("goldenKey", UIText.Literal("1"), 132)),
                Row(
                    Near,
                    New("fireStation", Say("Fire station", "محطة الإطفاء"), Tone.Blue),
                    New("flowerShop", Say("Flower shop", "متجر الزهور"), Tone.Gray),
                    New("goldenAnchor", Say("Golden anchor", "المرساة الذهبية"), Tone.Gold)),
                Button(Say("Collect", "اجمع")).High(92).Wide(340))),
            new Insets(420, Far, 0, Far));

    private static FrameViewWithHeader New(string building, UIText name, Tone rarity) =>
        Card(name, rarity, Picture(building)).Wide(270).High(330)
            .With(Flag(Say("NEW", "جديد")), 0.17f, 0.19f)
            .With(IconButton("info", size: 52), 0.88f, 0.90f);

    private static Component InMiddle(PopupFrame window, float beside = 0)
    {
        var place = new SceneObject("Screen", new UIRect()).Add(new PopupPlacement { Beside = beside });
        place.Object.Rect.Fill();
        window.Object.SetParent(place.Object);
        return place;
    }

    private static Component Empty()
    {
        var screen = new SceneObject("Screen", new UIRect()).Add(new Surface((in _, _) => { }));
        screen.Object.Rect.Fill();
        return screen;
    }

    private static FrameViewWithHeader Home(
        string building, UIText name, Tone rarity, int people, int experience, long price, CurrencyType currency = CurrencyType.Cash) =>
        Card(
            name,
            rarity,
            Picture(building),
            Row(Tight, Chip("people", UIText.Literal($"{people}")), Chip("experience", UIText.Literal($"{experience}"))),
            Costs(Price(), currency, price).Button.Align(CrossAlignment.Fill));

    private static FrameViewWithHeader Locked(string building, UIText name, UIText level)
    {
        var (picture, words) = (Picture(building), Strong(level).White());
        picture.Picture.ApplyMaterial(MaterialType.UI_ClipGreyscale);
        var card = Card(name, Tone.Gray, picture, action: Row(Tight, Icon("lock", 44), words).High(68));
        card.ApplyStyle(FrameStyleType.Locked_Square);
        return card;
    }

    private static Component Task(string icon, UIText text, int have, int need, string reward, string amount, bool isCollected = false)
    {
        var isReady = have >= need && !isCollected;
        var bar = Progress();
        bar.SetProgress(have, need);
        Component end = isCollected
            ? Row(0, Icon("done", 64)).Wide(214)
            : Button(isReady ? Say("Claim", "خذها") : Say("Show me", "أرني"), isReady ? Tone.Green : Tone.Blue).Wide(214);
        return Framed(
            isReady ? Surfaces.Ready : Surfaces.Well,
            Row(
                Far,
                Icon(icon, 84),
                Column(10, Strong(text), isCollected ? Body(Say("Done for today", "انتهت لليوم")).Quiet() : bar).Grow(),
                Reward(reward, UIText.Literal(amount), 88).Wide(112),
                end),
            new Insets(Far, 14, Far, 14));
    }

    private static Gauge Filled(Gauge gauge, string? number, string words, float share, bool warns = false)
    {
        if (gauge.Number != null)
            gauge.Number.LocalizedString = Localization.Literal(number!);
        gauge.Words.LocalizedString = Localization.Literal(words);
        gauge.Fill.Amount = share;
        gauge.Warning!.Object.IsActive = warns;
        return gauge;
    }
}
