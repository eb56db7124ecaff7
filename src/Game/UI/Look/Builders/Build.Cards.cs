namespace Harborside.Game.UI;

public static partial class Build
{
    /// <summary>Something that one can own: its name, its picture on its own bit of sky, what it gives, what to do with it.</summary>
    /// <param name="rarity">Gray, blue, purple, gold.</param>
    public static Card Card(string name, Tone rarity, Component picture, Component? chips = null, Component? action = null, bool hasLawn = false)
    {
        var look = CardLook.Of(rarity, hasLawn);
        var root = New("Card");
        var holder = root.Add(new Inset(default));
        var body = new SceneObject("Body", new UIRect(), root);
        var ground = body.Add(new CardGround { Look = look, CatchesPointer = true });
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
        body.Add(new CardLayout { Name = title.Object, Picture = picture.Object, Chips = chips?.Object, Action = action?.Object, Layers = [ground, sky, frame] });
        var card = root.Add(new Card { Name = title, Picture = picture, Ground = ground, Sky = sky, Frame = frame, Body = holder, TakesFocus = action == null });
        card.Look = look;
        return card;
    }
}
