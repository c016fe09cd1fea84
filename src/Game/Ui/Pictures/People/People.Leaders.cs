using static Verdanova.Game.Paint;
using static Verdanova.Game.PersonShape;

namespace Verdanova.Game;

// The leaders of the factions, who also guide new players.
static partial class People
{
    /// <summary>In the order of <see cref="QVFaction"/>.</summary>
    public static readonly Person[] Leaders =
    [
        // Rozor Vuz, of the Gaians
        new()
        {
            Skin = Honey, Turn = 14, Lean = 4, Age = 0.7f, Temples = 17, Cheeks = 17, Jaw = 13, Chin = 5.8f, Length = 26,
            Neck = 8.4f, Iris = Moss,
            Eyes = new(Size: 4.8f, Open: 0.82f, Fold: 0.8f, Slant: 0.7f, Squint: 0.4f),
            Brow = new(Thick: 1.2f, Arch: 1.8f, Height: 6.6f, Worry: 0.4f), Nose = new(10, 3.9f),
            Mouth = new(Width: 6, Full: 2, Smile: 1.8f, Smirk: 0.4f, At: 17),
            Body = new(Pine, 39, 44, Neckline: "C10 50 -10 50 -12 33"),
            BackHair =
            [
                Form(Ink,
                    "M0 -35 C18 -36 25 -22 24 -4 C23 14 28 26 30 40 C24 48 14 46 12 36 H-14 C-16 48 -28 50 -32 42 "
                    + "C-26 28 -22 14 -23 -4 C-24 -22 -18 -34 0 -35 Z"),
                Line(Slate, 0.9f, "M20 6 C21 20 25 32 25 42 M-19 10 C-20 24 -25 34 -27 42"),
            ],
            FrontHair =
            [
                Form(Ink,
                    "M-19 12 C-24 -6 -21 -28 -3 -34 C14 -37 24 -25 21 -4 C20.6 4 20 8 19 12 C18.6 0 15 -9 8 -15 "
                    + "C4 -18 1 -20 -2 -23 C-7 -15 -16 -10 -17.4 0 Z"),
                Line(Slate, 0.8f, "M-2 -23 C2 -30 9 -31 15 -25 M2 -19.6 C8 -24 14 -22 18 -14"),
                Line(Moss, 1, "M-16 -22 C-10 -29 0 -33 10 -31"),
                Form(Leaf,
                    "M-16 -22 C-21 -23 -25 -20 -26 -16 C-21 -15 -17 -17 -16 -22 Z M-12 -26 C-16 -30 -21 -30 -24 -27 "
                    + "C-21 -23.6 -16 -23 -12 -26 Z M-6 -29.4 C-8 -34 -13 -36 -17 -34 C-15 -30 -11 -28 -6 -29.4 Z M0 -31 "
                    + "C0 -36 -3 -39.4 -7.4 -39.6 C-7.4 -35 -4.6 -31.6 0 -31 Z M7 -31 C9 -35.6 7.4 -40 3.6 -42 "
                    + "C1.8 -38 3 -33.4 7 -31 Z"),
            ],
            Clothes =
            [
                Form(Moss,
                    "M-14 32 C-28 36 -36 42 -38 54 C-22 50 -8 56 0 70 C8 56 22 50 38 54 C36 42 28 36 14 32 "
                    + "C11 50 -11 50 -14 32 Z"),
                Line(Leaf, 1, "M-30 48 C-20 46 -6 52 0 62 C6 52 20 46 30 48"),
                Form(Leaf, "M0 62 C-6 64 -8 71 -5 77 C-1 79 3 78 5 75 C7 70 5 64 0 62 Z"),
                Line(Moss, 0.9f, "M0 64 V84"),
            ],
        },
        // Duvu Duzerur, of the Sons
        new()
        {
            Skin = Peach, BrowColor = Chestnut, Turn = -13, Nod = 2, Age = 1, Temples = 18.2f, Cheeks = 18.4f, Jaw = 17, Chin = 9,
            Length = 26.6f, Neck = 14, Iris = Slate,
            Eyes = new(Size: 4.5f, Open: 0.75f, Squint: 0.5f), Brow = new(Thick: 2.4f, Arch: 1.2f, Height: 6, Worry: 0.3f),
            Nose = new(11, 5.2f, 1), Mouth = new(Width: 6.4f, Smile: 1.6f, At: 18),
            Body = new(Slate, 45, 39),
            FrontHair =
            [
                Curls(Chestnut, 5,
                    "M-18.6 4 C-23 -8 -22 -27 -10 -33 C-2 -36 8 -36 14 -32 C23 -26 23 -8 18.6 4 C18 -6 16 -12 12 -16 "
                    + "C4 -19.6 -4 -19.6 -12 -16 C-16 -12 -18 -6 -18.6 4 Z"),
                Line(Umber, 3.4f, "M-21 -21 C-10 -24.6 10 -24.6 21 -21"),
                Form(Copper, "M-8.6 -30.6 A7.4 7 0 1 1 -8.7 -30.6 Z M8.6 -30.6 A7.4 7 0 1 1 8.5 -30.6 Z"),
                Flat(Pine, "M-8.6 -28.6 A5.4 5 0 1 1 -8.7 -28.6 Z M8.6 -28.6 A5.4 5 0 1 1 8.5 -28.6 Z"),
                Line(Sea, 1, "M-11.6 -22.6 L-8 -26 M5.6 -22.6 L9.2 -26"),
            ],
            Face =
            [
                Curls(Chestnut, 4.4f,
                    "M0 14 C-5 12.4 -9 14.6 -11 18 C-15 15 -18 10 -19 3 C-22 16 -20 28 -13 36 C-8 41 8 41 13 36 "
                    + "C20 28 22 16 19 3 C18 10 15 15 11 18 C9 14.6 5 12.4 0 14 Z M-5.6 18.6 C-2 17 2 17 5.6 18.6 "
                    + "C4 22 -4 22 -5.6 18.6 Z"),
            ],
            Clothes =
            [
                Form(Leather, "M-27 42 L-18 37 L-16 58 H16 L18 37 L27 42 L30 112 H-30 Z"),
                Line(Gold, 3, "M-22 46 V46.1 M22 46 V46.1"),
                Line(Umber, 1, "M-16 62 H16 M-14 74 H14 V92 H-14 Z"),
                Line(Silver, 2, "M-6 74 V66 M-1 74 V64"),
                Form(Silver, "M4 74 V67 L1.6 64 C1 60 9 60 8.4 64 L6.6 67 V74 Z"),
            ],
        },
        // Vevir al-Zudadar, of UNSA
        new()
        {
            Skin = Cocoa, Turn = 12, Nod = -5, Age = 0.4f, Temples = 17, Cheeks = 17, Jaw = 13.8f, Chin = 6.6f, Length = 26.4f,
            Neck = 9,
            Eyes = new(Size: 4.8f, Open: 0.9f, Slant: 0.6f, LookY: -0.3f), Brow = new(Thick: 1.5f, Arch: 1.7f, Height: 6.4f),
            Nose = new(10.8f, 4.3f, 1), Mouth = new(Width: 6.6f, Full: 2, Smile: 2, Open: 1.6f, At: 17),
            Body = new(Snow, 44, 43, Neckline: "C10 42 -10 42 -12 33"),
            Behind =
            [
                Flat(Sky.WithAlpha(0.12f),
                    "M0 -47 C30 -47 42 -26 42 -4 C42 16 34 32 24 42 H-24 C-34 32 -42 16 -42 -4 C-42 -26 -30 -47 0 -47 Z"),
            ],
            FrontHair =
            [
                Form(Snow,
                    "M-18.8 10 C-22 -6 -20 -27 -6 -32.4 C10 -36 22 -26 20 -6 L18.8 10 C18.4 -2 17 -10 12.6 -14.6 "
                    + "C5 -18 -5 -18 -12.6 -14.6 C-17 -10 -18.4 -2 -18.8 10 Z"),
                Form(Navy, "M-4 -16.6 C-5 -24 -4 -30 -3 -33.4 H4 C5 -30 5 -24 4 -16.6 Z"),
                Form(Slate, "M-21 -3 C-25 -2 -25 8 -21 9 C-18 9.4 -17.4 7 -17.4 3 C-17.4 -1 -18 -3.4 -21 -3 Z"),
                Line(Slate, 1, "M-21 8 C-20 15 -14 19 -8.6 19.4"),
                Line(Ink, 2.2f, "M-8.6 19.4 H-7.4"),
            ],
            Clothes =
            [
                Form(Sea, "M-30 36 C-26 50 26 50 30 36 L32 46 C27 61 -27 61 -32 46 Z"),
                Form(Silver, "M-30 36 C-26 50 26 50 30 36 C25 43 12 45 0 45 C-12 45 -25 43 -30 36 Z"),
                Form(Slate, "M-18 68 H18 V92 H-18 Z"),
                Line(Sky, 1.2f, "M-12 75 H2 M-12 80 H-2 M-12 85 H0"),
                Line(Brick, 5, "M10 77 V77.1"),
                Line(Gold, 3, "M10 86 V86.1"),
                Line(Ash, 2.4f, "M-18 76 C-28 78 -30 90 -29 112 M18 76 C28 78 30 90 29 112"),
            ],
            Front =
            [
                Line(Sky, 1, "M-24 42 C-34 32 -42 16 -42 -4 C-42 -26 -30 -47 0 -47 C30 -47 42 -26 42 -4 C42 16 34 32 24 42"),
                Line(White.WithAlpha(0.8f), 1.6f, "M-35 -14 C-32 -28 -24 -37 -12 -40.4 M-36 -4 V-7"),
            ],
        },
        // Viduve Rorezu, of Horizon
        new()
        {
            Skin = Cocoa, BrowColor = Silver, Turn = -16, Nod = -4, Lean = 2, Age = 1.2f, Temples = 17.4f, Cheeks = 16.4f,
                Jaw = 14,
            Chin = 7, Length = 28, Neck = 10,
            Eyes = new(Open: 0.62f, Slant: 0.8f, Squint: 0.3f), Brow = new(Thick: 1.7f, Arch: 2, Height: 6.2f, Raised: -1.6f),
            Nose = new(11.6f, 4.6f, 1.2f), Mouth = new(Width: 6.2f, Full: 1.9f, Smile: 0.6f, Smirk: 1.8f, At: 18.6f),
            Body = new(Coal, 44, 41, Neckline: "L0 60 L-12 33"),
            FrontHair =
            [
                Form(Silver,
                    "M-18.4 0 C-22 -10 -23 -24 -15 -31 C-6 -39 12 -39 19 -31 C25 -24 23 -10 18.4 0 C18 -8 16.6 -14 13 -19 "
                    + "C6 -23 -2 -22 -8 -19 C-14 -16 -17.6 -8 -18.4 0 Z"),
                Line(Ash, 0.9f, "M-14 -17 C-14 -25 -6 -32 4 -34 M-6 -20 C-3 -27 5 -31 14 -30 M4 -21.6 C8 -26 13 -27 19 -24"),
            ],
            Face =
            [
                Form(Silver,
                    "M0 15 C-3 14 -6.4 15.4 -8.4 19 C-5.4 17.8 -2.6 17.4 0 16.8 C2.6 17.4 5.4 17.8 8.4 19 "
                    + "C6.4 15.4 3 14 0 15 Z M-2.2 22 C-4 24 -3.8 27 -1.8 29.8 C-0.6 31.2 0.6 31.2 1.8 29.8 "
                    + "C3.8 27 4 24 2.2 22 C1 22.8 -1 22.8 -2.2 22 Z"),
            ],
            Clothes =
            [
                Form(Snow, "M-11 33 L-7 36.5 C-3 39.5 3 39.5 7 36.5 L11 33 L0 64 Z"),
                Form(Gold, "M-3.4 39 H3.4 L2 43.6 L5 62 L0 70 L-5 62 L-2 43.6 Z"),
                Form(Ink,
                    "M-12 31 C-20 35 -24 39 -25 46 L-17 50 L-21 55 L0 82 V62 C-7 54 -11 42 -12 31 Z M12 31 "
                    + "C20 35 24 39 25 46 L17 50 L21 55 L0 82 V62 C7 54 11 42 12 31 Z"),
                Line(Slate, 1, "M0 82 V112 M16 62 H29"),
                Form(Gold, "M18 62 L20 54 L24 58 L27 53 L29 62 Z"),
                Line(Gold, 2.4f, "M0 90 V90.1"),
            ],
        },
        // The unknown leader of the Institute
        new()
        {
            Skin = Porcelain, BrowColor = Ink, Turn = 8, Nod = 5, Temples = 16.8f, Cheeks = 16, Jaw = 12.4f, Chin = 5.2f,
            Length = 27, Neck = 8, Iris = Plum,
            Eyes = new(Size: 4.7f, Open: 0.85f, Slant: 0.9f, LookY: -0.6f), Brow = new(Thick: 1.1f, Arch: 1.7f, Height: 6.6f),
            Nose = new(10.6f, 3.6f, 0.6f), Mouth = new(Width: 5.4f, Full: 1.9f, Smile: 0.7f, Smirk: 0.9f, At: 17.8f),
            Body = new(Plum, 42, 44),
            BackHair =
            [
                Form(Plum, "M0 -44 C24 -44 33 -24 31 0 C30 18 26 30 20 38 H-20 C-26 30 -30 18 -31 0 C-33 -24 -24 -44 0 -44 Z"),
                Flat(Night, "M0 -35 C18 -35 25 -18 24 0 C23 14 20 26 14 34 H-14 C-20 26 -23 14 -24 0 C-25 -18 -18 -35 0 -35 Z"),
            ],
            FrontHair =
            [
                Form(Ink,
                    "M-18.4 8 C-22 -8 -18 -26 -2 -30 C12 -32 22 -20 18.4 8 C18.6 -4 15 -13 8 -17 C0 -15 -12 -14 -18.4 8 Z"),
                Line(Slate, 0.8f, "M8 -17 C4 -24 -4 -26 -10 -22"),
            ],
            Face =
            [
                Flat(Sky.WithAlpha(0.26f),
                    "M-18.4 -5.4 H18.4 L17 4 C14 7.6 6 7.8 3 3.8 C1.6 2.2 -1.6 2.2 -3 3.8 C-6 7.8 -14 7.6 -17 4 Z"),
                Line(Sky, 0.9f, "M-18.4 -5.4 H18.4 L17 4 C14 7.6 6 7.8 3 3.8 C1.6 2.2 -1.6 2.2 -3 3.8 C-6 7.8 -14 7.6 -17 4 Z"),
                Line(White.WithAlpha(0.8f), 0.7f, "M5 -2.4 H9 M5 -0.4 H12 M-13 3.6 L-9 -3.6"),
            ],
            Clothes =
            [
                Form(Plum,
                    "M-21 26 C-28 33 -34 37 -38 46 C-22 50 -8 60 0 78 C8 60 22 50 38 46 C34 37 28 33 21 26 "
                    + "C18 42 8 52 0 56 C-8 52 -18 42 -21 26 Z"),
                Line(Sky, 1, "M-21 28 C-18 43 -8 53 0 57 C8 53 18 43 21 28"),
                Line(Night, 1, "M0 80 V112"),
                Form(Navy, "M0 60 L7 64 V72 L0 76 L-7 72 V64 Z"),
                Line(Sky, 0.9f, "M0 64 A4 4 0 1 1 -0.1 64 Z M0 60 V56"),
            ],
        },
    ];
}
