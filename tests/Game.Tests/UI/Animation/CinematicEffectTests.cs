using Harborside.Game.Backend;
using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

public sealed class CinematicEffectTests : IDisposable
{
    private readonly UITestWindow _stage = new(1920, 1080);
    private readonly CinematicEffect _clouds;
    private int _changes;

    public CinematicEffectTests()
    {
        _stage.Root.Add(new Surface(static (in brush, area) => brush.Fill(area, 0, Colour.Hex(0x7DBB3A))));
        _clouds = new CinematicEffect(_stage.Application.Scenes.Persistent);
        _clouds.IsShowingChangedEvent += () => _changes++;
    }

    private bool IsSpinning => _stage.Application.Scenes.FindAll<Spinner>().Any(spinner => spinner.IsLive);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Clouds_close_over_one_island_and_open_over_the_next()
    {
        Assert.False(_clouds.IsShowing);
        var closing = _clouds.ShowAnimated(
            scaleUp: true, showEventIslandInTransition: true,
            profileData: new ProfileData(new Harborside.Protocol.TavrinGameProfile { DisplayName = "Marigold" }));
        _stage.Frames(20);
        _stage.Picture("clouds-closing");
        _stage.Frames(70);
        Assert.False(closing.IsRunning);
        Assert.Equal((true, 1, true), (_clouds.IsShowing, _clouds.CanvasGroup.Alpha, IsSpinning));
        _stage.Picture("clouds");

        var opening = _clouds.HideAnimated(scaleUp: true);
        Assert.False(IsSpinning);
        _stage.Frames(20);
        _stage.Picture("clouds-opening");
        _stage.Frames(70);
        Assert.Equal((false, false, 2), (opening.IsRunning, _clouds.IsShowing, _changes));
    }

    [Fact]
    public void No_spinner_appears_if_the_clouds_open_again_at_once()
    {
        _clouds.ShowAnimated(scaleUp: true);
        _stage.Frames(5);
        _clouds.HideAnimated(scaleUp: false);
        _stage.Frames(90);
        Assert.Equal((false, false), (_clouds.IsShowing, IsSpinning));

        _clouds.ShowInstant();
        Assert.True(_clouds.IsShowing);
        _clouds.HideInstant();
        Assert.Equal((false, 2), (_clouds.IsShowing, _changes));
    }
}
