namespace Harborside.Game.UI;

public static partial class Build
{
    /// <summary>Something that one can own: its name, its picture on its own bit of sky, what it gives, what to do with it.</summary>
    /// <param name="rarity">Gray, blue, purple, gold.</param>
    public static Card Card(UIText name, Tone rarity, Component picture, Component? chips = null, Component? action = null)
    {
        var shadow = (picture as House)?.Shadow.Object;
        var hasLawn = shadow != null;
        var look = CardLook.Of(rarity, hasLawn);
        var root = New("Card");
        root.Add(new Inset(default));
        var body = new SceneObject("Body", new UIRect(), root);
        var ground = body.Add(new CardGround { Look = look, CatchesPointer = true });
        shadow?.SetParent(body);
        var sky = new SceneObject("Sky", new UIRect(), body).Add(new CardSky { Look = look });
        var frame = new SceneObject("Frame", new UIRect(), body).Add(new CardFrame { Look = look });
        foreach (var layer in (ReadOnlySpan<CardGraphic>)[sky, frame])
        {
            layer.Object.Rect.Fill();
            Placement.Of(layer).IgnoresLayout = true;
        }
        var title = Words(name, new TextSize(24, true)).Middle();
        foreach (var view in (ReadOnlySpan<Component?>)[picture, chips, title, action])
            view?.Object.SetParent(body);
        body.Add(new CardLayout
        {
            Name = title.Object,
            Picture = picture.Object,
            Shadow = shadow,
            Chips = chips?.Object,
            Action = action?.Object,
            Layers = [ground, sky, frame],
        });
        var card = root.Add(new Card
        {
            Name = title,
            Picture = picture,
            Ground = ground,
            Sky = sky,
            Frame = frame,
            TakesFocus = action == null,
        });
        card.Look = look;
        return card;
    }

    /// <summary>Much of something for a card: 1, 3, 6 or 10 of it, in so many rows.</summary>
    public static Pile Pile(Sprite picture, int rows) => Fill(
        New("Pile").Add(new Pile(rows)),
        [.. Enumerable.Range(0, rows * (rows + 1) / 2).Select(_ => Picture(picture, 0, 0))]);

    /// <summary>A building for a card, which gives it a lawn to stand on.</summary>
    public static House House(string name = "")
    {
        var view = New("House");
        var picture = new SceneObject("Picture", new UIRect(), view).Add(new Image());
        var house = view.Add(new House { Picture = picture, Shadow = New("Shadow").Add(new HouseShadow()) });
        if (name.Length > 0)
            house.Show(Resources.Pictures[name], Resources.Pictures[$"{name}-shadow"]);
        return house;
    }
}
