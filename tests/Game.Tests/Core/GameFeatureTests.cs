using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Core;

public sealed class GameFeatureTests
{
    [Fact]
    public void Feature_is_created_at_its_first_use_and_loads_its_saved_state()
    {
        using var time = new TestTime();
        var model = new Model();
        var notebook = model.StartGame().Get<Notebook>();
        notebook.Pages++;
        Assert.Same(notebook, model.Game!.Get<Notebook>());
        time.Restart(TimeSpan.FromDays(1));
        Assert.Equal(1, new Model().StartGame().Get<Notebook>().Pages);
    }

    [Fact]
    public void Features_that_depend_on_each_other_cause_an_error()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        Assert.Contains(nameof(Hen), Assert.Throws<InvalidOperationException>(game.Get<Hen>).Message);
    }

    private sealed class Notebook(StorageDictionary storage) : IGameFeature<Notebook>
    {
        public static string StorageKey => "Notebook";

        public int Pages { get; set; } = storage.Get("Pages", 0);

        public static Notebook Create(StorageDictionary node, Game game) => new(node);

        public StorageDictionary Serialize()
        {
            storage.Set("Pages", Pages);
            return storage;
        }
    }

    private sealed class Hen : Henhouse, IGameFeature<Hen>
    {
        public static string StorageKey => "Hen";

        public static Hen Create(StorageDictionary node, Game game)
        {
            game.Get<Egg>();
            return new Hen();
        }
    }

    private sealed class Egg : Henhouse, IGameFeature<Egg>
    {
        public static string StorageKey => "Egg";

        public static Egg Create(StorageDictionary node, Game game)
        {
            game.Get<Hen>();
            return new Egg();
        }
    }

    private abstract class Henhouse
    {
        public StorageDictionary Serialize() => new();
    }
}
