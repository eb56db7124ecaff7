using static Harborside.Studio.Fabric;

namespace Harborside.Studio;

/// <summary>A face that players can choose as their avatar. The game draws it on a background that they choose too.</summary>
public sealed record Avatar(string Name, Face Face, Mood Mood, Build Build, Action<Person> Dress)
{
    public Figure Make()
    {
        var person = new Person(Face, Mood, Build, -Mood.Head.Y * 0.8f);
        Dress(person);
        return person.Figure;
    }
}

/// <summary>All avatars. No two have the same combination of headwear and colours.</summary>
public sealed class Avatars : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. All.Select(avatar => new AvatarPicture(avatar.Name, avatar.Make)),
        new AvatarPicture("none", Placeholder),
    ];

    private static readonly Face Woman = new() { LipColour = 0.6f };
    private static readonly Face Man = new() { Lashes = 0, LipColour = 0.15f, BrowWeight = 1.4f, Jaw = 1.08f, Nose = 1.2f };
    private static readonly Face Child = new()
    {
        Eyes = 1.14f,
        Jaw = 0.94f,
        Chin = 0.88f,
        Nose = 0.8f,
        NoseLength = 0.7f,
        Cheeks = 1.2f,
        Blush = 1.4f,
        LipColour = 0.2f,
        Lashes = 0.3f,
        BrowWeight = 0.8f
    };
    private const uint Pale = 0xFCD8BC, Rosy = 0xF9C4A0, Olive = 0xE2AC7C, Tan = 0xC98C5C, Brown = 0xA0643E, Dark = 0x7A4A30,
        Deepest = 0x5C3824;

    private static readonly Avatar[] All =
    [
        new("ruby", Child with { Skin = Pale, Freckles = 1, Iris = 0x3E8E62, Brow = 0xB0522A }, Mood.Thrilled,
            Build.Woman,
            p => { p.Hair(0xE0702E).Bunches().Done(); p.Body.Shirt(Rings(0xFFFFFF, 0x3CA8D8)); }),
        new("walter", Man with { Skin = Rosy, Age = 1, Brow = 0xE4E0DC, BrowWeight = 1.9f, Nose = 1.45f,
            Iris = 0x4A7AB0 }, Mood.Welcome, Build.Man,
            p => { p.Hair(0xF0ECE8).Wreath().Done(); p.Head.Moustache(0xF0ECE8, 0.36f, 0.12f); p.Head.Glasses(Gold, 0.9f, 0.8f);
                p.Body.Shirt(Cloth(0x8A5A3C)); p.Body.Collar(Cloth(0xFFF6E6)); }),
        new("zuri", Woman with { Skin = Dark, Iris = 0x4A2A16, Brow = 0x1A1214, Lips = 0xC0405A, Slant = 0.045f,
            Jaw = 0.92f, Chin = 1.05f }, Mood.Welcome, Build.Woman,
            p => { p.Hair(0x2A1C1A).Curly(0.24f, 0.24f).Done(); p.Head.Earrings(Gold, 0.15f); p.Body.Shirt(Cloth(0xF0503C), 0.6f, 0.36f);
                }),
        new("finn", Man with { Skin = Olive, Brow = 0xA8742E, Chin = 1.12f, Jaw = 1.0f }, Mood.Proud, Build.Man,
            p => { p.Hair(0xE8B652).Tousled().Done(); p.Head.Glasses(new(0xFF6A3C), 1, 0.82f, FaceWear.Tinted(0x1E3A6A));
                p.Body.Shirt(Dots(0xFF7A4A, 0xFFF0C0, 0.3f), 0.5f, 0.4f); }),
        new("amina", Woman with { Skin = Tan, Iris = 0x5A3418, Brow = 0x2A1C18, Ears = 0.3f, Slant = 0.04f,
            Chin = 1.05f }, Mood.Friendly, Build.Woman,
            p => { p.Head.Headscarf(Silk(0x2FA89C)); p.Body.Shirt(Cloth(0x24887E)); }),
        new("harpreet", Man with { Skin = Tan, Brow = 0x1E1618, Iris = 0x4A2E1A, Eyes = 0.92f, Gap = 0.95f },
            Mood.Welcome, Build.Man,
            p => { p.Head.Beard(0x1E1618, 0.12f, 0.3f); p.Head.Moustache(0x1E1618, 0.36f, 0.09f, 0.4f);
                p.Head.Turban(Cloth(0x2E6AC8), Gold); p.Body.Shirt(Cloth(0xFFF6E6)); p.Body.Collar(Cloth(0xFFF6E6)); }),
        new("gustave", Man with { Skin = Rosy, Cheeks = 1.3f, Jaw = 1.15f, Blush = 1.7f, Brow = 0x5A3A24,
            Width = 1.04f }, Mood.Laugh, Build.Stout,
            p => { p.Hair(0x5A3A24).Cap(0.7f).Done(); p.Head.ChefHat(); p.Head.Moustache(0x5A3A24, 0.38f, 0.09f, 0.9f);
                p.Body.Shirt(Cloth(0xFFFFFF)); p.Body.Scarf(Cloth(0xE8403E), 0.2f); }),
        new("rosa", Woman with { Skin = Olive, Iris = 0x6A4020, Jaw = 1.06f, Gap = 1.05f }, Mood.Proud, Build.Woman,
            p => { p.Hair(0x4A2A1E).Plaits(0.8f).Done(0.52f); p.Head.HardHat(new(0xFFC21E) { Gloss = 0.5f }); p.Body.Shirt(Cloth(0x4A7AB8));
                p.Body.Jacket(Cloth(0xFF7A2E), Cloth(0xFFE24A)); }),
        new("edith", Woman with { Skin = Pale, Age = 0.9f, Brow = 0xC8C0C4, Iris = 0x5A7AA8, Lips = 0xD85A70,
            Slant = -0.02f, Eyes = 0.92f, Jaw = 0.94f }, Mood.Welcome, Build.Woman,
            p => { p.Hair(0xDAD6E0).Knot().Done(); p.Head.Glasses(new(0x8A4AA8), 1.02f);
                p.Head.Earrings(new(0xFFFAF0) { Gloss = 0.6f }, 0.05f); p.Body.Shirt(Cloth(0xB07CC8)); p.Body.Collar(Cloth(0xFFFFFF)); }),
        new("spike", Man with { Skin = Pale, Brow = 0x3A2430, Iris = 0x4A9A6A, Stubble = 0.4f, Jaw = 0.96f,
            Chin = 1.14f, Slant = 0.05f, Eyes = 0.92f }, Mood.Sly, Build.Man,
            p => { p.Hair(0xF0408C).Mohawk().Done(); p.Head.Earrings(Steel, 0.07f); p.Body.Shirt(Cloth(0x2A2A38));
                p.Body.Jacket(new(0x3A3A4C) { Gloss = 0.4f }, new(0x4A4A60) { Gloss = 0.4f }); }),
        new("tom", Child with { Skin = Rosy, Freckles = 0.8f, Brow = 0x8A5A2E, Iris = 0x4A8AC8 }, Mood.Welcome,
            Build.Woman,
            p => { p.Hair(0xB8783C).Tousled(0.8f).Done(0.5f); p.Head.BaseballCap(Cloth(0xE8403E), Cloth(0xB82C34));
                p.Body.Shirt(Cloth(0xFFC93C)); }),
        new("captain", Man with { Skin = Rosy, Age = 0.7f, Brow = 0xF0ECE8, BrowWeight = 1.8f, Nose = 1.4f,
            Iris = 0x3A7AB8, Blush = 1.6f, Eyes = 0.88f, Gap = 0.93f }, Mood.Friendly, Build.Stout,
            p => { p.Hair(0xF4F0EC).Cap(0.7f).Done(0.5f); p.Head.Beard(0xF4F0EC, 0.16f, 0.2f); p.Head.Moustache(0xF4F0EC, 0.36f, 0.10f);
                p.Head.Peaked(Cloth(0xFFFFFF), new(0x1E2E60), Gold); p.Body.Shirt(Cloth(0x243E7A), 0.4f, 0.1f);
                p.Body.Band(Cloth(0x243E7A), -1.36f, 0.12f, 0.10f); }),
        new("boris", Man with { Skin = Pale, Brow = 0x7A4424, Jaw = 1.18f, Iris = 0x6A8A4A, Eyes = 0.86f, Gap = 0.95f,
            Width = 1.03f }, Mood.Welcome, Build.Stout,
            p => { p.Head.Beard(0x9A5428, 0.15f, 0.8f); p.Head.Moustache(0x9A5428, 0.36f, 0.11f);
                p.Body.Shirt(Check(0xD8403C, 0x3A2A30, 0.3f)); p.Body.Collar(Check(0xD8403C, 0x3A2A30, 0.3f)); }),
        new("mei", Woman with { Skin = Pale, Iris = 0x3A2420, Brow = 0x1E1618, Lips = 0xE03A50, LipColour = 0.9f,
            NoseLength = 0.85f, Nose = 0.8f, Slant = 0.055f, Lids = 0.88f, Cheeks = 1.1f }, Mood.Calm with { Skew = 0.02f }, Build.Woman,
            p => { p.Hair(0x241C24).Bob().Done(); p.Head.Flower(new(0xFFFFFF), new(0.98f, 0.30f, 0.52f), 0.15f);
                p.Body.Shirt(Silk(0xE8405A), 0.36f, 0.1f); }),
        new("nigel", Man with { Skin = Pale, Iris = 0x5A8AB0, Brow = 0x6A4A2E, Jaw = 0.90f, Chin = 1.10f, Ears = 1.3f,
            Nose = 1.1f, NoseLength = 1.3f }, Mood.Worried with { Mouth = new(0.04f, 0, -0.09f) }, Build.Man with { Shoulders = 0.95f },
            p => { p.Hair(0x7A5230).Parted().Done(); p.Head.Glasses(new(0x2A2A38), 1.12f); p.Body.Shirt(Cloth(0xFFFFFF));
                p.Body.Collar(Cloth(0xFFFFFF)); p.Body.BowTie(Cloth(0xE8503C)); }),
        new("kai", Man with { Skin = Olive, Iris = 0x3A2A24, Brow = 0x2A3A7A, Jaw = 1, Slant = 0.05f, Lids = 0.9f,
            Nose = 1 }, Mood.Proud, Build.Man,
            p => { p.Hair(0x3A6AE0).Tousled(1.1f).Done(); p.Head.Headphones(new(0xFFFFFF) { Gloss = 0.4f }, new(0xFF5A7A));
                p.Body.Shirt(Cloth(0x2E2A48)); }),
        new("olaf", Man with { Skin = Pale, Blush = 2, Brow = 0xC8642A, Iris = 0x4A8AC8, Nose = 1.5f, Jaw = 1.16f,
            Cheeks = 1.3f }, Mood.Laugh, Build.Stout,
            p => { p.Head.Beard(0xD8743A, 0.14f, 0.3f); p.Head.Moustache(0xD8743A, 0.36f, 0.10f);
                p.Head.Beanie(Cloth(0x3A9A6A), Cloth(0xFFFAF2), Cloth(0xFFFAF2));
                p.Body.Shirt(Nordic(0xC83A3A, 0xFFFAF2, -1.7f), thick: 0.08f); }),
        new("heidi", Woman with { Skin = Pale, Freckles = 0.7f, Brow = 0xB07A34, Iris = 0x4A90C0, Cheeks = 1.2f,
            Eyes = 1.08f, Nose = 0.8f }, Mood.Welcome, Build.Woman,
            p => { p.Hair(0xEDBE5A).Plaits().Done(0.5f); p.Head.StrawHat(Cloth(0xE8403E));
                p.Body.Shirt(Check(0x58A8D8, 0xFFFFFF, 0.26f), 0.5f, 0.3f); }),
        new("leilani", Woman with { Skin = Tan, Iris = 0x4A2E1A, Brow = 0x2A1C18, Lips = 0xD0505A, Cheeks = 1.2f,
            Jaw = 1.04f, Nose = 1.1f }, Mood.Laugh, Build.Woman,
            p => { p.Hair(0x33211E).Long(2.1f).Done(); p.Head.Flower(new(0xFF4A7A), new(-0.92f, 0.30f, 0.52f), 0.18f);
                p.Body.Shirt(Dots(0x1FA8A0, 0xFFE24A, 0.34f), 0.62f, 0.42f); }),
        new("okafor", Woman with { Skin = Deepest, Iris = 0x3A2014, Brow = 0x140E10, Lips = 0xA8405A, Jaw = 0.9f,
            Chin = 1.08f, Eyes = 0.94f }, Mood.Calm, Build.Woman,
            p => { p.Hair(0x1E1618).Cap(0.78f, 0.05f, 180, 62).Curls(14, 0.22f, 0.24f, q => q.Y > 0.95f).Done();
                p.Head.Glasses(Gold, 0.95f, 0.9f); p.Body.Shirt(Cloth(0x58C4D8)); p.Body.Jacket(Cloth(0xFFFFFF), Cloth(0xF0F4F8)); }),
        new("ace", Man with { Skin = Rosy, Brow = 0x4A2E1E, Chin = 1.08f }, Mood.Sly, Build.Man,
            p => { p.Hair(0x4A2E1E).Parted(1.15f).Done(); p.Head.Glasses(Gold, 1.12f, 0.88f, FaceWear.Tinted(0x3A4A2E));
                p.Body.Shirt(Cloth(0xFFF6E6)); p.Body.Jacket(new(0x8A5230) { Gloss = 0.35f }, Cloth(0xF0DCB8), wide: 0.5f); }),
        new("camille", Woman with { Skin = Pale, Iris = 0x6A5AA8, Brow = 0x3A2420, Lips = 0xD0304A, LipColour = 0.95f,
            Jaw = 0.9f, Slant = 0.05f, Lids = 0.92f, Nose = 0.85f, NoseLength = 1.15f }, Mood.Sly with { Gaze = default }, Build.Woman,
            p => { p.Hair(0x4A2C22).Bob().Done(0.55f); p.Head.Beret(Cloth(0xD83A4A));
                p.Body.Shirt(Rings(0xFFFFFF, 0x2A3A6A, 0.22f), 0.56f, 0.2f); }),
        new("blaze", Man with { Skin = Brown, Iris = 0x3A2014, Brow = 0x1A1214, Jaw = 1.2f, Eyes = 0.92f },
            Mood.Welcome, Build.Man,
            p => { p.Hair(0x1A1214).Cap(0.7f, 0.04f, groove: 0).Done(); p.Head.HardHat(new(0xE8362A) { Gloss = 0.6f });
                p.Head.Moustache(0x1A1214, 0.32f, 0.09f); p.Body.Shirt(Cloth(0x3A3A48)); p.Body.Band(Cloth(0xFFD23C), -1.40f, 0.10f, 0.12f);
                }),
        new("morgan", Man with { Skin = Olive, Iris = 0x4A6A3A, Brow = 0x2E2020, Stubble = 0.7f, Chin = 1.12f,
            Jaw = 0.98f, Slant = 0.045f }, Mood.Sly, Build.Man,
            p => { p.Hair(0x2E2020).Long(1.5f).Done(0.42f); p.Head.Bandana(Dots(0xD8343C, 0xFFF6E6, 0.24f)); p.Head.Goatee(0x2E2020);
                p.Head.Moustache(0x2E2020, 0.32f, 0.07f, 0.5f); p.Head.Earrings(Gold, 0.10f); p.Body.Shirt(Cloth(0xFFF6E6), 0.5f, 0.6f); }),
        new("inspector", Man with { Skin = Pale, Brow = 0x4A3A34, Nose = 1.35f, NoseLength = 1.3f, Age = 0.4f,
            Iris = 0x5A7A8A, Jaw = 1.0f, Chin = 1.16f, Eyes = 0.85f, Slant = 0 }, Mood.Stern with { Skew = 0.05f }, Build.Man,
            p => { p.Hair(0x4A3A34).Cap(0.7f).Done(0.5f); p.Head.Fedora(Cloth(0x6A6258), Cloth(0x2E2A30)); p.Body.Shirt(Cloth(0xFFFFFF));
                p.Body.Jacket(Cloth(0xC8A870), Cloth(0xB89860)); p.Body.Collar(Cloth(0xFFFFFF)); p.Body.Tie(Cloth(0x8A2E3A)); }),
        new("marcus", Man with { Skin = Brown, Iris = 0x3A2014, Brow = 0x1E1618, Jaw = 1.02f, Chin = 1.1f },
            Mood.Thrilled, Build.Man,
            p => { p.Hair(0x2A1C1A).Curly(0.17f, 0.12f, 0.66f).Done(); p.Head.Headband(Rings(0x3CA8F0, 0xFFFFFF, 0.13f), 0.56f);
                p.Body.Shirt(Cloth(0x3CA8F0), 0.56f, 0.4f); }),
        new("nana", Woman with { Skin = Dark, Age = 0.9f, Brow = 0xB8B4B8, Iris = 0x4A2A16, Lips = 0xB04A50 },
            Mood.Laugh, Build.Stout,
            p => { p.Hair(0xC8C6D0).Curly(0.19f, 0.14f).Done(); p.Head.Earrings(new(0xFFFAF0) { Gloss = 0.6f }, 0.06f);
                p.Body.Shirt(Dots(0x3A8A5A, 0xFFE890, 0.26f)); }),
        new("lucia", Woman with { Skin = Olive, Iris = 0x5A3A20, Brow = 0x2A1C1E, Lips = 0xE04070, LipColour = 0.8f,
            Jaw = 0.92f, Slant = 0.045f }, Mood.Welcome with { Wink = true }, Build.Woman,
            p => { p.Hair(0x3A2224).Tail().Done(); p.Head.Earrings(new(0xFF5AA0) { Gloss = 0.6f }, 0.12f);
                p.Body.Shirt(Cloth(0xFFE24A), 0.6f, 0.4f); }),
        new("professor", Man with { Skin = Pale, Age = 0.8f, Brow = 0xE8E8EC, BrowWeight = 2, Iris = 0x5A8AB0,
            Jaw = 0.92f, Chin = 1.1f, Nose = 1.4f, NoseLength = 1.3f }, Mood.Thrilled, Build.Man,
            p => { p.Hair(0xF0F0F4).Cap(0.85f, 0.05f).Curls(44, 0.23f, 0.22f,
                q => MathF.Abs(q.X) > 0.55f && q.Z < 0.35f && q.Y > -0.45f).Done(); p.Head.Glasses(new(0x3A3A48), 1.0f);
                p.Body.Shirt(Cloth(0xFFFFFF)); p.Body.Jacket(Cloth(0x7A5A3A), Cloth(0x6A4A2E)); p.Body.BowTie(Cloth(0x3A8A8A)); }),
        new("pip", Child with { Skin = Brown, Iris = 0x3A2014, Brow = 0x1E1618 }, Mood.Laugh, Build.Woman,
            p => { p.Hair(0x241A1A).Cap(0.74f, 0.05f, groove: 0).Done(); p.Head.PartyHat(Rings(0xFF5A7A, 0xFFE24A, 0.26f), new(0x5CC8F0));
                p.Body.Shirt(Cloth(0x8A5CE0)); }),
        new("dusty", Woman with { Skin = Rosy, Brow = 0x8A4A28, Iris = 0x4A8A6A, Freckles = 0.5f, Jaw = 1.02f,
            Chin = 1.08f, Lids = 0.9f }, Mood.Proud, Build.Woman,
            p => { p.Hair(0xA85A30).Long(1.9f).Done(0.5f); p.Head.Fedora(Cloth(0xF4E4C4), Cloth(0x8A4A2E)); p.Body.Shirt(Cloth(0x4A80C0));
                p.Body.Scarf(Dots(0xE0403C, 0xFFFFFF, 0.18f), 0.1f); }),
        new("grad", Woman with { Skin = Tan, Iris = 0x3A2420, Brow = 0x1E1618, Eyes = 1.08f, Jaw = 0.94f },
            Mood.Thrilled, Build.Woman,
            p => { p.Hair(0x241C20).Long(1.7f).Done(0.5f); p.Head.Mortarboard(Cloth(0x2A3050)); p.Body.Shirt(Cloth(0x2A3050), 0.42f, 0.3f);
                p.Body.Band(Cloth(0xFFFFFF), -1.36f, 0.08f, 0.07f); }),
        new("skye", Woman with { Skin = Pale, Iris = 0x4AA0C8, Brow = 0x3A9A8C, Lips = 0xE0607A }, Mood.Sly,
            Build.Woman,
            p => { p.Hair(0x5CD0B8).Plaits(0.8f).Done(0.78f); p.Head.Goggles(new(0xFF6A3C), FaceWear.Tinted(0x2E6AA8));
                p.Body.Shirt(Cloth(0xFF6A3C), thick: 0.1f); p.Body.Band(Cloth(0x2E6AA8), -1.36f, 0.14f, 0.14f); }),
        new("diego", Man with { Skin = Olive, Iris = 0x4A2E1A, Brow = 0x241A1A, Stubble = 0.5f, Jaw = 1.12f,
            Chin = 1.08f }, Mood.Welcome, Build.Man,
            p => { p.Hair(0x241A1A).Parted(1.1f).Done(); p.Head.Beard(0x241A1A, 0.05f); p.Body.Shirt(Cloth(0x2E9A5A), 0.4f, 0.3f);
                p.Body.Collar(Cloth(0xFFFFFF)); }),
        new("jolly", Man with { Skin = Rosy, Jaw = 1.2f, Cheeks = 1.4f, Blush = 1.8f, Brow = 0x4A2A1E, Iris = 0x4A7AB0,
            Width = 1.06f, Chin = 0.94f }, Mood.Laugh, Build.Stout,
            p => { p.Hair(0x4A2A1E).Cap(0.72f, 0.09f).Done(0.5f); p.Head.BaseballCap(Cloth(0x3C9CEB), Cloth(0x2A6AB0));
                p.Body.Shirt(Rings(0xFFFFFF, 0xFF7A4A, 0.3f)); }),
        new("queen", Woman with { Skin = Pale, Iris = 0x5A5AB8, Brow = 0x8A5A30, Lips = 0xD83A56, LipColour = 0.85f,
            Jaw = 0.9f, Slant = 0.045f, Lashes = 1.4f, Nose = 0.85f }, Mood.Proud, Build.Woman,
            p => { p.Hair(0xE0A850).Long(1.8f).Done(0.72f); p.Head.Crown(); p.Head.Earrings(Gold, 0.09f);
                p.Body.Shirt(Silk(0xD83A5C), 0.5f, 0.3f); p.Body.Scarf(Dots(0xFFFFFF, 0x3A2A38, 0.16f), 0.1f); }),
        new("baron", Man with { Skin = Rosy, Age = 0.5f, Brow = 0x8A8488, BrowWeight = 1.6f, Iris = 0x4A7A9A, Nose = 1.35f,
            Cheeks = 1.2f }, Mood.Proud, Build.Stout,
            p => { p.Hair(0x9A949C).Cap(0.7f).Done(0.5f); p.Head.TopHat(Silk(0x5A3A9A), Gold); p.Head.Moustache(0x9A949C, 0.40f, 0.09f, 0.9f);
                p.Body.Shirt(Cloth(0xFFFFFF)); p.Body.Jacket(Silk(0x5A3A9A), Gold); p.Body.Collar(Cloth(0xFFFFFF)); p.Body.BowTie(Gold); }),
    ];

    /// <summary>The avatar of players who haven't chosen one: head and shoulders in a single pale blue.</summary>
    private static Figure Placeholder()
    {
        var (figure, material) = (new Figure(), new FigureMaterial(0xD6E4F4) { Soft = 0.6f });
        figure.Add(Shape.Ball(new(0, 0.05f, 0), new System.Numerics.Vector3(0.78f, 0.88f, 0.8f)), material);
        figure.Add(Shape.Melt(0.4f, Shape.Limb(new(0, -0.9f, -0.1f), new(0, -1.4f, -0.1f), 0.30f, 0.40f),
            Shape.Ball(new(0, -2.2f, -0.1f), new System.Numerics.Vector3(1.25f, 0.86f, 0.6f))), material);
        return figure;
    }
}
