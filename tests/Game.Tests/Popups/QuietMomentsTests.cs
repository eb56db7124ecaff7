using System.Numerics;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.World;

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
    public void Questions_come_with_the_town_before_the_player_has_anything_in_hand()
    {
        _model.StartGame();
        var game = _model.Game!;
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups();
        game.Place("cottage");
        Pass(1);
        List<string> heard = [];
        game.Get<QuietMoments>().Await(() => heard.Add("first"), Occasion.Question);
        game.Get<QuietMoments>().Await(() => heard.Add("second"), Occasion.Question);
        Pass(3600);
        Assert.Empty(heard);

        ComeHome();
        Assert.Equal(["first"], heard);
        Pass(60);
        ComeHome();
        Assert.Equal(["first"], heard);
        Pass(600);
        ComeHome(() => game.PopupManager.RequestSinglePopup(new GenericPopupRequest("gift")));
        game.PopupManager.CloseAllPopups();
        Pass(60);
        Assert.Equal(["first"], heard);
        ComeHome();
        Assert.Equal(["first", "second"], heard);

        void ComeHome(Action? greet = null)
        {
            game.IslandsManager.CloseCurrentIsland();
            _time.Frames(2);
            game.IslandsManager.OpenIsland(IslandId.IslandA);
            greet?.Invoke();
            _time.Frames(2);
        }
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
        moments.Await(() => heard.Add("offer"), Occasion.Offer);
        moments.Await(() => heard.Add("news"), Occasion.News);
        Pass(30);
        Assert.Empty(heard);

        // Nobody talks to who looks at the ground below his houses.
        IsometricGridView.TilesHidden = true;
        Pass(300);
        Assert.Empty(heard);
        IsometricGridView.TilesHidden = false;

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
        Assert.Equal(["news", "offer"], heard);
    }

    [Fact]
    public void Nobody_speaks_to_a_moving_hand_or_in_a_town_of_others()
    {
        _model.StartGame();
        var game = _model.Game!;
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups();
        var hasSpoken = false;
        game.Get<QuietMoments>().Await(() => hasSpoken = true, Occasion.News);
        for (var second = 0; second < 900; second++)
        {
            _time.Application.Input.Add(new InputEvent(InputKind.PointerMove) { Position = new Vector2(second, 100) });
            _time.Pass(1);
        }
        Assert.False(hasSpoken);

        game.IslandsManager.LoadVisitingData(new IslandsVisitingData(new ProfileData(), new Dictionary<string, string>()), _ => { });
        Pass(600);
        Assert.False(hasSpoken);
        game.IslandsManager.StopVisiting();
        game.IslandsManager.OpenIsland(IslandId.IslandA);
        Pass(30);
        Assert.False(hasSpoken);
        Pass(60);
        Assert.True(hasSpoken);
    }

    private void Pass(double seconds)
    {
        _time.Pass(seconds);
        _time.Frames(2);
    }
}
