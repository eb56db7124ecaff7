using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Popups;

public sealed class PopupPictureTests
{
    private static readonly (string, int, int)[] Sizes = [("wide", 1920, 1080), ("43", 1024, 768), ("small", 854, 480), ("low", 1280, 400)];

    public static TheoryData<string> Names => [.. PopupExamples.All.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void Every_popup_fits_into_every_window_in_every_language(string name)
    {
        foreach (var (size, width, height) in Sizes)
        {
            using var stage = PopupExamples.Show(name, width, height);
            foreach (var culture in Localization.AvailableCultures)
            {
                Localization.CurrentCulture = culture;
                stage.Window.Show($"{name}-{size}-{culture.Identifier}");
                stage.AssertFits();
            }
        }
    }

    [Fact]
    public void Each_popup_request_has_an_example()
    {
        var examples = PopupExamples.All.Values.Select(create => create.Method.ReturnType).ToHashSet();
        var requests = new[] { typeof(PopupRequest).Assembly, typeof(Harborside.Game.LiveOps.LiveOps).Assembly }
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => type is { IsAbstract: false, ContainsGenericParameters: false } && type.IsAssignableTo(typeof(PopupRequest)));
        Assert.Empty(requests.Except(examples));
    }
}
