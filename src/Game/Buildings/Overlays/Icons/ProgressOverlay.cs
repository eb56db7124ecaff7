using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The progress and the remaining time of a process, such as a construction.</summary>
public sealed class ProgressOverlay : ButtonGridTileIcon
{
    private const float Width = 150, Height = 30;

    private readonly ProgressBarWithText _bar;
    private readonly TimingTimerView _timer;
    private ITimingProcess? _process;

    public ProgressOverlay(SceneObject root)
        : base(root, priority: 0, AddBar(root))
    {
        _bar = Button.Object.Get<ProgressBarWithText>()!;
        _timer = _bar.Object.Add(new TimingTimerView(_bar.Label!));
    }

    public override bool ShowWhileTilesHidden => true;

    public void Initialize(ITimingProcess process, ProgressBarType progressBarType, Action? onClicked = null)
    {
        Initialize(onClicked);
        _process = process;
        _bar.ApplyStyle(progressBarType);
        _timer.StartTimer(process);
    }

    private static SceneObject AddBar(SceneObject root) =>
        GridTileIconAssetCollection.PutWords(root, new Vector2(Width, Height), Build.Progress(height: Height).Wide(Width));

    // Without an animation, because something else takes its place, such as the ribbon of a finished building.
    protected override void RemoveIcon() => HideInstant();

    protected override void OnUpdate()
    {
        if (_process != null)
            _bar.SetFillAmount(_process.CompletionPercentage, 0);
    }
}
