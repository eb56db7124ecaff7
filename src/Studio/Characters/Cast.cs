/*
 * Models the people who speak to the player, and lists the pictures to be made of them in Works,
 * each with a fixed mood. A method for a person fills in a Face, makes a Person from it with a
 * mood, a build and angles, and then adds hair, headwear, clothes, arms and props before it
 * returns the finished Figure. PointingHand needs no person and builds its figure directly. Hands
 * and props are placed by separate constants, so nothing keeps them together when only one of them
 * is moved.
 */
using System.Numerics;
using static Harborside.Studio.Fabric;

namespace Harborside.Studio;

/// <summary>The characters who talk to the player.</summary>
public sealed class Cast : ICatalogue
{
    /// <summary>
    /// The figures are modelled only when a picture calls its delegate. The hand differs from the
    /// rest: it sets its own Shot and Origin, which are matched to the pose in PointingHand and
    /// have to be adjusted when that pose or its size changes.
    /// </summary>
    public IEnumerable<IStudioWork> Works =>
    [
        new PortraitPicture("dot-welcome", () => Advisor(Mood.Welcome)),
        new PortraitPicture("dot-proud", () => Advisor(Mood.Proud)),
        new PortraitPicture("dot-worried", () => Advisor(Mood.Worried)),
        new PortraitPicture("dot-thrilled", () => Advisor(Mood.Thrilled)),
        new PortraitPicture("dot-hand", PointingHand) { Shot = new(new(0, -0.01f), 0.9977f, 320, 320, 4), Origin = new(51, 293) },
        new PortraitPicture("tada-thrilled", () => Showman(Mood.Thrilled)),
        new PortraitPicture("marlo-sly", () => Trader(Mood.Sly)),
        new PortraitPicture("juna-welcome", () => Coach(Mood.Welcome)),
        new PortraitPicture("suvi-laugh", () => WinterHost(Mood.Laugh)),
        new PortraitPicture("hetty-proud", () => Forewoman(Mood.Proud)),
        new PortraitPicture("pause-friendly", () => Officer(Mood.Friendly)),
        new PortraitPicture("nick-sly", () => Crook(Mood.Sly)),
    ];

    /// <summary>The advisor's hand, pointing to the lower left.</summary>
    public static Figure PointingHand()
    {
        var figure = new Figure();
        // The direction has length 1, so the factors below are true distances behind the wrist:
        // the cuff lies from 0.10 to 0.16 and the sleeve from 0.22 to 0.40.
        var (wrist, ahead) = (new Vector3(0.10f, 0.06f, 0), Vector3.Normalize(new Vector3(-1, -0.72f, 0.10f)));
        var skin = new FigureMaterial(0xFBD0B0) { Soft = 1, Gloss = 0.12f };
        figure.Add(Hand.Make(wrist, ahead, new(0.25f, -0.35f, 1), -1, Grip.Point with { Thumb = 0.95f }), skin);
        figure.Add(Shape.Limb(wrist - ahead * 0.10f, wrist - ahead * 0.16f, 0.165f, 0.165f), Cloth(0xFFF6E6));

        // The sleeve is as short as that of a glove, because a longer one would look cut off.
        var sleeve = Shape.Limb(wrist - ahead * 0.22f, wrist - ahead * 0.40f, 0.185f, 0.205f);
        // Cuts the round end of the sleeve flat. The dot product tells how far a point lies behind
        // the wrist, and the result is negative inside the part to remove: a point at 0.40 gives
        // -0.05 and goes, one at 0.30 gives 0.05 and stays.
        figure.Add(sleeve.Without(new(p => 0.35f - Vector3.Dot(wrist - p, ahead), wrist - ahead, 1), 0.05f), Cloth(0x1F9CA8));
        return figure;
    }

    /// <summary>Host of the wheel of fortune: top hat, curled moustache, bow tie, wide open arms.</summary>
    public static Figure Showman(Mood mood)
    {
        // Only what sets this face apart is given. Everything left out, such as the skin here,
        // keeps the value that Face starts with.
        var face = new Face
        {
            Iris = 0x3A6FB8,
            Brow = 0x3A2420,
            Jaw = 1.14f,
            Cheeks = 1.25f,
            Nose = 1.35f,
            Lashes = 0,
            LipColour = 0.15f,
            BrowWeight = 1.5f,
            Blush = 1.5f,
            Eyes = 0.92f
        };
        var person = new Person(face, mood, Build.Stout, -8, 2);
        // The hair is described by a chain of calls that ends with Done, here and for every other
        // person. A new hairstyle has to keep that last call.
        person.Hair(0x3A2420).Cap(0.70f, 0.08f).Done();
        person.Head.Moustache(0x3A2420, 0.42f, 0.11f, curl: 1);
        person.Head.TopHat(Silk(0x6A3FB0), Gold);

        var (red, cream) = (Cloth(0xE0403C), Cloth(0xFFF6E6));
        person.Body.Shirt(cream, neckDepth: 0.1f);
        person.Body.Jacket(red, Silk(0xFFC23A), wide: 0.48f, button: -2.9f);
        person.Body.Collar(cream, 0.2f);
        person.Body.BowTie(Dots(0x6A3FB0, 0xFFD24A, 0.13f), 1.25f);
        person.Body.Buttons(Gold, 0, -2.15f, 0.30f, 3, 0.05f);
        // The first argument of Arm names the side, and -1 goes with negative X. The hands reach
        // out to -1.62 and 1.42, wider than those of the other characters, which gives the open
        // gesture.
        person.Body.Arm(-1, new(-1.62f, -1.70f, 0.70f), new(-0.75f, 0.55f, 0.2f), new(0.1f, 0.5f, 1), Grip.Open, new(red, 0.9f, cream));
        person.Body.Arm(1, new(1.42f, -1.75f, 0.55f), new(0.5f, 0.75f, 0.1f), new(-0.1f, 0.2f, 1), Grip.Relaxed, new(red, 0.9f, cream));
        // The wheel has a Z of -0.80 while the hands are at 0.70 and 0.55, so it stands on the far
        // side of the body and isn't held by either.
        person.Figure.Wheel(Things.Held(new(1.36f, -0.60f, -0.80f), 8, -10), 0.82f);
        return person.Figure;
    }

    /// <summary>Trader at the ports: fedora, goatee and scarf.</summary>
    public static Figure Trader(Mood mood)
    {
        var face = new Face
        {
            Skin = 0xD39A6C,
            Iris = 0x6A4A1E,
            Brow = 0x2A1C18,
            Jaw = 1.02f,
            Chin = 1.06f,
            Nose = 1.2f,
            NoseLength = 1.25f,
            Lashes = 0.1f,
            LipColour = 0.15f,
            BrowWeight = 1.5f,
            Blush = 0.6f,
            Age = 0.35f,
            Eyes = 0.92f
        };
        var person = new Person(face, mood, Build.Man, 14, -2);
        person.Hair(0x2E2220).Cap(0.72f, 0.10f, nape: -0.66f).Done(0.6f);
        person.Head.Moustache(0x2E2220, 0.34f, 0.075f, curl: 0.5f);
        person.Head.Goatee(0x2E2220);
        person.Head.Fedora(Cloth(0x9A6A3C), Cloth(0x3F7F6A), 0xF0503C);
        person.Head.Earrings(Gold, 0.07f);

        var (material, shirt) = (Cloth(0x5A7A46), Cloth(0xFFEFD0));
        person.Body.Shirt(shirt, neckDepth: 0.42f);
        person.Body.Jacket(material, Cloth(0x4A683A), wide: 0.46f);
        person.Body.Scarf(Check(0xE8643C, 0xFFC24A, 0.16f), 0.5f);
        // A strap from one shoulder down to the opposite hip. The corners follow its outline in
        // order; if two were swapped, the edges would cross.
        person.Body.Patch(Cloth(0x8A5A34), new((-0.80f, -1.62f), (-0.62f, -1.54f), (0.62f, -3.30f), (0.46f, -3.42f)), 0.15f);
        // This single button belongs on the strap, not on the jacket. At X 0.03 the strap covers Y
        // from about -2.81 to -2.46, so -2.52 lies on it. If the strap moves, the button has to
        // follow.
        person.Body.Buttons(Gold, 0.03f, -2.52f, 1, 1, 0.17f, 0.07f);
        person.Body.Arm(-1, new(-1.22f, -1.52f, 0.85f), new(0.10f, 1, 0.15f), new(0.5f, 0, 1), Grip.Pinch, new(material, 0.9f, shirt));
        person.Body.Arm(1, new(1.15f, -2.95f, 0.30f), new(-0.7f, -0.5f, 0.3f), new(-0.5f, 0, -1), Grip.Relaxed, new(material, 0.9f, shirt),
            new(1, -0.1f, -0.2f));
        // The coin lies about 0.54 above the position of the pinching hand, in the direction in
        // which that hand points.
        person.Figure.Coin(Things.Held(new(-1.10f, -0.98f, 1.02f), 12, 18), 0.19f);
        return person.Figure;
    }

    /// <summary>Coach of the weekly challenges.</summary>
    public static Figure Coach(Mood mood)
    {
        var face = new Face
        {
            Skin = 0xA86A44,
            Iris = 0x5A3418,
            Brow = 0x1E1416,
            Jaw = 0.98f,
            Lips = 0xB84A4A,
            LipColour = 0.55f,
            Blush = 0.7f
        };
        // The with expression makes a changed copy, so the shared build stays as it is for the
        // other women.
        var person = new Person(face, mood, Build.Woman with { Shoulders = 0.94f }, -14, 2);
        person.Hair(0x2A1C1E).Tail().Done();
        person.Head.Headband(Rings(0xFF5A4A, 0xFFFFFF, 0.13f));

        var (coral, white) = (Cloth(0xFF6248), Cloth(0xFFFFFF));
        person.Body.Shirt(white, 0.46f, 0.34f);
        person.Body.TrackTop(coral, white, Steel);
        person.Body.Arm(-1, new(-1.18f, -1.75f, 0.80f), new(1, 0.15f, 0.35f), new(0.3f, 0, -1), Grip.ThumbUp, new(coral, 0.9f, white));
        person.Body.Arm(1, new(0.86f, -2.10f, 0.95f), new(-0.35f, 1, 0.1f), new(0.1f, 0, 1), Grip.Hold, new(coral, 0.9f, white));
        // The watch has to stay near the hand of the second arm, at (0.86, -2.10, 0.95). It is set
        // 0.35 further forward in Z, so that the fingers don't cover it.
        person.Figure.Stopwatch(Things.Held(new(0.76f, -1.78f, 1.30f), -8));
        return person.Figure;
    }

    /// <summary>Host of the winter festival, with a cup of cocoa.</summary>
    public static Figure WinterHost(Mood mood)
    {
        var face = new Face
        {
            Skin = 0xFAD4B0,
            Iris = 0x4A2E1E,
            Brow = 0x2A2024,
            Cheeks = 1.2f,
            Nose = 0.85f,
            NoseLength = 0.85f,
            Lips = 0xE0566A,
            LipColour = 0.6f,
            Blush = 1.7f
        };
        var person = new Person(face, mood, Build.Woman, 10, 3);
        person.Hair(0x2E2228).Long(1.6f).Done(0.5f);
        var (red, white) = (Cloth(0xE8403E), Cloth(0xFFFAF2));
        person.Head.Beanie(Rings(0x2E86D0, 0xFFFAF2, 0.30f), white, red);

        var wool = Nordic(0x2E7CC4, 0xFFFAF2);
        person.Body.Shirt(wool, thick: 0.08f);
        person.Body.Scarf(red);
        // Both arms share this sleeve, so the gloves match. They use the same red as the scarf,
        // and a change of that colour reaches both.
        var sleeve = new Sleeve(wool, 0.9f, white, 0.02f, Glove: red);
        person.Body.Arm(-1, new(-0.42f, -2.46f, 0.98f), new(0.6f, 0.45f, 0.5f), new(0.6f, 0, -0.6f), Grip.Hold, sleeve);
        person.Body.Arm(1, new(1.30f, -1.50f, 0.70f), new(0.2f, 1, 0.1f), new(-0.2f, 0, 1), Grip.Open, sleeve);
        // The mug sits up and to the right of the holding hand, along the direction that the arm
        // above is given. Turning the hand means moving the mug as well.
        person.Figure.Mug(Things.Held(new(-0.16f, -2.14f, 1.05f), 4), new(0xFFC23A) { Gloss = 0.5f });
        return person.Figure;
    }

    /// <summary>Forewoman of the builders.</summary>
    public static Figure Forewoman(Mood mood)
    {
        var face = new Face
        {
            Skin = 0xF6BE98,
            Iris = 0x5A7AA8,
            Brow = 0xA8A0A4,
            Age = 0.75f,
            Jaw = 1.08f,
            Cheeks = 1.2f,
            Nose = 1.15f,
            Lips = 0xC8605A,
            Blush = 1.3f,
            BrowWeight = 1.2f,
            Eyes = 0.92f
        };
        var person = new Person(face, mood, Build.Woman with { Shoulders = 1.02f, Waist = 1.12f, Neck = 1 }, -10, -2);
        person.Hair(0xC8C4CC).Curly(0.19f, 0.10f).Done(0.5f);
        person.Head.HardHat(new(0xFFC21E) { Gloss = 0.5f });

        var (shirt, vest) = (Check(0x3A6AB0, 0x6A9AD8, 0.24f), Cloth(0xFF7A2E));
        person.Body.Shirt(shirt, neckDepth: 0.1f);
        person.Body.Jacket(vest, Cloth(0xFFE24A), wide: 0.44f, button: -3.1f);
        person.Body.Collar(shirt, 0.24f);
        // The sleeve gets 0.55 where the other characters have 0.9 or more, and its cuff is of
        // plain blue instead of the checked cloth.
        var sleeve = new Sleeve(shirt, 0.55f, Cloth(0x3A6AB0));
        person.Body.Arm(-1, new(-0.42f, -2.62f, 0.88f), new(1, 0.12f, 0.1f), new(0, -0.2f, -1), Grip.Hold, sleeve);
        person.Body.Arm(1, new(0.52f, -2.42f, 0.98f), new(-0.9f, 0.5f, 0.1f), new(-0.2f, -0.4f, -1), Grip.Hold, sleeve);
        // Both hands hold the plan, at X -0.42 and 0.52, so its position, its angle of -38 and its
        // size of 1.5 have to suit the two arms at once.
        person.Figure.Plan(Things.Held(new(0.30f, -2.20f, 0.92f), -38), 1.5f);
        return person.Figure;
    }

    public static Figure Officer(Mood mood)
    {
        var face = new Face
        {
            Skin = 0x8A5434,
            Iris = 0x4A2A16,
            Brow = 0x1A1214,
            Jaw = 1.10f,
            Chin = 1.04f,
            Nose = 1.2f,
            Lashes = 0,
            LipColour = 0.25f,
            Lips = 0x9A4A40,
            BrowWeight = 1.4f,
            Blush = 0.5f
        };
        var person = new Person(face, mood, Build.Man, 10);
        person.Hair(0x1E1618).Cap(0.72f, 0.05f, groove: 0).Done();
        person.Head.Moustache(0x1E1618, 0.30f, 0.085f);
        var (navy, pale) = (Cloth(0x2C4C9A), Cloth(0x3A5CB0));
        person.Head.Peaked(navy, new(0x1E2E60), Gold);

        person.Body.Shirt(navy, neckDepth: 0.1f);
        person.Body.Collar(pale);
        person.Body.Tie(Cloth(0x1A2448));
        // The badge is symmetrical about X 0.48, and the pocket on the other side about -0.47.
        // Keep that when moving points, or they will look crooked.
        person.Body.Patch(Gold, new((0.34f, -2.02f), (0.48f, -1.96f), (0.62f, -2.02f), (0.60f, -2.20f), (0.48f, -2.30f), (0.36f, -2.20f)),
            0.08f);
        person.Body.Patch(Cloth(0x243E84), new((-0.64f, -2.02f), (-0.30f, -2.02f), (-0.30f, -2.34f), (-0.47f, -2.40f), (-0.64f, -2.34f)),
            0.06f);
        // The salute: a flat hand raised to -0.16, where the other one rests at -2.95, pointing
        // inwards and up to the cap. A different cap or turn of the head may need a new position.
        person.Body.Arm(-1, new(-1.32f, -0.16f, 0.55f), new(0.80f, 0.55f, 0.1f), new(0.3f, -0.6f, 0.8f), Grip.Flat, new(navy, 0.9f, pale),
            new(-1, -0.4f, 0));
        person.Body.Arm(1, new(1.18f, -2.95f, 0.30f), new(-0.7f, -0.5f, 0.3f), new(-0.5f, 0, -1), Grip.Relaxed, new(navy, 0.9f, pale),
            new(1, -0.1f, -0.2f));
        return person.Figure;
    }

    /// <summary>Thief, who looks too cheeky to be frightening.</summary>
    public static Figure Crook(Mood mood)
    {
        var face = new Face
        {
            Iris = 0x3E7A4A,
            Brow = 0x3A2A22,
            Jaw = 1.08f,
            Chin = 1.10f,
            Nose = 1.45f,
            NoseLength = 1.2f,
            Lashes = 0,
            LipColour = 0.1f,
            Stubble = 0.8f,
            BrowWeight = 1.5f,
            Ears = 1.25f
        };
        var person = new Person(face, mood, Build.Man with { Shoulders = 1.0f, Chest = 0.98f }, 16, -3);
        person.Hair(0x3A2A22).Cap(0.74f, 0.07f).Done();
        person.Head.Mask(new(0x2A2A3A));
        person.Head.Beanie(Cloth(0x34384C), Cloth(0x444A62));

        var stripes = Rings(0xFFF8EC, 0x34384C, 0.34f);
        person.Body.Shirt(stripes);
        // The gloves have the same colour as the mask above, but each is a material of its own, so
        // both have to be edited to keep them alike.
        var sleeve = new Sleeve(stripes, 0.92f, Cloth(0x34384C), Glove: new(0x2A2A3A));
        person.Body.Arm(-1, new(-0.55f, -1.42f, 1.00f), new(0.35f, 1, 0), new(0.3f, 0, -1), Grip.Point, sleeve);
        person.Body.Arm(1, new(0.92f, -1.55f, 0.50f), new(0.1f, 1, -0.2f), new(-0.8f, 0, -0.5f), Grip.Fist, sleeve, new(0.8f, -1, 0.2f));
        // The sack hangs behind the fist: its Z is -0.12 against 0.50 for the hand, and it lies
        // 0.43 higher, as if carried over the shoulder.
        person.Figure.Sack(Things.Held(new(1.02f, -1.12f, -0.12f), 34), 1.25f);
        return person.Figure;
    }

    /// <summary>Advisor of the player: a pencil in her knot of hair and a clipboard in her hand. Her arms depend on her mood.</summary>
    public static Figure Advisor(Mood mood)
    {
        var face = new Face
        {
            Skin = 0xFBD0B0,
            Iris = 0x3E8E62,
            Brow = 0x6A2E1A,
            Jaw = 0.96f,
            Nose = 0.88f,
            Freckles = 0.8f,
            Lips = 0xD85A5E,
            LipColour = 0.6f
        };
        // The others are given a fixed angle here. This one is derived from the mood, against the
        // turn of its head and a little weaker: a head at 10 gives -8. A mood with another head
        // angle thus changes the whole posture.
        var person = new Person(face, mood, Build.Woman, mood.Head.Y * -0.8f, -2);
        person.Hair(0x9A4A26).Knot().Done();
        // The pencil is given the pose of the head, so its two ends are meant relative to the head
        // and it stays in the knot in each mood. The person has to exist before that pose can be
        // read.
        person.Figure.Pencil(new(-0.42f, 0.92f, -0.30f), new(0.70f, 1.52f, -0.34f), person.Head.Pose);

        var (teal, cream) = (Cloth(0x1F9CA8), Cloth(0xFFF6E6));
        person.Body.Shirt(cream, neckDepth: 0.1f);
        person.Body.Jacket(teal, Cloth(0x178592));
        person.Body.Collar(cream);
        person.Body.Buttons(Gold, 0.03f, -3.12f, 1, 1, 0.10f, 0.06f);
        person.Body.Patch(Cloth(0xFFB52E), new((-0.72f, -2.16f), (-0.66f, -2.03f), (-0.60f, -2.13f), (-0.53f, -2.04f), (-0.50f, -2.22f),
            (-0.72f, -2.24f)), 0.11f, 0.012f);
        var sleeve = new Sleeve(teal, 0.9f, cream);
        // This mood is finished early because both arms are raised and the clipboard goes up with
        // the second one, to Y -0.02. Without the return, the arms and the clipboard of the other
        // moods would be added on top.
        if (mood == Mood.Thrilled)
        {
            person.Body.Arm(-1, new(-1.42f, -0.62f, 0.60f), new(0.1f, 1, 0.1f), new(0.4f, 0, 1), Grip.Fist, sleeve, new(-1, -0.5f, 0));
            person.Body.Arm(1, new(1.36f, -0.72f, 0.55f), new(-0.1f, 1, 0.1f), new(-0.2f, 0, -1), Grip.Hold, sleeve, new(1, -0.5f, 0));
            person.Figure.Clipboard(Things.Held(new(1.42f, -0.02f, 0.62f), -16, -14));
            return person.Figure;
        }
        // From here on only the first arm depends on the mood: near the face when worried, down at
        // the hip when proud, and open in a greeting for any other mood. A new mood without a
        // branch of its own therefore gets the greeting.
        if (mood == Mood.Worried) person.Body.Arm(-1, new(-0.62f, -1.52f, 0.92f), new(0.30f, 1, -0.1f), new(0.5f, 0, -1), Grip.Relaxed,
            sleeve);
        else if (mood == Mood.Proud) person.Body.Arm(-1, new(-1.05f, -2.95f, 0.35f), new(0.7f, -0.5f, 0.3f), new(0.5f, 0, -1), Grip.Relaxed,
            sleeve, new(-1, -0.1f, -0.2f));
        else person.Body.Arm(-1, new(-1.26f, -1.35f, 0.75f), new(-0.2f, 1, 0.1f), new(0.2f, 0, 1), Grip.Open, sleeve);
        // Shared by the moods that reach this line. The flat hand lies across the body and the
        // clipboard rests against it, so these two positions have to be changed together.
        person.Body.Arm(1, new(0.66f, -2.78f, 0.72f), new(-1, 0.25f, 0.1f), new(0, 0, -1), Grip.Flat, sleeve);
        person.Figure.Clipboard(Things.Held(new(0.30f, -2.42f, 0.55f), -12, -8));
        return person.Figure;
    }
}
