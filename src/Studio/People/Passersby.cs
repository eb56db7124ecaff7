using static Harborside.Studio.Fabric;

namespace Harborside.Studio;

/// <summary>The pedestrians who walk through the town.</summary>
public sealed class Passersby : ICatalogue
{
    public IEnumerable<IStudioWork> Works => All.SelectMany(MovingObject.Pedestrian);

    private static readonly Face Woman = new() { LipColour = 0.7f, Eyes = 1.1f };
    private static readonly Face Man = new()
    {
        Lashes = 0.2f,
        LipColour = 0.2f,
        BrowWeight = 1.6f,
        Jaw = 1.06f,
        Nose = 1.25f,
        Eyes = 1.06f
    };

    private static readonly Pedestrian[] All =
    [
        new("formClerk", Man with { Brow = 0x4A2E1E },
            h => new Hair(h, 0x6A3E22).Parted(1.1f).Done(), Cloth(0x3A6AB8), Cloth(0x2E3A5C))
            { Rest = Rest.Look, Carry = w => w.Briefcase(0x9A5A30) },
        new("twoBagShopper", Woman with { Skin = 0xA0643E, Brow = 0x1E1416 },
            h => new Hair(h, 0x2A1C1A).Curly(0.24f, 0.22f).Done(), Cloth(0xFFC93C), Cloth(0xE8503C))
            { Rest = Rest.Look, Skirt = true, Sleeves = 0.3f, Shoes = 0xE8503C,
                Carry = w => { w.Bag(w.LeftHand, 0x2FA89C); w.Bag(w.RightHand, 0xE9508C); } },
        new("lapRunner", Woman with { Skin = 0xF9C4A0 },
            h => { new Hair(h, 0xD8924A).Tail().Done(); h.Headband(Cloth(0xFFFFFF)); }, Cloth(0xFF4A7A), Cloth(0x2E3050))
            { Stride = 1.7f, Sleeves = 0, Stoop = 0.14f, Shoes = 0x5CE0C8 },
        new("balloonGirl", Woman with { Eyes = 1.25f, Nose = 0.8f, Skin = 0xFCD8BC, Freckles = 1 },
            h => new Hair(h, 0xE0702E).Bunches().Done(), Rings(0xFFFFFF, 0x3CA8D8, 0.4f), Cloth(0x5A5ACF))
            { Rest = Rest.Wave, Size = 0.74f, Skirt = true, Sleeves = 0.3f, Shoes = 0xE8403E, Carry = w => w.Balloon(0xF0403C) },
        new("grandpaSoon", Man with { Age = 1, Brow = 0xE4E0DC, Skin = 0xF9C4A0 },
            h => { new Hair(h, 0xF0ECE8).Wreath().Done(); h.Moustache(0xF0ECE8, 0.36f, 0.13f); }, Cloth(0x8A6A4A), Cloth(0x5A5A6A))
            { Rest = Rest.Sit, Stride = 0.6f, Stoop = 0.26f, Size = 0.95f, Carry = w => w.Cane() },
        new("lostTourist", Man with { Skin = 0xF9B898, Blush = 2 },
            h => { new Hair(h, 0xB8783C).Cap(0.7f).Done(0.5f); h.StrawHat(Cloth(0xE8403E)); }, Dots(0x2FB0C8, 0xFFE24A, 0.4f),
                Cloth(0xF2DCA8))
            { Rest = Rest.Look, Sleeves = 0.35f, Legs = 0.5f, Stout = 1.25f, Shoes = 0xA8744A, Carry = w => w.Camera() },
        new("hettysNephew", Man with { Skin = 0xC98C5C, Stubble = 0.7f },
            h => { new Hair(h, 0x2A1C18).Cap(0.7f).Done(0.5f); h.HardHat(new(0xFFC21E) { Gloss = 0.5f }); }, Cloth(0xFF7A2E),
                Cloth(0x3E5A94))
            { Rest = Rest.Look, Stout = 1.12f, Carry = w => w.Toolbox() },
        new("gentleNurse", Woman with { Skin = 0x7A4A30, Brow = 0x140E10 },
            h => new Hair(h, 0x1E1618).Knot().Done(), Cloth(0x58C8D0), Cloth(0x58C8D0))
            { Rest = Rest.Wave, Sleeves = 0.35f, Shoes = 0xFFFFFF },
        new("lateStudent", Woman with { Skin = 0xE2AC7C },
            h => { new Hair(h, 0x3A2420).Long(1.6f).Done(); h.Headphones(new(0xFFFFFF), new(0xFF5A7A)); }, Cloth(0x9A62E8), Cloth(0x4A6AA8))
            { Shoes = 0xFFFFFF, Carry = w => w.Backpack(0xFFB52E) },
        new("doughnutChef", Man with { Cheeks = 1.2f, Brow = 0x5A3A24 },
            h => { new Hair(h, 0x5A3A24).Cap(0.7f).Done(0.5f); h.ChefHat(); h.Moustache(0x5A3A24, 0.36f, 0.12f); }, Cloth(0xFFFFFF),
                Cloth(0x4A4E5C))
            { Rest = Rest.Sit, Stout = 1.3f },
        new("ladyWithDog", Woman with { Skin = 0xFAD4B0, Lips = 0xE03A50 },
            h => { new Hair(h, 0x241C24).Bob().Done(0.55f); h.Beret(Cloth(0xE8405A)); }, Cloth(0xE8405A), Cloth(0x2E2A40))
            { Rest = Rest.Wave, Skirt = true, Shoes = 0xE8405A, Carry = w => w.Dog(0xD89A58) },
        new("capBoy", Man with { Eyes = 1.25f, Nose = 0.8f, Skin = 0x9A5E3C, BrowWeight = 1, Jaw = 0.95f },
            h => { new Hair(h, 0x241A1A).Curly(0.17f, 0.10f).Done(0.5f); h.BaseballCap(Cloth(0x3C9CEB), Cloth(0xFFFFFF)); },
                Cloth(0x62C52E), Cloth(0x4A6AA8))
            { Rest = Rest.Wave, Size = 0.72f, Legs = 0.5f, Sleeves = 0.35f, Stride = 1.2f, Shoes = 0xFFFFFF },
        new("mazeGardener", Woman with { Skin = 0xC98C5C },
            h => new Hair(h, 0x4A2A1E).Plaits(0.6f).Done(), Check(0xFFFFFF, 0xE8503C, 0.4f), Cloth(0x3F8F54))
                { Rest = Rest.Sit, Legs = 1, Shoes = 0xFFC93C },
        new("ottilie", Woman with { Skin = 0xFAD4B0, Brow = 0x8A8078, Age = 0.4f, Blush = 2 },
            h => { new Hair(h, 0xC8C0B8).Knot().Done(0.5f); h.Peaked(Cloth(0xE8403E), new(0x2C4C9A), Gold); }, Cloth(0xE8403E),
                Cloth(0x2C4C9A))
            { Rest = Rest.Wave, Skirt = true, Shoes = 0x5A3420, Carry = w => w.MailSack() },
    ];
}
