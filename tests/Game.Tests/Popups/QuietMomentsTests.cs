using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Tutorial;

namespace Harborside.Game.Tests.Popups;

public sealed class QuietMomentsTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly Model _model = new();

    public void Dispose()
    {
        _model.Release();
        _time.Dispose();
    }

    [Fact]
    public void Whoever_speaks_unasked_waits_for_his_turn_and_news_come_first()
    {
        _model.StartGame();
        var game = _model.Game!;
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups();
        List<string> heard = [];
        var moments = game.Get<QuietMoments>();
        moments.Await(() => heard.Add("question"), Occasion.Question);
        moments.Await(() => heard.Add("offer"), Occasion.Offer);
        moments.Await(() => heard.Add("news"), Occasion.News);
        Pass(30);
        Assert.Empty(heard);

        // Nobody talks over a popup, or right after it.
        var popup = new GenericPopupRequest("letter");
        game.PopupManager.RequestSinglePopup(popup);
        Pass(300);
        Assert.Empty(heard);
        game.PopupManager.ClosePopup(popup);
        Pass(5);
        Assert.Empty(heard);
        Pass(60);
        Assert.Equal(["news"], heard);
        Pass(60);
        Assert.Equal(["news"], heard);
        Pass(600);
        Pass(600);
        Assert.Equal(["news", "offer", "question"], heard);
    }

    private void Pass(double seconds)
    {
        _time.Pass(seconds);
        _time.Frames(2);
    }
}
