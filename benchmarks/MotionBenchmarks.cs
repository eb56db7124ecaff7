/*
 * Counts the bytes that moving parts of the interface allocate on the calling thread. Each
 * benchmark builds its scene below a screen from OpenScreen and hands it to Measure, which moves a
 * manual clock on by a sixtieth of a second before each frame, so the motion is the same however
 * fast the machine is. Only frames after the warm-up count. The list is made of the row, entry and
 * list types at the end, while the tweeners run by themselves.
 */
using System.Numerics;
using Harborside.Engine;
using Harborside.Game.UI;

namespace Harborside.Benchmarks;

/// <summary>Checks that scrolling and animations in the interface allocate nothing.</summary>
public static class MotionBenchmarks
{
    /// <summary>
    /// Twice Frames, so the list is scrolled through two times before the measurement starts, again
    /// at position 0. What is created on first use then exists already.
    /// </summary>
    private const int WarmUpFrames = 1200;
    private const int Frames = 600;

    /// <summary>Bytes allocated while a list of 1,000 rows scrolls from its end to its start.</summary>
    public static double AllocateInList()
    {
        var time = new ManualTime();
        using var application = new Application(time);
        var screen = OpenScreen(application);
        var list = new Rows { Template = Row.Template, Layout = new RecyclerLayout { Spacing = new Vector2(8), ForceExpand = true } };
        Build.Scrolled(list).Object.SetParent(screen);
        list.Object.Rect.Fill();
        list.Initialize([.. Enumerable.Range(0, 1000).Select(number => new Entry($"Row {number}"))]);
        // The position runs from 0 to 599/600 and jumps back to 0 every 600 frames. The measured
        // frames, 1200 to 1799, are exactly one such pass.
        return Measure(application, time, frame => list.Position = new Vector2(0, frame % Frames / (float)Frames));
    }

    /// <summary>Bytes allocated while 100 tweeners move, rotate, fade and colour their objects.</summary>
    public static double AllocateInTweeners()
    {
        var time = new ManualTime();
        using var application = new Application(time);
        var screen = OpenScreen(application);
        for (var index = 0; index < 100; index++)
        {
            var image = new SceneObject("Image", new UIRect(), screen).Add(new Image());
            // Each tween ends within half a second, such as the shift with 0.1 seconds of waiting
            // and 0.4 of moving. Without Loop, nothing would move any more after the 20 seconds of
            // warm-up.
            image.Object.Add(new Tweener(
                Tween.Scale(0.5f, 1).Over(0.3f, Ease.BackOut),
                Tween.Rotation(0, 90).Over(0.5f),
                Tween.Shift(new Vector2(0, 12), Vector2.Zero).After(0.1f).Over(0.4f),
                Tween.Fade(0, 1).Over(0.2f),
                Tween.Tint(Colour.White, Colour.Black).Over(0.5f))
            { Loop = true, PlayOnStart = true });
        }
        return Measure(application, time, static _ => { });
    }

    private static SceneObject OpenScreen(Application application)
    {
        application.Screen.Set(new Vector2(1280, 720));
        var root = application.Scenes.Persistent.Add(new SceneObject("Root"));
        var screen = new SceneObject("Screen", new UIRect(), root);
        screen.Add(new Canvas { Camera = root.Add(new Camera()) });
        return screen;
    }

    private static double Measure(Application application, ManualTime time, Action<int> play)
    {
        var before = 0L;
        for (var frame = 0; frame < WarmUpFrames + Frames; frame++)
        {
            // Taken before the clock moves, so the first measured frame counts as a whole. The
            // result is the sum over 600 frames, not an average.
            if (frame == WarmUpFrames)
                before = GC.GetAllocatedBytesForCurrentThread();
            time.Advance(TimeSpan.FromSeconds(1 / 60.0));
            play(frame);
            application.RunFrame();
        }
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    private readonly record struct Entry(string Text) : IRecyclerElement
    {
        public Vector2 Size => new(600, 84);
    }

    private sealed class Row : Component
    {
        public static readonly Template<Row> Template = new(() =>
        {
            var name = Build.Strong();
            return Build.Line(Build.Icon("people", 54), name, Build.Icon("experience", 48)).Object.Add(new Row { Name = name });
        });

        public required Label Name { get; init; }
    }

    private sealed class Rows : RecyclerScrollRect<Row, Entry>
    {
        protected override void InitializeElementView(Row view, Entry element) => view.Name.Text = element.Text;

        /// <summary>
        /// Nothing has to be undone, because the text is all that an entry sets in a row, and the
        /// next InitializeElementView overwrites it.
        /// </summary>
        protected override void DeinitializeElementView(Row view)
        {
        }
    }
}
