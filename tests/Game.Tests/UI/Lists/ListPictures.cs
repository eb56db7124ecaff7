using System.Numerics;
using Harborside.Game.UI;
using static Harborside.Game.Tests.UI.BilingualText;
using static Harborside.Game.UI.Build;
using static Harborside.Game.UI.TownBuild;

namespace Harborside.Game.Tests.UI;

public sealed class ListPictures
{
    [Theory]
    [InlineData("English")]
    [InlineData("Arabic")]
    public void Lists_follow_the_reading_direction_and_have_as_many_columns_as_fit(string language)
    {
        using var stage = new UITestWindow(1920, 1080, language);
        var list = SampleList.Create();
        var cards = new RecyclerLayout { Columns = 5, Spacing = new(Near), ForceExpand = true };
        var shop = Scrolled(new Shop { Template = Shop.Card, Layout = cards });
        stage.Put(PopupFrame(Say("Rankings", "الترتيب"), Tone.Blue, list, width: 0), 40, 80, 700, 900);
        stage.Put(PopupFrame(Say("Homes", "منازل"), Tone.Blue, shop, width: 0), 820, 80, 1040, 900);
        list.Initialize(SampleList.Cities(100));
        shop.Initialize([.. Enumerable.Repeat(default(Shop.Entry), 20)]);
        stage.Frames(2);
        list.Position = new Vector2(0, 0.5f);
        stage.Show($"lists-{language}");
        Assert.Equal(3, shop.Content.Object.Children.Select(card => card.Rect.AnchoredPosition.X).Distinct().Count());
    }

    private sealed class Shop : RecyclerScrollRect<FrameViewWithHeader, Shop.Entry>
    {
        public static readonly Template<FrameViewWithHeader> Card = new(() => Build.Card(
            Say("Cottage", "كوخ"),
            Tone.Gray,
            Picture("cottage"),
            Row(Tight, Chip("people", UIText.Literal("6"))),
            Button(Say("Place", "ضع")).High(68).Align(CrossAlignment.Fill)));

        protected override void InitializeElementView(FrameViewWithHeader view, Entry element)
        {
        }

        protected override void DeinitializeElementView(FrameViewWithHeader view)
        {
        }

        public readonly record struct Entry : IRecyclerElement
        {
            public Vector2 Size => new(CardWidth, 376);
        }
    }
}
