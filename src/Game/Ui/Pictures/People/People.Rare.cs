using static Verdanova.Game.Paint;
using static Verdanova.Game.PersonShape;

namespace Verdanova.Game;

// The rare governors.
static partial class People
{
    /// <summary>In the order of <see cref="QVGovernorType"/>, starting with <see cref="QVGovernorType.Rare1"/>.</summary>
    public static readonly Person[] Rare =
    [
        // Makuahanai "Duke" Kalama
        new()
        {
            Skin = Amber, BrowColor = Silver, Turn = -14, Lean = -4, Age = 1.6f, Temples = 17.5f, Cheeks = 17.4f, Jaw = 15.4f,
            Chin = 8, Length = 27, Neck = 11,
            Eyes = new(Open: 0.6f, Squint: 0.8f, LookX: -0.6f), Brow = new(Thick: 1.8f, Arch: 1.6f, Worry: 0.8f),
            Nose = new(10.5f, 5), Mouth = new(Width: 7, Smile: 2.4f, Open: 2, At: 18.6f),
            Body = new(Teal, 43, Neckline: "L-1 54 L-12 33"),
            Behind =
            [
                Form(Sand, "M32 -52 C45 -36 48 2 44 74 H16 C13 2 18 -36 32 -52 Z"),
                Line(Brick, 1.4f, "M31.6 -48 C32 -20 32 30 31 72"),
                Line(Brick, 3.4f, "M16.4 2 H44"),
            ],
            BackHair = [Form(Ash, "M-19 -12 C-24 4 -24 18 -18 32 C-12 38 -8 30 -8 20 H8 C12 26 16 22 19 -12 Z")],
            FrontHair =
            [
                Form(Silver,
                    "M-18.6 4 C-23 -12 -20 -30 -4 -34 C10 -37 22 -28 20 -10 C20 -4 19.6 0 18.6 4 C18 -7 15 -16 4 -20 "
                    + "C-8 -21 -16 -14 -17.4 -4 Z"),
                Line(Ash, 0.8f, "M-14 -14 C-12 -24 -4 -30 6 -31 M-4 -20 C2 -25 10 -26 16 -21"),
                Form(Ink,
                    "M-15.6 -26 C-11 -30 -5 -30 -2 -26.6 C-0.6 -27.2 0.6 -27.2 2 -26.6 C5 -30 11 -30 15.6 -26 "
                    + "C16 -20 12 -17.4 8.6 -17.4 C4.6 -17.4 2.4 -20 1.6 -23.6 H-1.6 C-2.4 -20 -4.6 -17.4 -8.6 -17.4 "
                    + "C-12 -17.4 -16 -20 -15.6 -26 Z"),
                Line(Sea, 0.9f, "M-12 -25 L-9 -21 M5 -25 L8 -21"),
            ],
            Face =
            [
                Form(Snow,
                    "M0 13 C-4 11.6 -8 13 -10 18.4 C-10.4 22 -9.6 24 -8.6 25 C-8 20 -5 17 0 16.4 C5 17 8 20 8.6 25 "
                    + "C9.6 24 10.4 22 10 18.4 C8 13 4 11.6 0 13 Z"),
            ],
            Clothes =
            [
                Form(Pine, "M-12 33 L-22 38 L-13 52 L-1 54 Z M12 33 L20 38 L11 52 L-1 54 Z"),
                Flat(Gold,
                    "M-36 48 C-32 44 -26 46 -25 52 C-30 54 -35 53 -36 48 Z M-30 62 C-26 57 -20 59 -18 65 "
                    + "C-24 68 -29 67 -30 62 Z M18 58 C22 54 28 56 29 62 C24 65 19 63 18 58 Z M30 46 C33 43 38 45 39 50 "
                    + "C35 52 31 51 30 46 Z"),
                Line(Ochre, 0.6f, "M-36 48 L-25 52 M-30 62 L-18 65 M18 58 L29 62 M30 46 L39 50"),
            ],
        },
        // Sofia Zevize Batma
        new()
        {
            Skin = Cocoa, Turn = 8, Age = 1.4f, Temples = 17, Cheeks = 16.6f, Jaw = 13, Chin = 6, Length = 27.5f, Neck = 8.4f,
            Iris = Ochre,
            Eyes = new(Size: 4.8f, Open: 0.82f, Slant: 0.8f), Brow = new(Thick: 1.5f, Arch: 1.6f, Height: 5.8f, Worry: -0.4f),
            Nose = new(11.5f, 4.2f, 1.4f), Mouth = new(Width: 6, Smile: 0.4f, Smirk: 0.8f, At: 18),
            Body = new(Brick, 37),
            BackHair = [Form(Ochre, "M-20 -18 C-26 -2 -25 18 -30 34 L-20 46 H20 L24 36 C22 20 24 0 20 -18 Z")],
            FrontHair =
            [
                Form(Ochre,
                    "M-19 12 C-23 -2 -24 -14 -18 -22 L18 -22 C24 -14 23 -2 19 10 C18.6 0 17.6 -9 14 -13 "
                    + "C6 -16.5 -6 -16.5 -14 -13 C-17.6 -9 -18.6 2 -19 12 Z"),
                Form(Ochre, "M14 -33 C22 -42 36 -40 36 -30 C36 -23 28 -20 20 -22 Z"),
                Line(Leather, 0.8f, "M20 -28 C26 -32 31 -32 34 -29"),
                Form(Ochre,
                    "M-21 -11 C-27 -24 -17 -40 2 -41 C20 -41 28 -25 21 -10 C16 -16 6 -18 -2 -17 C-10 -17 -17 -15 -21 -11 Z"),
                Line(Leather, 0.8f,
                    "M-20 -14 C-14 -26 2 -33 18 -33 M-16 -17 C-8 -25 8 -29 23 -26 M-8 -18 C2 -23 12 -23 22 -18 M-19 -22 "
                    + "C-12 -33 0 -38 10 -38"),
            ],
            Face = [Flat(Gold, "M-4.6 9 A0.8 0.8 0 1 1 -4.7 9 Z")],
            Clothes =
            [
                Form(Ochre, "M-19 30 C-12 42 8 44 20 32 C25 36 25 43 20 47 C8 55 -12 54 -22 46 C-26 41 -24 34 -19 30 Z"),
                Line(Leather, 0.8f, "M-20 36 C-10 47 10 48 22 38 M-18 43 C-8 51 8 51 18 45"),
            ],
            Front =
            [
                Form(Moss, "M-44 48 C-46 37 -41 30 -34 30 C-27 30 -22 37 -24 48 Z"),
                Line(Leaf, 0.7f, "M-39 32 C-41 37 -41 43 -40 47 M-34 31 V47 M-29 32 C-27 37 -27 43 -28 47"),
                Form(Rose, "M-34 30.5 C-39 29 -39 25 -36.4 24 C-36 20.6 -32 20.6 -31.6 24 C-29 25 -29 29 -34 30.5 Z"),
                Form(Copper, "M-45 46 H-23 L-27 74 H-41 Z"),
            ],
        },
        // Bom Pryde
        new()
        {
            Skin = Peach, Turn = -16, Lean = 4, Age = 0.4f, Temples = 18, Cheeks = 19.4f, Jaw = 17, Chin = 9, Length = 25,
            Neck = 12, Iris = Moss,
            Eyes = new(Open: 0.85f, Squint: 0.9f), Brow = new(Thick: 1.7f, Arch: 1.8f, Height: 6.6f),
            Nose = new(9, 4.6f, Tip: -0.8f), Mouth = new(Width: 7.6f, Full: 1.6f, Smile: 2.8f, Open: 2.6f, At: 16),
            BrowColor = Chestnut,
            Body = new(Slate, 44, 40),
            BackHair = [Curls(Chestnut, 5.4f, "M-20 -10 C-28 0 -27 16 -18 20 H18 C27 16 28 0 20 -10 Z")],
            FrontHair =
            [
                Curls(Chestnut, 4.4f,
                    "M-18.5 3 C-23 -8 -21 -20 -13 -24 H13 C21 -20 23 -8 18.5 3 C17 -5 16 -9 11 -13 C6 -8 1 -14 -4 -11 "
                    + "C-10 -8 -14 -12 -18.5 3 Z"),
                Form(Brick, "M-20 -14 C-20 -30 -11 -37 0 -37 C11 -37 20 -30 20 -14 C10 -20 -10 -20 -20 -14 Z"),
                Form(Brick,
                    "M2 -34 C-6 -44 -14 -45 -13 -38 C-12 -33 -4 -32 2 -34 Z M3 -34 C8 -46 17 -47 17 -40 "
                    + "C16.6 -34 9 -32 3 -34 Z M-1 -37 H6 V-30 H-1 Z"),
                Line(Snow, 2.2f, "M-12 -22 V-22.1 M-6 -28 V-28.1 M1 -23 V-23.1 M9 -28 V-28.1 M13 -21 V-21.1 M-14 -29 V-29.1"),
            ],
            Face =
            [
                Flat(Coal.WithAlpha(0.55f),
                    "M-14 8 C-11 6 -8 8 -9 11 C-10 13.4 -14 13 -15 11 Z M-1 -15 C3 -17 7 -15.6 6 -13.6 "
                    + "C4 -12.6 0 -12.8 -1 -15 Z"),
                Line(Copper, 0.9f, "M-6.4 6 V6.1 M-8.6 4.6 V4.7 M-4.4 7.6 V7.7 M5.6 6 V6.1 M8 5 V5.1 M10 7 V7.1 M7 8 V8.1"),
            ],
            Clothes =
            [
                Form(Leather, "M-22 38 L-15 36 L-12 52 H12 L15 36 L22 38 L24 72 H-24 Z"),
                Line(Umber, 0.9f, "M-9 58 H9"),
            ],
            Front =
            [
                Form(Silver, "M27 66 L34 30 C29 26 29 18 34 15 L35.4 22 L39.6 23 L43 17 C47 21 45.4 29 39.6 31.6 L33 68 Z"),
            ],
        },
        // Anyu Peratrovich
        new()
        {
            Skin = Tan, Turn = 10, Lean = -3, Temples = 17.6f, Cheeks = 18.8f, Jaw = 15.4f, Chin = 7, Length = 25, Neck = 9,
            Eyes = new(Open: 0.62f, Fold: 0, Slant: 0.9f, Squint: 0.7f), Brow = new(Thick: 1.2f, Arch: 1.5f, Height: 6.6f),
            Nose = new(8.8f, 4.3f), Mouth = new(Width: 6.4f, Smile: 2.2f, Full: 1.9f, At: 16),
            Body = new(Navy, 43, 43),
            BackHair =
            [
                Curls(Sand, 6, "M0 -39 C20 -39 28 -21 27 0 C26 17 18 29 0 32 C-18 29 -26 17 -27 0 C-28 -21 -20 -39 0 -39 Z"),
                Flat(Umber, "M0 -32 C17 -32 23 -18 22 0 C21 15 15 25 0 28 C-15 25 -21 15 -22 0 C-23 -18 -17 -32 0 -32 Z"),
            ],
            FrontHair =
            [
                Form(Ink,
                    "M-18.4 10 C-22 -6 -19 -26 0 -32 C19 -26 22 -6 18.4 10 C19 -4 14 -14 0.6 -23 C-13 -14 -19 -4 -18.4 10 "
                    + "Z"),
            ],
            Face =
            [
                Line(Slate, 0.75f, "M0 20.2 V23.8 M-2.2 20.1 L-2.7 23.4 M2.2 20.1 L2.7 23.4"),
                Flat(Brick.WithAlpha(0.35f), "M-13.5 7 C-11 4.6 -7.6 6 -8 9 C-9 11.6 -13.6 11 -13.5 7 Z"),
            ],
            Clothes =
            [
                Form(Wine, "M-10 48 H10 L12 72 H-12 Z"),
                Line(Snow, 1, "M-10 54 L-5 58 L0 54 L5 58 L10 54 M-11 62 L-5.5 66 L0 62 L5.5 66 L11 62"),
            ],
            Front =
            [
                Curls(Sand, 6,
                    "M-26 9 C-23 27 -11 37 0 37 C11 37 23 27 26 9 L21 8 C18 21 9 28.4 0 28.8 C-9 28.4 -18 21 -21 8 Z"),
            ],
        },
        // Yusuf Mardin
        new()
        {
            Skin = Olive, Turn = -22, Nod = 3, Lean = 9, Age = 1, Temples = 17.4f, Cheeks = 16.6f, Jaw = 14, Chin = 7,
            Length = 27.5f,
            Eyes = new(Open: 0), Brow = new(Thick: 2, Arch: 1.7f, Worry: 1.6f, Height: 6.6f), Nose = new(13, 4.8f, 2.6f, 0.8f),
            Mouth = new(Width: 6, Smile: 1.3f, At: 19),
            Body = new(Plum, 40, Neckline: "L-2 56 L-12 33"),
            Behind =
            [
                Form(Ash,
                    "M-30.2 -8 C-30.2 -10 -21.8 -10 -21.8 -8 V74 H-30.2 Z M-39.2 -26 C-39.2 -28 -30.8 -28 -30.8 -26 V74 "
                    + "H-39.2 Z M-48.2 -44 C-48.2 -46 -39.8 -46 -39.8 -44 V74 H-48.2 Z M21.8 -8 C21.8 -10 30.2 -10 30.2 -8 "
                    + "V74 H21.8 Z M30.8 -26 C30.8 -28 39.2 -28 39.2 -26 V74 H30.8 Z M39.8 -44 C39.8 -46 48.2 -46 48.2 -44 "
                    + "V74 H39.8 Z"),
                Line(Snow, 0.9f, "M-28.2 -5 V10 M-37.2 -23 V16 M-46.2 -41 V21 M23.8 -5 V10 M32.8 -23 V16 M41.8 -41 V21"),
                Flat(Night,
                    "M-28.6 18 L-26 11 L-23.4 18 Z M-37.6 24 L-35 17 L-32.4 24 Z M-46.6 29 L-44 22 L-41.4 29 Z M23.4 18 "
                    + "L26 11 L28.6 18 Z M32.4 24 L35 17 L37.6 24 Z M41.4 29 L44 22 L46.6 29 Z"),
            ],
            FrontHair =
            [
                Curls(Coal, 6,
                    "M-18 0 C-25 -10 -24 -28 -11 -34 C-2 -38 10 -37 16 -31 C25 -25 24 -10 18 0 C17 -7 16 -13 12 -16 "
                    + "C6 -21 -2 -18 -6 -20 C-12 -19 -16 -12 -18 0 Z"),
                Line(Ash, 1.4f, "M-17 -10 C-19 -15 -17 -20 -14 -22 M17 -8 C19 -13 18 -18 15 -21"),
            ],
            Face =
            [
                Form(Coal, "M0 15 C-4 13.6 -8 15 -9.6 20.4 C-6 19 -3 18.8 0 17.8 C3 18.8 6 19 9.6 20.4 C8 15 4 13.6 0 15 Z"),
                Flat(Ink.WithAlpha(0.25f),
                    "M-16 8 C-15 18 -10 25.4 -5 28 H5 C10 25.4 15 18 16 8 C14 15 11 18 8 21 C4 25 -4 25 -8 21 "
                    + "C-11 18 -14 15 -16 8 Z"),
            ],
            Clothes =
            [
                Form(Snow, "M-12 33 L-16 36 L-8 50 L-2 56 L8 48 L15 36 L12 33 L-2 53 Z"),
                Line(Silver, 1.3f, "M22 46 V54 M19 46 V51 C19 54 25 54 25 51 V46 M22 54 V62"),
            ],
        },
        // Ayzia Aoyama
        new()
        {
            Skin = Honey, BrowColor = Chestnut, Turn = 24, Nod = -9, Lean = -4, Temples = 16.8f, Cheeks = 16.8f, Jaw = 12.8f,
            Chin = 5.6f, Length = 25.6f, Neck = 8,
            Eyes = new(Size: 4.7f, Open: 0.9f, Fold: 0.9f, Slant: 0.8f, LookX: 0.8f, LookY: -0.7f),
            Brow = new(Thick: 1.3f, Arch: 1.4f, Height: 6.8f), Nose = new(9.4f, 3.8f, Tip: -0.5f),
            Mouth = new(Width: 6.2f, Smile: 2, Open: 1.2f, At: 16.6f),
            Body = new(Sea, 41, 41, Neckline: "L11 28 C5 34 -5 34 -11 28 L-12 33"),
            BackHair =
            [
                Form(Chestnut,
                    "M10 -30 C-4 -38 -18 -34 -28 -24 C-35 -18 -40 -18 -45 -22 C-42 -14 -40 -10 -34 -9 "
                    + "C-39 -6 -42 -2 -46 -2 C-40 4 -34 5 -27 2 C-31 7 -34 12 -40 14 C-30 17 -20 14 -14 10 L14 4 Z"),
                Line(Leather, 0.8f,
                    "M-12 -26 C-22 -20 -32 -14 -42 -17 M-14 -12 C-24 -4 -34 0 -43 -1 M-14 0 C-22 8 -28 11 -35 12"),
            ],
            FrontHair =
            [
                Form(Chestnut,
                    "M-18.6 6 C-23 -10 -20 -28 -5 -33 C9 -37 20 -28 19.6 -10 L18.4 -4 C17 -11 13 -16 8 -17 L3 -11 L0 -17 "
                    + "C-8 -17 -15 -11 -18.6 6 Z"),
                Line(Umber, 3, "M-20 -18 C-10 -21 10 -21 20 -18"),
                Form(Copper, "M-9 -27 A6.6 6.2 0 1 1 -9.1 -27 Z M8 -27 A6.6 6.2 0 1 1 7.9 -27 Z"),
                Flat(Night, "M-9 -25.4 A5 4.6 0 1 1 -9.1 -25.4 Z M8 -25.4 A5 4.6 0 1 1 7.9 -25.4 Z"),
                Line(Sky, 1, "M-12 -22 L-9 -24 M5 -22 L8 -24"),
            ],
            Face =
            [
                Flat(Brick.WithAlpha(0.4f),
                    "M-14 6 C-11 3.6 -7 5 -7.4 8 C-8.4 11 -14 10.4 -14 6 Z M14 6 C11 3.6 7 5 7.4 8 C8.4 11 14 10.4 14 6 Z "
                    + "M-1.6 6.4 H1.6 V9.4 H-1.6 Z"),
            ],
            Clothes =
            [
                Line(Teal, 1, "M-34 46 C-18 52 18 52 34 46 M-41 56 C-20 62 20 62 41 56"),
                Line(Slate, 1.2f, "M0 34 V70"),
            ],
            Front =
            [
                Line(Brick, 4, "M-26 40 C-10 46 10 58 22 70"),
                Line(Gold, 0.9f,
                    "M-24.6 39.4 L-22.4 43 M-18.4 41.6 L-16 45.6 M-12 44.4 L-9.4 48.6 M-5.8 47.6 L-3 52 M0.2 51.4 "
                    + "L3.2 55.8 M6 55.6 L9.2 60 M11.6 60.2 L15 64.4"),
            ],
        },
        // Yuna Freyja Song
        new()
        {
            Skin = Porcelain, BrowColor = Umber, Turn = -24, Nod = 6, Lean = -7, Temples = 16.6f, Cheeks = 16, Jaw = 12, Chin = 5,
            Length = 26, Neck = 7.6f, Iris = Moss,
            Eyes = new(Size: 4.7f, Open: 0.62f, Fold: 0.8f, Slant: 0.6f, LookX: -0.9f, LookY: 0.8f),
            Brow = new(Thick: 1, Arch: 1.3f, Height: 6.4f, Worry: 0.6f), Nose = new(10, 3.5f),
            Mouth = new(Width: 5.4f, Smile: 1, Full: 2),
            Body = new(Sand, 35, 44, Neckline: "C14 50 -14 50 -12 33"),
            BackHair =
            [
                Form(Umber, "M-20 -14 C-24 6 -24 24 -18 40 L-10 44 H10 C22 36 24 6 20 -14 Z"),
                Line(Straw, 0.9f, "M-16 16 C-18 28 -16 36 -12 42 M14 14 C17 26 14 36 10 42"),
            ],
            FrontHair =
            [
                Form(Umber, "M-19 8 C-22 -8 -19 -28 0 -32 C19 -28 22 -8 19 8 C18 -6 12 -15 1 -22 C-10 -15 -17 -6 -19 8 Z"),
                Line(Straw, 1.6f, "M4 -21 C10 -16 16 -8 17.6 0"),
                Curls(Umber, 7,
                    "M-21 -13 C-21 -30 -9 -37 0 -37 C9 -37 21 -30 21 -13 L16 -15 C15 -25 7 -30 0 -30 "
                    + "C-7 -30 -15 -25 -16 -15 Z"),
                Line(Straw, 0.8f, "M-18 -17 C-16 -29 -7 -34 0 -34 C7 -34 16 -29 18 -17"),
                Line(Moss, 0.9f,
                    "M-19 -18 C-22 -34 -8 -46 12 -44 M14 -30 C22 -36 27 -42 28 -50 M-17 -26 C-26 -32 -31 -38 -33 -46"),
                Form(Leaf,
                    "M12 -44 C15 -48 20 -48 24 -45 C20 -42 16 -41.6 12 -44 Z M0 -44.6 C1 -49 5 -51 9 -51 "
                    + "C8 -47 4.6 -44.6 0 -44.6 Z M-11 -40.6 C-13 -45 -11 -49 -8 -51.6 C-6.6 -47 -7.6 -43 -11 -40.6 Z "
                    + "M28 -50 C25 -46 26 -41 29 -38 C31 -42 31 -46 28 -50 Z M23 -39.6 C27 -40 31 -37 33 -33.6 "
                    + "C29 -32.6 25 -35 23 -39.6 Z M-33 -46 C-36 -42 -36 -37 -33 -34 C-30.4 -38 -30.4 -42 -33 -46 Z "
                    + "M-27 -34 C-31 -33.6 -35 -30 -36 -26.6 C-32 -26 -28 -29 -27 -34 Z"),
            ],
            Clothes = [Line(Moss, 1.2f, "M-15 46 C-6 53 8 53 16 45"), Line(Leather, 0.5f, "M-12 54 V70 M0 56 V70 M12 54 V70")],
        },
        // Pim Duzerur
        new()
        {
            Skin = Peach, BrowColor = Copper, Turn = 14, Lean = 6, Nod = -3, Temples = 17.4f, Cheeks = 17.2f, Jaw = 12.6f,
            Chin = 5.4f, Length = 23.6f, Neck = 7, Ears = 1.3f, Iris = Teal,
            Eyes = new(Size: 5.1f, Open: 1.2f, Apart: 8.7f), Brow = new(Thick: 1.4f, Arch: 1.6f, Height: 7.4f, Raised: 1.8f),
            Nose = new(8, 3.5f, Tip: -0.9f),
            Mouth = new(Width: 6.4f, Full: 1.4f, Smile: 1.4f, Smirk: 1.6f, Open: 1.6f, At: 14.8f),
            Body = new(Leather, 36, 43),
            FrontHair =
            [
                Form(Copper,
                    "M-18.5 3 C-22 -5 -25 -8 -26 -13 L-21.6 -14 L-25 -23 L-18 -23 C-18 -29 -14 -33 -10 -35 L-8 -31 "
                    + "L-2 -39 L2 -33 L11 -37 L11 -31 L20 -30 L18 -24 L25 -18 L20.6 -15 L22 -7 L18.5 3 C18 -5 17 -9 15 -12 "
                    + "L9 -9 L8 -14 L2 -9 L-2 -14 L-7 -8 L-10 -13 L-14.4 -8 Z"),
                Line(Ink, 3, "M-21 -19.6 C-10 -24 10 -24 21 -19.6"),
                Form(Slate, "M-7.4 -29 H7.4 V-16.6 H-7.4 Z"),
                Flat(White, "M0 -27.4 A4.6 4.6 0 1 1 -0.1 -27.4 Z"),
                Flat(Gold.WithAlpha(0.28f), "M0 -33 A10.2 10.2 0 1 1 -0.1 -33 Z"),
            ],
            Face =
            [
                Line(Ink, 0.9f, "M-0.1 14.9 V16"),
                Line(Copper, 0.95f,
                    "M-6 5.6 V5.7 M-8.4 4.4 V4.5 M-10.6 6 V6.1 M-8.4 7.4 V7.5 M-3.6 4.4 V4.5 M5.4 5.4 V5.5 M8 4.6 V4.7 "
                    + "M10 6.2 V6.3 M7.4 7.4 V7.5"),
                Flat(Coal.WithAlpha(0.4f), "M9 12 C12 10 14 12 12.6 14 C11 15.4 8.6 14.6 9 12 Z"),
            ],
            Clothes =
            [
                Form(Brick,
                    "M-14 29 C-26 33 -29 42 -24 50 C-14 50 -4 54 0 64 C4 54 14 50 24 50 C29 42 26 33 14 29 "
                    + "C13 40 6 46 0 47 C-6 46 -13 40 -14 29 Z"),
                Line(Silver, 1.2f, "M0 64 V72"),
                Line(Snow, 1, "M-8 50 V60 M8 50 V58"),
            ],
        },
        // Johanna Longhair
        new()
        {
            Skin = Tan, BrowColor = Coal, Turn = 18, Age = 1.1f, Temples = 17.6f, Cheeks = 18, Jaw = 14.6f, Chin = 7,
            Length = 26.6f, Neck = 9.4f,
            Eyes = new(Open: 0.72f, LookX: 0.8f, Fold: 1), Brow = new(Thick: 1.4f, Arch: 1.4f), Nose = new(11, 4.5f, 1.6f),
            Mouth = new(Width: 6.4f, Smile: 1, Smirk: 0.6f),
            Body = new(Slate, 41, Neckline: "L0 50 L-12 33"),
            BackHair = [Form(Coal, "M-20 -14 C-23 2 -22 18 -18 24 H18 C22 18 23 2 20 -14 Z")],
            FrontHair =
            [
                Form(Coal,
                    "M-19 14 C-22 0 -21 -12 -16 -18 H16 C21 -12 22 0 19 14 C18.6 2 16 -7 8 -13 H-8 C-16 -7 -18.6 2 -19 14 "
                    + "Z"),
                Line(Silver, 1, "M-13 -11 C-17 -5 -18.6 2 -18.6 10"),
                Form(Navy, "M-20 -18 C-28 -24 -24 -37 -8 -38 C4 -40 18 -39 24 -32 C27 -27 25 -22 20 -18 Z"),
                Form(Ink, "M-20 -14 C-8 -18 8 -18 20 -14 L20 -21 C8 -25 -8 -25 -20 -21 Z"),
                Form(Coal, "M-19 -13.4 C-8 -17.6 8 -17.6 19 -13.4 C16 -9 6 -10.4 0 -10.4 C-6 -10.4 -16 -9 -19 -13.4 Z"),
                Form(Gold, "M0 -33 L4 -30 L2.6 -25 H-2.6 L-4 -30 Z"),
            ],
            Clothes =
            [
                Form(Navy, "M-12 33 L-22 37 L-14 52 L0 50 Z M12 33 L22 37 L14 52 L0 50 Z"),
                Line(Navy, 0.9f, "M0 50 V72"),
            ],
            Front =
            [
                Curls(Coal, 7,
                    "M-21 18 C-26 26 -27 40 -25 54 L-17 54 C-16 40 -14 30 -14 22 Z M20 18 C25 26 26 40 25 54 L17 54 "
                    + "C16 40 14 30 14 22 Z"),
                Form(Brick, "M-26 53 H-16 L-17 60 H-25 Z M16 53 H26 L25 60 H17 Z"),
                Form(Coal, "M-25 60 H-17 L-21 70 Z M17 60 H25 L21 70 Z"),
                Form(Sea, "M-19.6 9 L-16.6 13 L-19.6 18 L-22.6 13 Z"),
            ],
        },
        // Xochi Vela
        new()
        {
            Skin = Tan, Turn = -15, Lean = 3, Age = 1.1f, Temples = 17.8f, Cheeks = 18.8f, Jaw = 16, Chin = 8, Length = 25.4f,
            Neck = 10, Lips = Brick,
            Eyes = new(Open: 0.7f, Squint: 0.8f, LookX: 1.5f, Slant: 0.8f),
            Brow = new(Thick: 1.5f, Arch: 2.2f, Height: 6.6f, Raised: -1.4f), Nose = new(10.4f, 4.7f, 1),
            Mouth = new(Width: 7, Full: 2, Smile: 2.2f, Smirk: 0.8f, Open: 1.8f, At: 16.6f),
            Body = new(Snow, 42, Neckline: "L13 47 H-13 L-12 33"),
            FrontHair =
            [
                Form(Ink,
                    "M-18.8 6 C-22 -8 -19 -28 0 -31 C19 -28 22 -8 18.8 6 C18 -6 13 -14 0.6 -21 C-12 -14 -18 -6 -18.8 6 Z"),
                Curls(Ink, 8,
                    "M-22 -15 C-23 -33 -10 -41 0 -41 C10 -41 23 -33 22 -15 L15 -18 C14 -27 7 -31 0 -31 "
                    + "C-7 -31 -14 -27 -15 -18 Z"),
                Line(Rose, 2.4f,
                    "M-20 -18 L-15 -24 M-18.6 -27 L-12 -29 M-12 -35 L-6 -32 M-3 -38.6 L0 -32.4 M7 -38 L6 -32 M14.6 -34 "
                    + "L11 -29 M19.4 -26 L14 -25"),
                Curls(Gold, 3.4f, "M19 -22 A7 7 0 1 1 18.9 -22 Z"),
                Curls(Copper, 2.8f, "M24 -11 A5 5 0 1 1 23.9 -11 Z"),
                Curls(Copper, 2.8f, "M12 -33 A5 5 0 1 1 11.9 -33 Z"),
                Flat(Leather,
                    "M19 -17.4 A2.4 2.4 0 1 1 18.9 -17.4 Z M24 -7.8 A1.7 1.7 0 1 1 23.9 -7.8 Z M12 -29.8 "
                    + "A1.7 1.7 0 1 1 11.9 -29.8 Z"),
            ],
            Clothes =
            [
                Form(Wine, "M-12 33 L-13 47 H13 L12 33 L20 36 L21 56 H-21 L-20 36 Z"),
                Line(Gold, 3,
                    "M-17 40 V40.1 M-17 46 V46.1 M-14 52 V52.1 M-7 52 V52.1 M0 52 V52.1 M7 52 V52.1 M14 52 V52.1 M17 46 "
                    + "V46.1 M17 40 V40.1"),
                Line(Teal, 1.6f, "M-21 59 H21"),
            ],
            Front = [Line(Gold, 1.5f, "M20 10 A5.4 5.4 0 1 1 19.9 10 Z")],
        },
        // Justus Black
        new()
        {
            Skin = Peach, BrowColor = Silver, Turn = -9, Nod = 2, Age = 1.6f, Temples = 16.8f, Cheeks = 15.6f, Jaw = 12.6f,
            Chin = 6, Length = 28.5f, Neck = 8, Brow = new(Thick: 2.2f, Arch: 1.5f, Height: 7, Worry: 0.8f),
            Nose = new(12.5f, 4.2f, 1.6f), Mouth = new(Width: 5.4f, Smile: 1.4f, At: 19.4f),
            Body = new(Coal, 38, 44, Neckline: "L10 28 C4 34 -4 34 -10 28 L-12 33"),
            BackHair =
            [
                Form(Silver, "M-19 -14 C-25 4 -26 24 -21 38 C-14 44 -12 30 -10 22 H10 C12 30 14 44 21 38 C26 24 25 4 19 -14 Z"),
                Line(Ash, 0.8f, "M-20 6 C-21 18 -20 28 -18 36 M20 6 C21 18 20 28 18 36"),
            ],
            FrontHair =
            [
                Form(Silver,
                    "M-18.4 12 C-21 0 -21 -10 -19 -16 L-13 -14 C-16 -8 -17.6 2 -18.4 12 Z M18.4 12 C21 0 21 -10 19 -16 "
                    + "L13 -14 C16 -8 17.6 2 18.4 12 Z"),
                Form(Ink, "M-17 -17 C-18 -30 -15 -42 -9 -44 C-4 -42 4 -42 9 -44 C15 -42 18 -30 17 -17 Z"),
                Line(Wine, 3, "M-17 -21 C-8 -24.6 8 -24.6 17 -21"),
                Form(Ink,
                    "M-40 -10 C-32 -20 -18 -21 0 -21 C18 -21 32 -20 40 -10 C28 -14 14 -14.6 0 -14.6 "
                    + "C-14 -14.6 -28 -14 -40 -10 Z"),
                Form(Sand,
                    "M18 -21 C17.6 -25 18 -29 19 -31 H22.6 C23.6 -29 24 -25 23.6 -21 Z M27 -18.6 "
                    + "C26.8 -21 27 -24 27.8 -25.4 H30.4 C31.2 -24 31.4 -20.6 31 -18 Z"),
                Form(Brick,
                    "M12.6 -29.6 C13 -37 17 -40 21 -40 C25 -40 28.6 -37 29 -29.6 C24 -27.6 17.6 -27.6 12.6 -29.6 Z "
                    + "M24 -24.4 C24.4 -29 26.6 -31 29.2 -31 C31.8 -31 34 -29 34.4 -24.4 C31 -23 27.4 -23 24 -24.4 Z"),
                Line(Snow, 1.6f, "M18 -34 V-34.1 M23.6 -35 V-35.1 M21 -31 V-31.1 M28 -27.6 V-27.7 M31.4 -26.4 V-26.5"),
            ],
            Face =
            [
                Form(Silver,
                    "M0 15.4 C-4 14 -8 15.4 -10 20 C-13 17 -15.4 12 -16.6 6 C-17.6 18 -14 30 -7 39 C-4 47 4 47 7 39 "
                    + "C14 30 17.6 18 16.6 6 C15.4 12 13 17 10 20 C8 15.4 4 14 0 15.4 Z M-4.6 19.2 C-2 18 2 18 4.6 19.2 "
                    + "C3 21.8 -3 21.8 -4.6 19.2 Z"),
                Line(Ash, 0.7f, "M-8 27 C-7 33 -4 38 -2 42 M7 27 C6 33 4 37 2 40 M0 27 V38"),
                Form(Night, "M-8.4 -5.4 A5.6 5.6 0 1 1 -8.5 -5.4 Z M8.4 -5.4 A5.6 5.6 0 1 1 8.3 -5.4 Z"),
                Line(Ash, 0.9f,
                    "M-8.4 -5.4 A5.6 5.6 0 1 1 -8.5 -5.4 Z M8.4 -5.4 A5.6 5.6 0 1 1 8.3 -5.4 Z M-2.8 -0.6 "
                    + "C-1 -1.8 1 -1.8 2.8 -0.6 M-14 -0.6 L-18.4 -2 M14 -0.6 L18.4 -2"),
                Line(Sky, 0.9f, "M-11 -1.4 L-8.6 -3.6 M5.8 -1.4 L8.2 -3.6"),
            ],
        },
        // John Baltis Neherua
        new()
        {
            Skin = Ebony, BrowColor = Umber, Turn = 17, Lean = -3, Temples = 17.4f, Cheeks = 17.6f, Jaw = 15, Chin = 7.6f,
            Length = 26, Neck = 11,
            Eyes = new(Size: 4.7f, Open: 0.95f), Brow = new(Thick: 1.7f, Arch: 1.6f, Height: 6.6f, Raised: 2.6f),
            Nose = new(9.8f, 5.4f), Mouth = new(Width: 6.8f, Full: 2.4f, Smile: 1.4f, Smirk: 0.6f),
            Body = new(Moss, 42, Neckline: "L0 54 L-12 33"),
            Behind =
            [
                Form(Pine,
                    "M49 -35.5 C41 -47.5 31 -50.5 24 -44.5 C18 -52.5 5 -53.5 0 -45.5 C-7 -52.5 -20 -50.5 -23 -42.5 "
                    + "C-32 -46.5 -43 -39.5 -49 -22.5 C-41 -25.5 -37 -22.5 -35 -15.5 C-30 -24.5 -22 -25.5 -15 -19.5 "
                    + "C-10 -28.5 0 -28.5 6 -21.5 C12 -30.5 22 -30.5 27 -22.5 C31 -31.5 40 -34.5 49 -35.5 Z"),
                Line(Moss, 1,
                    "M49 -35.5 C30 -39.5 -10 -37.5 -44 -25.5 M24 -38.5 L22 -44.5 M20 -38.1 L24 -27.5 M0 -37.5 L-3 -44.5 "
                    + "M-4 -37.1 L2 -26.5 M-22 -33.5 L-25 -41.5 M-24 -33.1 L-17 -24.5"),
            ],
            FrontHair =
            [
                Curls(Straw, 5.4f,
                    "M-18.4 -1 C-25 -12 -24 -30 -11 -36 C-2 -40 9 -39 16 -33 C25 -27 25 -11 18.4 -1 C17 -8 16 -13 12 -17 "
                    + "C4 -21 -4 -21 -12 -17 C-16 -13 -17 -8 -18.4 -1 Z"),
            ],
            Clothes =
            [
                Form(Pine, "M-12 33 L-21 37 L-11 54 L0 54 Z M12 33 L21 37 L11 54 L0 54 Z"),
                Line(Snow, 2.4f, "M-11 35 C-8 42 -4 46 0 47 C4 46 8 42 11 35"),
                Form(Snow, "M0 46 C4 47 4 52 0 54 C-4 52 -4 47 0 46 Z"),
            ],
            Front = [Line(Snow, 2.6f, "M-19 -6 L-30 -11")],
        },
        // Steve
        new()
        {
            Skin = Peach, BrowColor = Leather, Turn = 19, Age = 1, Temples = 17.6f, Cheeks = 17, Jaw = 15.4f, Chin = 8,
            Length = 26.6f, Neck = 11, Ears = 1.15f, Iris = Slate,
            Eyes = new(Open: 0.5f, Fold: 1.2f, Slant: -0.4f), Brow = new(Thick: 1.8f, Arch: 0.9f, Height: 6.2f, Worry: 0.5f),
            Nose = new(11, 4.8f), Mouth = new(Width: 5.8f, Smile: 0.2f, At: 18.6f),
            Body = new(Slate, 43),
            FrontHair =
            [
                Form(Leather,
                    "M-18.8 4 C-20.6 -3 -20.6 -9 -19.5 -14 L-15 -10 C-16.6 -5 -17.8 -1 -18.8 4 Z M18.8 4 "
                    + "C20.6 -3 20.6 -9 19.5 -14 L15 -10 C16.6 -5 17.8 -1 18.8 4 Z"),
                Form(Pine, "M-20 -13 C-21 -28 -13 -36 0 -36 C13 -36 21 -28 20 -13 Z"),
                Line(Night, 0.7f, "M0 -36 V-18 M-10 -34 C-13 -28 -14 -22 -14 -17 M10 -34 C13 -28 14 -22 14 -17"),
                Form(Pine,
                    "M-13 -13 C-4 -19 10 -21 19 -15 C28 -13 36 -9 37 -4.4 C28 -8 10 -11 -9 -6.6 C-15 -6.4 -16 -10 -13 -13 "
                    + "Z"),
            ],
            Face =
            [
                Form(Leather,
                    "M0 13.6 C-5 12 -9.4 14.4 -10 20.4 C-6 19.6 -3 19.6 0 18.4 C3 19.6 6 19.6 10 20.4 "
                    + "C9.4 14.4 5 12 0 13.6 Z"),
                Line(Umber, 0.6f, "M-5 15 L-6 19 M-1.6 15 L-1.8 18 M2 15 L2.4 18 M5.4 15.4 L6.4 19"),
            ],
            Clothes =
            [
                Form(Ochre, "M-14 32 C-20 36 -27 38 -31 42 L-30 72 H-3 L-2 56 Z M14 32 C20 36 27 38 31 42 L30 72 H3 L2 56 Z"),
                Line(Snow, 3, "M-24 39.6 L-22 72 M24 39.6 L22 72"),
            ],
            Front =
            [
                Line(White.WithAlpha(0.4f), 0.9f, "M-25 44 C-27 40 -23 38 -25 34 M-18 43 C-20 39 -16 37 -18 32"),
                Line(Snow, 2.2f, "M-31 52 C-38 51 -38 61 -31 60"),
                Form(Snow, "M-31 47 H-12 V70 H-31 Z"),
                Line(Silver, 0.8f, "M-31 50 H-12"),
            ],
        },
        // Etta Thitapura
        new()
        {
            Skin = Honey, Turn = -14, Lean = -4, Age = 0.5f, Temples = 17, Cheeks = 17.2f, Jaw = 13.6f, Chin = 6,
            Length = 25.6f, Neck = 8.2f,
            Eyes = new(Size: 4.6f, Open: 0.75f, Fold: 1, Slant: 0.6f, LookX: 1),
            Brow = new(Thick: 1.2f, Arch: 1.6f, Height: 6.6f, Worry: 0.8f), Nose = new(9.4f, 4.2f),
            Mouth = new(Width: 6.4f, Smile: 1.4f, Smirk: 1, Full: 1.9f, At: 16.4f),
            Body = new(Teal, 38, 44),
            Behind =
            [
                Form(Tan, "M26 9 C37 9 40 18 39 26 C38 35 33 39 26 39 C18 39 14 34 13.4 26 C13 17 17 9 26 9 Z"),
                Flat(Ink, "M14 20 C15 12 20 8 26 8 C34 8 38 13 39 20 C35 15 31 14 28 14 L26 17 L24 14 C20 14 17 16 14 20 Z"),
                Line(Ink, 1, "M26 9 C25 6 27 4 29 5"),
                Line(Night, 2.4f, "M20.6 25 V25.2 M30.4 25 V25.2"),
                Line(Umber, 0.7f, "M18.6 21.4 C20 20.4 21.6 20.4 22.6 21 M29 21 C30 20.4 32 20.4 33 21.4"),
                Line(Umber, 0.7f, "M24.4 28 C25 28.8 26.4 28.8 27 28"),
                Flat(Brick.WithAlpha(0.35f), "M16.6 28.6 A2.2 2.2 0 1 1 16.5 28.6 ZM34 28.6 A2.2 2.2 0 1 1 33.9 28.6 Z"),
                Line(Umber, 0.7f, "M23 31 C25 33 27.6 33 29.4 31"),
                Form(Gold, "M14 29 C19 38 36 38 42 25 C47 32 47 52 43 74 H14 Z"),
            ],
            BackHair =
            [
                Line(Silver, 1.4f, "M-14 -41 L17 -25"),
                Form(Brick, "M-16 -44.4 L-25 -49.4 L-28 -44 L-18.6 -39.4 Z"),
                Form(Ink, "M0 -44 C9 -44 13 -38 12 -32 C10 -25 -10 -25 -12 -32 C-13 -38 -9 -44 0 -44 Z"),
            ],
            FrontHair =
            [
                Form(Ink,
                    "M-18.6 4 C-22 -9 -19 -28 -2 -33 C14 -35 22 -22 20 -8 L18.6 4 C18 -7 14 -14 6 -18 "
                    + "C-6 -16 -15 -12 -18.6 4 Z"),
                Line(Slate, 0.7f, "M5 -19 C0 -26 -4 -30 -4 -33 M10 -17 C10 -24 6 -30 2 -33 M-4 -17 C-8 -22 -10 -26 -10 -30"),
                Line(Ink, 0.9f, "M18 4 C19 9 17 13 18 17"),
            ],
            Clothes =
            [
                Form(Gold, "M22 39 C12 46 -10 58 -26 72 H-6 C6 60 22 50 34 46 Z"),
                Line(Copper, 0.9f, "M24 44 C12 50 -4 60 -14 70"),
            ],
        },
        // Ida Ayu Laksmi Dewi
        new()
        {
            Skin = Tan, Turn = 4, Lean = -7, Temples = 16.8f, Cheeks = 16.8f, Jaw = 12.8f, Chin = 5.6f, Length = 25.6f,
            Neck = 8, Lips = Brick,
            Eyes = new(Size: 5.4f, Open: 1.15f, Apart: 8.6f, Slant: 1.3f, LookX: -2.3f, Fold: 1.6f),
            Brow = new(Thick: 1.5f, Arch: 2.4f, Height: 7.2f), Nose = new(9.8f, 4),
            Mouth = new(Width: 5.4f, Full: 2.2f, Smile: 1, At: 16.6f),
            Body = new(Brick, 36, 43, Neckline: "C12 46 -12 46 -12 33"),
            FrontHair =
            [
                Form(Ink,
                    "M-18.4 6 C-21 -6 -19 -24 0 -28 C19 -24 21 -6 18.4 6 C18 -6 13 -13 0 -16.5 C-13 -13 -18 -6 -18.4 6 Z"),
                Line(Gold, 0.8f,
                    "M-22 -26 L-29 -33 M-17 -33 L-22 -41 M-9 -37 L-11.6 -46 M0 -39 V-48 M9 -37 L11.6 -46 M17 -33 L22 -41 "
                    + "M22 -26 L29 -33"),
                Form(Gold,
                    "M-29 -35.8 A2.5 2.5 0 1 1 -29.1 -35.8 Z M-22 -43.8 A2.5 2.5 0 1 1 -22.1 -43.8 Z M-11.6 -48.6 "
                    + "A2.5 2.5 0 1 1 -11.7 -48.6 Z M0 -51 A2.5 2.5 0 1 1 -0.1 -51 Z M11.6 -48.6 A2.5 2.5 0 1 1 11.5 -48.6 "
                    + "Z M22 -43.8 A2.5 2.5 0 1 1 21.9 -43.8 Z M29 -35.8 A2.5 2.5 0 1 1 28.9 -35.8 Z"),
                Curls(Gold, 6, "M-21 -13 C-28 -23 -22 -40 0 -41.6 C22 -40 28 -23 21 -13 C10 -21 -10 -21 -21 -13 Z"),
                Line(Ochre, 1.1f, "M-19 -19 C-12 -34 12 -34 19 -19"),
                Form(Brick, "M0 -40 L4 -34.4 L0 -29 L-4 -34.4 Z"),
                Curls(Snow, 3.8f,
                    "M-8 -28 A3.6 3.6 0 1 1 -8.1 -28 Z M8 -28 A3.6 3.6 0 1 1 7.9 -28 Z M0 -25 A3.6 3.6 0 1 1 -0.1 -25 Z"),
                Curls(Snow, 4.6f,
                    "M-21 -13 A4.6 4.6 0 1 1 -21.1 -13 Z M21 -13 A4.6 4.6 0 1 1 20.9 -13 Z M-14 -20.6 "
                    + "A4.4 4.4 0 1 1 -14.1 -20.6 Z M14 -20.6 A4.4 4.4 0 1 1 13.9 -20.6 Z"),
                Flat(Gold,
                    "M-21 -9.8 A1.4 1.4 0 1 1 -21.1 -9.8 Z M21 -9.8 A1.4 1.4 0 1 1 20.9 -9.8 Z M-14 -17.6 "
                    + "A1.4 1.4 0 1 1 -14.1 -17.6 Z M14 -17.6 A1.4 1.4 0 1 1 13.9 -17.6 Z"),
            ],
            Face =
            [
                Flat(Snow, "M0 -7.4 A1 1 0 1 1 -0.1 -7.4 Z"),
                Line(Night, 1, "M-13.4 -1.6 L-16.4 -3.6 M13.4 -1.6 L16.4 -3.6"),
            ],
            Clothes =
            [
                Form(Gold,
                    "M-13 33 C-22 37 -28 41 -30 48 C-18 54 -8 58 0 62 C8 58 18 54 30 48 C28 41 22 37 13 33 "
                    + "C12 46 -12 46 -13 33 Z"),
                Line(Brick, 1.1f, "M-24 45 C-12 51 -6 54 0 57 C6 54 12 51 24 45"),
                Line(Brick, 2.2f, "M-18 43 V43.1 M-9 48 V48.1 M0 51 V51.1 M9 48 V48.1 M18 43 V43.1"),
            ],
            Front = [Form(Gold, "M-21 9 L-17.6 17 L-24 17 Z M16.6 12 L19.6 20 L13.4 20 Z")],
        },
    ];
}
