using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>How far a building site is, and how long it will take.</summary>
public sealed class ProgressOverlay : GridTileIcon
{
    private const float Width = 150, Height = 30;

    private readonly ProgressBarWithText _bar = Build.Progress(height: Height).Wide(Width);
    private readonly TimingTimerView _timer;
    private ITimingProcess? _process;

    public ProgressOverlay(SceneObject root)
    {
        root.Rect.Size = new Vector2(Width, Height);
        GridTileIconAssetCollection.Put(root, _bar, 0.5f, 0.5f);
        _timer = _bar.Object.Add(new TimingTimerView(_bar.Label!));
        Tweener = GridTileIconAssetCollection.AddPop(root);
        root.Add(this);
    }

    public override bool ShowWhileTilesHidden => true;

    public void Initialize(ITimingProcess process, ProgressBarType progressBarType)
    {
        _process = process;
        _bar.ApplyStyle(progressBarType);
        _timer.StartTimer(process);
    }

    protected override void OnUpdate()
    {
        if (_process != null)
            _bar.SetFillAmount(_process.CompletionPercentage, 0);
    }
}
