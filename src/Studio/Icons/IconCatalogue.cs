using SkiaSharp;

namespace Harborside.Studio;

public sealed class IconCatalogue : ICatalogue
{
    private static readonly Dictionary<string, Action<SKCanvas>> Flat = new()
    {
        ["cash"] = Icons.Cash,
        ["coin"] = Icons.Coin,
        ["experience"] = Icons.Star,
        ["silverKey"] = c => Icons.Key(c, 0xC4D2E0),
        ["goldenKey"] = c => Icons.Key(c, 0xFFBE1E),
        ["diamondKey"] = c => Icons.Key(c, 0x5CD4F6),
        ["token"] = Icons.Token,
        ["ticket"] = Icons.Ticket,
        ["shovel"] = Icons.Shovel,
        ["friend"] = Icons.Heart,

        ["people"] = Icons.People,
        ["happiness"] = Icons.Smile,
        ["calm"] = Icons.Calm,
        ["sadness"] = Icons.Sadness,
        ["jobs"] = Icons.Jobs,
        ["profit"] = Icons.Profit,
        ["noRoad"] = Icons.NoRoad,
        ["noPeople"] = Icons.NoPeople,
        ["noWorkers"] = Icons.NoWorkers,
        ["warning"] = Icons.Warning,

        ["mailShip"] = Icons.MailShip,
        ["shell"] = Icons.Shell,
        ["stopwatch"] = Icons.Stopwatch,

        ["build"] = Icons.Hammer,
        ["map"] = Icons.Map,
        ["cup"] = Icons.Cup,
        ["mail"] = Icons.Mail,
        ["quests"] = Icons.Quests,
        ["calendar"] = Icons.Calendar,
        ["friends"] = Icons.Friends,
        ["invite"] = Icons.Invite,
        ["news"] = Icons.News,
        ["wheel"] = Icons.Wheel,
        ["video"] = Icons.Video,
        ["camera"] = Icons.Camera,
        ["road"] = Icons.Road,
        ["crown"] = Icons.Crown,
        ["goldMedal"] = c => Icons.Medal(c, 0xFFBE22),
        ["silverMedal"] = c => Icons.Medal(c, 0xC3D0DE),
        ["bronzeMedal"] = c => Icons.Medal(c, 0xE0925A),

        ["grass"] = Icons.Grass,
        ["beach"] = Icons.Beach,
        ["water"] = Icons.Water,
        ["sand"] = Icons.Sand,
        ["rock"] = Icons.Rock,
        ["mud"] = Icons.Mud,
        ["snow"] = Icons.Snow,

        ["settings"] = Icons.Gear,
        ["music"] = Icons.Music,
        ["sound"] = Icons.Sound,
        ["bell"] = Icons.Bell,
        ["globe"] = Icons.Globe,
        ["support"] = Icons.Support,
        ["device"] = Icons.Device,

        ["plus"] = Icons.Plus,
        ["close"] = Icons.Cross,
        ["lock"] = Icons.Lock,
        ["check"] = Icons.Check,
        ["done"] = Icons.Done,
        ["clock"] = Icons.Clock,
        ["bolt"] = Icons.Bolt,
        ["info"] = Icons.Info,
        ["question"] = Icons.Question,
        ["exclamation"] = Icons.Exclamation,
        ["glass"] = Icons.Glass,
        ["ground"] = Icons.Ground,
        ["up"] = Icons.Up,
        ["arrow"] = Icons.Arrow,
        ["play"] = Icons.Play,
        ["bin"] = Icons.Bin,
        ["move"] = Icons.Move,
        ["pencil"] = Icons.Pencil,
        ["filter"] = Icons.Filter,
        ["sort"] = Icons.Sort,
        ["list"] = Icons.List,
        ["refresh"] = Icons.Refresh,
        ["emptyStar"] = Icons.EmptyStar,
    };

    private static readonly Dictionary<string, Func<Mesh>> Solid = new()
    {
        ["gold"] = Treasures.GoldBars,
        ["crane"] = Treasures.Crane,
        ["present"] = Treasures.Present,
        ["warehouse"] = Treasures.Crate,
        ["woodenChest"] = () => SeaChests.Create(ChestLook.Wooden),
        ["silverChest"] = () => SeaChests.Create(ChestLook.Silver),
        ["goldChest"] = () => SeaChests.Create(ChestLook.Gold),
        ["diamondChest"] = () => SeaChests.Create(ChestLook.Diamond),
        ["home"] = () => Homes.Cottage(Homes.Sunny),
        ["shop"] = () => MinuteCafe.Corner(MinuteCafe.Cream),
        ["park"] = () => Scenery.Plant(m => m.Tree(0.5f, 0.5f, 1.0f, 0x7DB538, 1)),
        ["flowers"] = Decor.FlowerBed,
        ["monument"] = Decor.Monument,
    };

    /// <summary>Icons that are also needed with more than 150 pixels, on cards and large screens.</summary>
    private static readonly string[] Large =
        ["cash", "experience", "silverKey", "goldenKey", "diamondKey", "token", "shovel", "friend", "cup", "clock", "globe"];

    /// <summary>Currencies. Their icons turn while they fly to their counters.</summary>
    private static readonly string[] Turning =
    [
        "cash", "gold", "experience", "silverKey", "goldenKey", "diamondKey", "token", "ticket", "shovel", "shell", "stopwatch", "present", "crane",
    ];

    /// <summary>For how many hours the player can hire a crane.</summary>
    private static readonly int[] CraneHours = [12, 18, 24, 48, 72];

    public IEnumerable<IStudioWork> Works =>
    [
        .. Flat.Select(i => new IconPicture(i.Key, i.Value)),
        .. Large.Select(key => new IconPicture(key, Flat[key], Large: true)),
        .. Solid.Select(i => new SolidIcon(i.Key, i.Value)),
        .. Solid.Select(i => new SolidIcon(i.Key, i.Value, Large: true)),
        .. CraneHours.SelectMany(hours => new[] { false, true }.Select(
            isLarge => new SolidIcon($"crane{hours}h", Treasures.Crane, isLarge, c => Icons.Hours(c, hours)))),
        .. Turning.Select(key => Flat.TryGetValue(key, out var paint)
            ? (IStudioWork)new TurningIcon(key, paint)
            : new TurningSolidIcon(key, Solid[key])),
    ];
}
