/*
 * Runs the selected benchmarks one after another, compares each figure with its limit and prints a
 * line for it. The exit code tells whether all limits were kept. Given the session argument and a
 * folder, the same program plays a PlayerSession instead, which is how PlayerBenchmarks gets a
 * process of its own to measure. In each row of the table the limit is an upper bound in the unit
 * of that row, so a method must return its figure in the same unit.
 */
using System.Globalization;
using Harborside.Benchmarks;
using Harborside.Game;

// Comes before the branch, so that the features are registered for the session as well as for the
// benchmarks.
Features.Register();
// Matches exactly two arguments. It has to come before the benchmarks, because the child process
// would otherwise treat its arguments as a selection of benchmarks.
if (args is [PlayerSession.Argument, var folder])
{
    PlayerSession.Play(folder);
    return 0;
}

// All benchmarks with their limits. Each method returns the value of its steady state.
Benchmark[] benchmarks =
[
    new("changing 200 labels", 4, "ms", TextBenchmarks.ChangeLabels),
    new("20,000 moving sprites", 3, "ms", DrawingBenchmarks.MoveSprites),
    new("20,000 moving sprites against a bare loop", 1.25, "times", DrawingBenchmarks.CompareWithBareLoop),
    new("quiet scene of 10,000 objects", 2, "ms", DrawingBenchmarks.ShowQuietScene),
    new("a list of 1,000 rows scrolls, allocated", 0, "bytes", MotionBenchmarks.AllocateInList),
    new("100 tweeners for 600 frames, allocated", 0, "bytes", MotionBenchmarks.AllocateInTweeners),
    new("the largest window opens", 16, "ms", PopupBenchmarks.Open),
    new("open popups over a full town, allocated in a frame", 0, "bytes", PopupBenchmarks.AllocateWhileOpen),
    new("quiet scene, allocated in a frame", 0, "bytes", DrawingBenchmarks.AllocateInQuietScene),
    new("from ./play to the first picture", 700, "ms", StartBenchmarks.StartGame),
    new("from the title into a full town", 600, "ms", StartBenchmarks.OpenTown),
    new("longest frame after coming into a full town", 60, "ms", StartBenchmarks.Stutter),
    new("pictures of a city come to the screen", 500, "ms", PictureBenchmarks.ShowCity),
    new("behind the clouds, from one grown island to the next", 1000, "ms", TravelBenchmarks.SwitchIslands),
    new("behind the clouds, into the town of a friend", 1500, "ms", TravelBenchmarks.VisitFriend),
    new("behind the clouds, to the map or back", 250, "ms", TravelBenchmarks.OpenMap),
    new("memory at the title", 320, "MB", PlayerBenchmarks.HoldAtTitle),
    new("memory after three rounds over all islands", 700, "MB", PlayerBenchmarks.HoldAfterRounds),
    new("memory that grows after the first round", 90, "MB", PlayerBenchmarks.GrowInRounds),
    new("a quiet town keeps busy", 1, "cores", FrameRateBenchmarks.Rest),
    new("placing a building in a grown city", 1, "ms", CityBenchmarks.PlaceBuilding),
    new("placing a building in a grown city, allocated", 16, "KB", CityBenchmarks.AllocateForBuilding),
    new("beginning to draw roads in a grown city", 2, "ms", CityBenchmarks.StartDrawing),
    new("drawing a tile of road in a grown city", 1, "ms", CityBenchmarks.DrawRoad),
    new("drawing a tile of road in a grown city, allocated", 16, "KB", CityBenchmarks.AllocateForRoad),
    new("frame of 300 walkers", 0.2, "ms", CityBenchmarks.MoveWalkers),
    new("frame of 300 walkers, allocated", 0, "bytes", CityBenchmarks.AllocateInWalkers),
    new("frame of a grown city's model", 0.5, "ms", CityBenchmarks.PlayFrame),
    new("frame of a grown island on the screen", 4, "ms", IslandBenchmarks.ShowIsland),
    new("frame of a grown island on the screen, allocated", 0, "bytes", IslandBenchmarks.AllocateInIsland),
    new("full town is dragged at the opening zoom", 1000 / 60.0, "ms", FrameRateBenchmarks.DragNear),
    new("full town is dragged at the farthest zoom", 1000 / 30.0, "ms", FrameRateBenchmarks.DragFar),
    new("full town is dragged, allocated in a frame", 0, "bytes", FrameRateBenchmarks.Allocate),
    new("frame of the turning fortune wheel", 1000 / 60.0, "ms", CelebrationBenchmarks.TurnWheel),
    new("frame of a chest in its light", 1000 / 60.0, "ms", CelebrationBenchmarks.ShowChest),
    new("a month of a grown city, minute by minute", 10, "s", CityBenchmarks.PlayMonth),
    new("Save of a grown game", 30, "ms", SaveBenchmarks.Save),
    new("Save in the background, time of the game", 8, "ms", SaveBenchmarks.SaveHitch),
    new("Load of a grown game", 100, "ms", SaveBenchmarks.Load),
    new("a full town is pushed to the server", 50, "ms", ServerBenchmarks.Push),
    new("longest frame while a full town is pushed", 4, "ms", ServerBenchmarks.PushHitch),
    new("3,000 small requests a second, time for one", 1 / 3.0, "ms", ServerBenchmarks.AskSmallThings),
    new("99 of 100 small requests of 8 players", 20, "ms", ServerBenchmarks.SlowestOfHundred),
    new("Game data of 10,000 lines is read", 50, "ms", PropertiesBenchmarks.ReadGameData),
    new("reading the trusted time", 20, "ns", FoundationBenchmarks.NanosecondsOfUtcNow),
    new("1,000 reads of the time and list queries", 0, "bytes", FoundationBenchmarks.BytesOfReadsAndQueries),
];

// Applies to this thread and to threads without a culture of their own, so figures are printed
// with a decimal point whatever the language of the machine.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
// Includes the first measurement, so at most three more follow.
const int MaxTries = 4;
var missed = 0;
foreach (var benchmark in benchmarks.Where(benchmark => benchmark.IsSelected(args)))
{
    var (name, limit, unit, measure) = benchmark;
    var figure = measure();
    // Only a missed limit is measured again, and only if the benchmark can be disturbed. The
    // lowest figure counts, and the loop stops once it keeps the limit: with a limit of 4, figures
    // of 5.1, 4.6 and 3.9 take three tries and end as kept. The memory rows share one stored
    // session of PlayerBenchmarks, so measuring them again returns the same figure.
    for (var tries = 1; figure > limit && benchmark.CanBeDisturbed && tries < MaxTries; tries++)
        figure = Math.Min(figure, measure());
    // A figure equal to its limit is kept. Rows with a limit of 0 bytes depend on this, and a
    // single allocated byte makes them miss.
    var isKept = figure <= limit;
    missed += isKept ? 0 : 1;
    // The name is padded to 50 characters and the figure to 10, so the columns line up unless a
    // name is longer. At most three decimals are shown: a figure of 4.0004 against a limit of 4 is
    // printed as 4 and still as MISSED.
    Console.WriteLine($"{(isKept ? "kept  " : "MISSED")} {name,-50} {figure,10:0.###} {unit,-6} limit {limit:0.###}");
}
// Also 0 if the arguments select no benchmark, because nothing was missed then.
return missed == 0 ? 0 : 1;
