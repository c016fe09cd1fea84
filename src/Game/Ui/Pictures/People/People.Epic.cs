using static Verdanova.Game.Paint;
using static Verdanova.Game.PersonShape;

namespace Verdanova.Game;

// The epic governors.
static partial class People
{
    /// <summary>In the order of <see cref="QVGovernorType"/>, starting with <see cref="QVGovernorType.Epic1"/>.</summary>
    public static readonly Person[] Epic =
    [
        // Zhou Xi Wang-mu Vuz
        new()
        {
            Skin = Honey, BrowColor = Silver, Turn = -13, Nod = 3, Lean = 4, Age = 2, Temples = 17, Cheeks = 16.6f, Jaw = 13,
            Chin = 6, Length = 25.6f, Neck = 7.6f, Ears = 1.2f,
            Eyes = new(Open: 0.52f, Fold: 0.7f, Slant: 0.2f, Squint: 0.7f),
            Brow = new(Thick: 1, Arch: 2.2f, Height: 7, Worry: 0.6f), Nose = new(10, 4),
            Mouth = new(Width: 5.8f, Full: 1.3f, Smile: 2, Smirk: 0.4f, At: 17),
            Body = new(Pine, 36, 45, Neckline: "L9 29 C4 34 -4 34 -9 29 L-12 33"),
            BackHair =
            [
                Form(Snow, "M-1 -49 C9 -49 14 -43 13 -37 C11 -30 -13 -30 -15 -37 C-16 -43 -11 -49 -1 -49 Z"),
                Line(Umber, 1.5f, "M-24 -33 C-8 -39 14 -41 32 -50 M17 -43 C22 -42 26 -38 30 -34"),
                Curls(Rose, 4,
                    "M32 -53.6 A4.4 4.4 0 1 1 31.9 -53.6 Z M31 -37.6 A4 4 0 1 1 30.9 -37.6 Z M20 -50.6 "
                    + "A3.6 3.6 0 1 1 19.9 -50.6 Z"),
                Flat(Gold,
                    "M32 -50.6 A1.4 1.4 0 1 1 31.9 -50.6 Z M31 -34.9 A1.3 1.3 0 1 1 30.9 -34.9 Z M20 -48.2 "
                    + "A1.2 1.2 0 1 1 19.9 -48.2 Z"),
            ],
            FrontHair =
            [
                Form(Snow,
                    "M-18.4 2 C-22 -9 -20 -27 -7 -33 C6 -37 21 -28 20 -10 L18.4 2 C18 -7 15 -14 8 -18 "
                    + "C2 -21 -4 -21 -8 -18 C-15 -14 -17.6 -7 -18.4 2 Z"),
                Line(Silver, 0.8f,
                    "M-10 -18 C-12 -24 -9 -30 -4 -33 M0 -20.6 C-1 -26 0 -30 1 -34 M10 -18 C12 -24 10 -30 5 -33.6"),
            ],
            Clothes =
            [
                Form(Gold, "M-12 29 C-5 36 5 36 12 29 L14 38 C6 43 -6 43 -14 38 Z"),
                Line(Gold, 1.8f, "M-1 41 C8 48 16 52 22 70"),
                Line(Leaf, 0.9f, "M-24 56 C-20 52 -14 54 -13 59 C-18 62 -23 61 -24 56 Z M-13 59 C-9 62 -8 66 -9 70"),
            ],
            Front =
            [
                Form(Peach,
                    "M16 44 C10 43 7 48 8 53 C10 59 18 60 22 56 C26 52 25 45 20 43.6 C18.6 43 17 43.4 16 44 Z M30 43 "
                    + "C24 42 21 47 22 52 C24 58 32 59 36 55 C40 51 39 44 34 42.6 C32.6 42 31 42.4 30 43 Z"),
                Flat(Rose,
                    "M19 46 C23 47 24 52 21 55 C18 57 14 56 13 54 C17 54 20 51 19 46 Z M33 45 C37 46 38 51 35 54 "
                    + "C32 56 28 55 27 53 C31 53 34 50 33 45 Z"),
                Line(Copper, 0.8f, "M16.6 44 C14 47 14 50 15.4 53 M30.6 43 C28 46 28 49 29.4 52"),
                Form(Leaf, "M20 43.6 C22 38 27 37 31 39 C29 43 24 45 20 43.6 Z"),
                Form(Teal, "M3 52 H43 C42 64 36 70 34 74 H12 C10 70 4 64 3 52 Z"),
                Line(Snow, 1, "M5 57 C16 60 30 60 41 57"),
            ],
        },
        // Te Hau Arataki
        new()
        {
            Skin = Amber, Turn = 13, Nod = -3, Age = 0.8f, Temples = 17.8f, Cheeks = 18, Jaw = 16.6f, Chin = 9, Length = 27,
            Neck = 13.5f,
            Eyes = new(Open: 0.75f, Slant: 0.6f), Brow = new(Thick: 2.1f, Arch: 1.1f, Height: 5.8f, Worry: -0.5f),
            Nose = new(10.6f, 5.2f, 0.8f), Mouth = new(Width: 6.8f, Full: 2.2f, Smile: 0.9f, Smirk: 0.4f, At: 17.6f),
            Body = new(Umber, 45, 39, Neckline: "L0 48 L-12 33"),
            Behind =
            [
                Line(White.WithAlpha(0.28f), 2.2f,
                    "M-40 44 C-52 30 -32 20 -42 4 C-50 -8 -34 -16 -40 -30 M42 46 C54 32 34 22 44 6 C52 -6 38 -16 42 -28 "
                    + "M-30 24 C-36 14 -26 6 -32 -4"),
            ],
            BackHair =
            [
                Form(Snow, "M4 -38 C11 -48 22 -53 33 -51 C28 -43 17 -38 6 -36 Z"),
                Form(Ink, "M25 -51 C28 -51.4 31 -51.4 33 -51 C31.4 -48.4 29 -46.4 26.6 -44.6 Z"),
                Line(Ash, 0.6f, "M6 -37 L30 -50"),
                Curls(Ink, 5, "M0 -47 C8 -47 11 -41 9 -35 H-9 C-11 -41 -8 -47 0 -47 Z"),
            ],
            FrontHair =
            [
                Form(Ink,
                    "M-18.5 2 C-22 -10 -20 -28 -5 -33.4 C10 -37 22 -26 20 -10 L18.5 2 C18 -7 16 -14 9 -18 "
                    + "C3 -20.6 -3 -20.6 -9 -18 C-16 -14 -18 -7 -18.5 2 Z"),
                Line(Slate, 0.8f, "M-12 -17 C-13 -24 -8 -30 -3 -34 M-3 -20 C-4 -26 -2 -30 0 -34 M7 -19 C9 -25 6 -30 3 -34"),
            ],
            Face =
            [
                Form(Ink,
                    "M-17 9 C-15 14.6 -11 16.6 -8 15.6 C-4 13.2 4 13.2 8 15.6 C11 16.6 15 14.6 17 9 C17 19 12 26.4 6 30 "
                    + "C2 31.6 -2 31.6 -6 30 C-12 26.4 -17 19 -17 9 Z M-7.4 17.4 C-6 22.6 6 22.6 7.4 17.4 "
                    + "C3 15.4 -3 15.4 -7.4 17.4 Z"),
            ],
            Clothes =
            [
                Curls(Umber, 7,
                    "M-14 30 C-28 34 -41 39 -44 54 L-46 72 H-6 L0 54 C-6 48 -12 42 -14 30 Z M14 30 C28 34 41 39 44 54 "
                    + "L46 72 H6 L0 54 C6 48 12 42 14 30 Z"),
                Curls(Snow, 5,
                    "M-15 31 C-24 34 -34 38 -40 45 C-28 46 -14 50 -4 60 L0 54 C-8 48 -13 42 -15 31 Z M15 31 "
                    + "C24 34 34 38 40 45 C28 46 14 50 4 60 L0 54 C8 48 13 42 15 31 Z"),
                Line(Ink, 0.8f, "M-10 34 L0 47 L10 34"),
                Form(Leaf, "M0 46 C3 46 3.6 50 3 55 C2.6 60 1 63 0 64 C-1 63 -2.6 60 -3 55 C-3.6 50 -3 46 0 46 Z"),
            ],
        },
        // David Munoz
        new()
        {
            Skin = Olive, Turn = 20, Lean = -5, Age = 0.6f, Temples = 17.6f, Cheeks = 17, Jaw = 15, Chin = 7.6f, Length = 27,
            Neck = 11,
            Eyes = new(Open: 0.85f, Squint: 0.8f), Brow = new(Thick: 1.9f, Arch: 1.5f, Worry: 0.4f), Nose = new(11, 4.3f, 1.2f),
            Mouth = new(Width: 7.4f, Full: 1.7f, Smile: 2.6f, Open: 2.6f, At: 17.4f),
            Body = new(Navy, 44, 41, Neckline: "L0 50 L-12 33"),
            Behind =
            [
                Flat(Sky.WithAlpha(0.1f), "M-47 74 V36 C-47 -72 47 -72 47 36 V74 Z"),
                Line(Sky, 1, "M-47 74 V36 C-47 -72 47 -72 47 36 V74"),
                Line(Sky.WithAlpha(0.55f), 0.9f,
                    "M0 -45 L-12 -30 L-7 -12 H7 L12 -30 Z M-12 -30 L-29 -27 M12 -30 L29 -27 M-29 -27 L-27 -30 M29 -27 "
                    + "L27 -30 M-29 -27 L-36 -6 L-22 6 L-7 -12 M29 -27 L36 -6 L22 6 L7 -12 M-36 -6 L-42 -4 M36 -6 L42 -4 "
                    + "M-22 6 L-26 28 L-47 34 M22 6 L26 28 L47 34"),
            ],
            FrontHair =
            [
                Form(Ink,
                    "M-18.5 3 C-22 -6 -23 -20 -17 -28 C-12 -37 2 -41 12 -36 C23 -33 24 -16 18.5 3 "
                    + "C18.4 -6 17.6 -11 14 -15 C12 -19 8 -17 5 -20 C1 -16 -3 -21 -7 -17 C-12 -17 -17 -10 -18.5 3 Z"),
                Line(Slate, 0.9f, "M-14 -17 C-16 -24 -10 -33 0 -35 M-6 -18.6 C-6 -26 2 -32 10 -31 M5 -20 C8 -26 14 -27 18 -23"),
            ],
            Face =
            [
                Flat(Ink.WithAlpha(0.34f),
                    "M-16.6 8 C-15 18 -10 25 -5 27.5 C-2 28.5 2 28.5 5 27.5 C10 25 15 18 16.6 8 C14 14 12 14.4 9 14 "
                    + "C4 12 -4 12 -9 14 C-12 14.4 -14 14 -16.6 8 Z M-8 15.4 C-3 15.8 3 15.8 8 15.4 C6 25 -6 25 -8 15.4 Z"),
            ],
            Clothes =
            [
                Form(Sky,
                    "M-13 31 C-19 34 -22 38 -21 44 L-3 62 L0 50 C-6 46 -11 40 -13 31 Z M13 31 C19 34 22 38 21 44 L3 62 "
                    + "L0 50 C6 46 11 40 13 31 Z"),
                Line(Silver, 1.2f, "M0 56 V72"),
                Line(Snow, 1.4f,
                    "M-30 42 C-36 48 -39 58 -40 72 M-34.6 43.6 C-40 50 -43 60 -44 72 M30 42 C36 48 39 58 40 72 M34.6 43.6 "
                    + "C40 50 43 60 44 72"),
                Line(Gold, 1, "M-12 35 C-12 46 -6 54 6 58 M12 35 C13 46 12 52 8 57"),
                Form(Gold, "M3 56.6 H14 V61 C14 65 11.4 67 8.4 67 C5 67 2.8 64.4 3 61 Z"),
                Line(Umber, 0.8f, "M8.4 60.4 A1.6 1.6 0 1 1 8.3 60.4 Z"),
            ],
        },
        // Nubia Rorezu
        new()
        {
            Skin = Ebony, Turn = -18, Nod = -9, Lean = 3, Temples = 17, Cheeks = 16.6f, Jaw = 12.6f, Chin = 5.6f,
            Length = 27.5f, Neck = 8.4f, Lips = Wine,
            Eyes = new(Size: 5, Open: 0.6f, Slant: 1.3f, Fold: 1.8f, LookY: 0.7f),
            Brow = new(Thick: 1.1f, Arch: 2.3f, Height: 6.6f), BrowColor = Ink, Nose = new(10.4f, 4.3f, 0.6f),
            Mouth = new(Width: 5.8f, Full: 2.6f, Smile: 0.4f, Smirk: 0.9f, At: 18),
            Body = new(Plum, 38, 44, Neckline: "L10 27 C5 32 -5 32 -10 27 L-12 33"),
            BackHair =
            [
                Form(Ink, "M-17 -18 C-20 -28 -17 -40 -7 -45 C2 -49.6 21 -50 27 -42 C30 -34 25 -22 18 -10 Z"),
                Line(Gold, 1.8f, "M-16 -36 C-6 -41 18 -42 28 -34 M-8 -44.4 C0 -48 18 -48.6 26 -42.4"),
            ],
            FrontHair =
            [
                Form(Ink,
                    "M-18.4 1 C-21 -10 -21 -22 -17 -29 C-8 -34 10 -34 20 -27 C23 -18 21 -8 18.4 1 C18 -8 15 -15 9 -18.6 "
                    + "C3 -21 -3 -21 -9 -18.6 C-15 -15 -17.6 -8 -18.4 1 Z"),
                Line(Gold, 2, "M-18.6 -27 C-10 -33 12 -33 20.6 -26"),
                Line(Slate, 0.7f, "M-10 -18.6 C-11 -23 -10 -27 -8 -30 M0 -20.6 V-31 M10 -18.6 C12 -22 12 -26 11 -30"),
            ],
            Face =
            [
                Line(Gold, 0.9f,
                    "M-14.6 2.4 H-2.8 V6.4 C-4 8.6 -12 8.6 -14 6.4 Z M14.6 2.4 H2.8 V6.4 C4 8.6 12 8.6 14 6.4 Z M-2.8 3.6 "
                    + "C-1 2.6 1 2.6 2.8 3.6 M-14.6 2.4 L-18.4 -1 M14.6 2.4 L18.4 -1"),
            ],
            Clothes =
            [
                Form(Plum, "M-12 26 C-5 33 5 33 12 26 L17 38 C8 45 -8 45 -17 38 Z"),
                Line(Gold, 1.4f, "M-12 26 C-5 33 5 33 12 26"),
                Form(Coal, "M-17 37 C-8 44 8 44 17 37 L26 40 L6 72 H-6 L-26 40 Z"),
                Line(Gold, 1.3f, "M-26 40 L-6 72 M26 40 L6 72"),
                Line(Gold, 2.4f, "M26 50 L31 64"),
                Line(Silver, 1.2f, "M31 64 L32 67"),
            ],
            Front = [Line(Gold, 0.9f, "M19 7 V12"), Form(Gold, "M19 11 L23.6 19 L19 27 L14.4 19 Z")],
        },
        // Rebecca Freyja O'Rourke
        new()
        {
            Skin = Porcelain, BrowColor = Ginger, Turn = 20, Lean = 4, Age = 0.9f, Temples = 17.2f, Cheeks = 17, Jaw = 13.6f,
            Chin = 6, Length = 26.4f, Neck = 8.6f, Iris = Moss, Lips = Rose,
            Eyes = new(Size: 4.8f, Open: 1.05f, LookX: 1.3f, LookY: 0.6f),
            Brow = new(Thick: 1.3f, Arch: 2, Height: 7.2f, Worry: 0.8f), Nose = new(10, 3.8f, Tip: -0.5f),
            Mouth = new(Width: 2.6f, Full: 2, Smile: 0, Open: 1.2f, At: 17),
            Body = new(Moss, 38, 44),
            BackHair =
            [
                Curls(Ginger, 8,
                    "M0 -41 C13 -45 26 -36 28 -19 C32 -8 30 6 24 14 C19 20 12 19 10 14 H-10 C-12 20 -19 20 -24 14 "
                    + "C-31 6 -32 -8 -28 -19 C-27 -35 -14 -45 0 -41 Z"),
                Line(Copper, 1.2f, "M-25 -14 C-28 -4 -26 5 -22 12 M25 -14 C28 -4 26 4 22 10"),
            ],
            FrontHair =
            [
                Curls(Ginger, 7,
                    "M-18.5 5 C-26 -6 -25 -28 -9 -35 C4 -40 20 -35 23 -22 C26 -12 23 -2 18.5 5 C18 -5 16 -12 11 -16 "
                    + "C6 -19 2 -16 -2 -20 C-6 -14 -14 -13 -18.5 5 Z"),
                Line(Snow, 1.6f, "M-3 -21 C-8 -26 -18 -24 -22 -14 C-24 -6 -22 2 -26 8"),
            ],
            Face =
            [
                Line(Copper, 0.9f,
                    "M-7 5.6 V5.7 M-9.4 4.4 V4.5 M-11.4 6.4 V6.5 M-9 7.8 V7.9 M-5 7 V7.1 M5.4 5.6 V5.7 M8 4.8 V4.9 "
                    + "M10 6.4 V6.5 M7.4 7.8 V7.9 M0 4 V4.1 M-1.6 6 V6.1"),
            ],
            Clothes =
            [
                Form(Pine,
                    "M-15 31 C-26 35 -34 40 -36 50 C-22 48 -8 52 -2 62 C6 52 22 48 36 50 C34 40 26 35 15 31 "
                    + "C12 44 -12 44 -15 31 Z"),
                Form(Leaf, "M-3 52 C-9 50 -11 56 -7 61 C-5 64 -2 65 -1 67 C1 64 4 63 5 59 C6.6 54 2 50 -3 52 Z"),
                Line(Pine, 0.7f, "M-2 54 L-1 66"),
            ],
            Front =
            [
                Form(Leather, "M35 40 L48 49 L43 51 L31 45 Z"),
                Form(Leather, "M21 26 C24 21 32 21 35 27 C39 33 40 41 35 45 C30 49 23 47 21 41 C19.6 36 19 30 21 26 Z"),
                Form(Copper, "M20.6 28 C24 26 29 29 30 35 C30.6 41 28 46 25 46 C21.6 44 19 36 20.6 28 Z"),
                Form(Gold, "M21 27.6 L16.4 29 L20.6 31 Z"),
                Line(Night, 1.7f, "M25 27 V27.1"),
                Line(Umber, 0.9f, "M26 47 V51 M30 46.6 V50"),
            ],
        },
        // Rex Duzerur
        new()
        {
            Skin = Peach, BrowColor = Ash, Turn = -11, Nod = 7, Age = 2, Temples = 18.4f, Cheeks = 18.4f, Jaw = 17, Chin = 9,
            Length = 27, Neck = 14, Ears = 1.15f, Iris = Teal,
            Eyes = new(Size: 4.3f, Open: 0.62f, Slant: -0.2f), Brow = new(Thick: 3, Arch: 1, Height: 5.4f, Worry: -1.1f),
            Nose = new(11.4f, 5.4f, 1.8f), Mouth = new(Width: 5.4f, Smile: -0.4f, At: 18.6f),
            Body = new(Coal, 45, 38),
            FrontHair =
            [
                Form(Ash,
                    "M-17.6 -10 C-22 -12 -24 -4 -22 4 C-20.6 8 -18.6 8 -17.8 5 Z M17.6 -10 C22 -12 24 -4 22 4 "
                    + "C20.6 8 18.6 8 17.8 5 Z"),
            ],
            Face =
            [
                Line(Rose, 0.9f, "M-11 -22 L-5 -9 M-9.6 -16 L-6.6 -17.4 M-8 -12.4 L-5 -13.6"),
                Form(Ash,
                    "M0 14 C-5 12 -10 15 -12 19 C-15 16 -18 11 -19 4 C-22 16 -21 32 -14 42 C-10 50 -6 52 -4 60 "
                    + "C-2 64 2 64 4 60 C6 52 10 50 14 42 C21 32 22 16 19 4 C18 11 15 16 12 19 C10 15 5 12 0 14 Z "
                    + "M-4.8 18.8 C-2 17.6 2 17.6 4.8 18.8 C3 21.4 -3 21.4 -4.8 18.8 Z"),
                Line(Silver, 0.9f,
                    "M-14 20 C-14 30 -10 38 -6 44 M14 20 C14 30 10 38 6 44 M-6 26 C-6 34 -4 42 -2 48 M6 26 C6 34 4 42 2 48"),
                Form(Copper, "M-5 50 H5 L4 54.6 H-4 Z"),
            ],
            Clothes =
            [
                Curls(Umber, 7,
                    "M-16 28 C-32 31 -43 37 -45 52 L-36 60 C-24 56 -14 60 0 70 C14 60 24 56 36 60 L45 52 "
                    + "C43 37 32 31 16 28 C14 40 -14 40 -16 28 Z"),
            ],
            Front =
            [
                Line(Coal, 2, "M-40 40 C-44 48 -42 54 -36 56"),
                Form(Slate, "M-39 50 C-41 60 -36 68 -28 68 C-20 68 -16 60 -18 50 C-24 46 -33 46 -39 50 Z"),
                Form(Copper, "M-28 55 A6 6 0 1 1 -28.1 55 Z"),
                Line(Umber, 1, "M-31.4 61 H-24.6 M-28 57.6 V64.4"),
                Form(Snow,
                    "M23 68 L24.6 62 C27 58 27.4 55 26.6 53 L22.6 55.4 L20.4 53 L25.6 45.6 L26 42.6 L28.6 44.4 "
                    + "C34.6 45.6 37 54 35.6 62 L37.4 68 Z"),
                Line(Ink, 1.3f, "M26.8 48.4 V48.5"),
                Line(Ash, 0.8f, "M22.6 65 H37"),
            ],
        },
        // Buzz Sullivan
        new()
        {
            Skin = Peach, BrowColor = Ash, Turn = 13, Nod = -5, Lean = -4, Age = 1.5f, Temples = 17.4f, Cheeks = 17.4f,
                Jaw = 14.2f,
            Chin = 7, Length = 26, Neck = 9.6f, Iris = Sea,
            Eyes = new(Size: 4.7f, Open: 0.85f, Squint: 0.9f), Brow = new(Thick: 1.2f, Arch: 1.7f, Height: 6.6f),
            Nose = new(10.2f, 4), Mouth = new(Width: 7.6f, Full: 1.4f, Smile: 2.8f, Smirk: 0.6f, Open: 2.4f, At: 16.4f),
            Body = new(Snow, 45, 43, Neckline: "C10 42 -10 42 -12 33"),
            Behind =
            [
                Flat(Sky.WithAlpha(0.22f), "M-37 -45 C-6 -42 34 -26 47 22 C28 -4 -2 -26 -38 -37 Z"),
                Flat(Sky.WithAlpha(0.4f), "M-37 -43 C-4 -38 30 -22 47 22 C26 -10 -4 -28 -38 -39 Z"),
                Flat(Sky.WithAlpha(0.35f), "M-37 -45 A7.4 7.4 0 1 1 -37.1 -45 Z"),
                Flat(White, "M-37 -42 A4.4 4.4 0 1 1 -37.1 -42 Z"),
            ],
            FrontHair =
            [
                Flat(Ash,
                    "M-18.6 1 C-21 -14 -16 -31 0 -31 C16 -31 21 -14 18.6 1 C18 -8 16 -13 11.6 -17 L4 -19 L-4 -19 "
                    + "L-11.6 -17 C-16 -13 -18 -8 -18.6 1 Z"),
                Line(Snow, 1, "M-17 -14 C-14 -26 -7 -30 2 -30.4"),
                Line(Silver, 0.7f,
                    "M-8 -20 V-21 M-3 -22 V-23 M3 -21.6 V-22.6 M8 -20.6 V-21.6 M-10 -24 V-25 M0 -26 V-27 M9 -25 V-26 "
                    + "M-14 -18 V-19 M14 -17 V-18"),
            ],
            Clothes =
            [
                Form(Copper, "M-23 35 C-20 46 20 46 23 35 L25 43 C21 55 -21 55 -25 43 Z"),
                Form(Silver, "M-23 35 C-20 46 20 46 23 35 C19 40 8 41.6 0 41.6 C-8 41.6 -19 40 -23 35 Z"),
                Line(Umber, 2, "M-19 48 V48.1 M-7 51 V51.1 M7 51 V51.1 M19 48 V48.1"),
                Form(Navy, "M-33 56 H-15 V68 H-33 Z"),
                Line(Gold, 2, "M-29 60 V60.1 M-24 60 V60.1 M-19 60 V60.1 M-29 64.6 V64.7"),
                Line(Ash, 0.8f, "M-14 54 V72 M14 54 V72"),
                Form(Brick, "M18 56 H32 V60 H18 Z"),
            ],
        },
        // Vivica Rorezu-Cavalcanti
        new()
        {
            Skin = Olive, Turn = -18, Nod = 4, Lean = -8, Age = 0.5f, Temples = 17, Cheeks = 16.6f, Jaw = 13, Chin = 5.6f,
            Length = 27, Neck = 8, Lips = Brick,
            Eyes = new(Size: 5, Open: 0.75f, Slant: 1.2f, Fold: 2, LookY: -0.8f),
            Brow = new(Thick: 1.2f, Arch: 3.2f, Height: 7, Raised: 1.4f), Nose = new(11.6f, 3.9f, 1.6f),
            Mouth = new(Width: 6, Full: 2.5f, Smile: 0.9f, Smirk: 1, At: 18.4f),
            Body = new(Wine, 38, 45, Neckline: "L9 54 C4 57 -4 57 -9 54 L-12 33"),
            BackHair =
            [
                Form(Ink,
                    "M4 -44 C28 -46 38 -26 32 -12 C42 -2 38 14 30 18 C34 30 22 36 14 30 L-16 28 C-28 32 -34 20 -28 12 "
                    + "C-36 2 -34 -12 -26 -18 C-28 -36 -12 -44 4 -44 Z"),
            ],
            FrontHair =
            [
                Form(Ink,
                    "M-18.6 8 C-28 -2 -28 -26 -14 -36 C-2 -46 22 -44 27 -28 C32 -14 26 0 20 12 C20 0 18 -8 13 -14 "
                    + "C6 -16 -2 -18 -7 -24 C-10 -16 -17 -10 -18.6 8 Z"),
                Form(Snow,
                    "M-7 -24 C-8 -34 2 -42 14 -40 C6 -36 2 -30 3 -22 C8 -14 18 -10 21 4 C16 -8 10 -13 2 -17 "
                    + "C-2 -19 -5 -21 -7 -24 Z"),
                Line(Slate, 0.9f,
                    "M-12 -22 C-16 -16 -20 -8 -20 2 M-11 -28 C-18 -22 -23 -14 -23 -4 M18 -32 C26 -24 26 -12 23 -2"),
            ],
            Face =
            [
                Form(Night,
                    "M-15.4 3.6 C-11 2.4 -5 2.6 -2.4 4 C-0.8 3.4 0.8 3.4 2.4 4 C5 2.6 11 2.4 15.4 3.6 C16 9 13 12 9 12 "
                    + "C5 12 2.6 9.6 1.8 6.2 H-1.8 C-2.6 9.6 -5 12 -9 12 C-13 12 -16 9 -15.4 3.6 Z"),
                Line(Rose, 1, "M-12.6 5.4 L-9.8 9 M5.4 5.4 L8.2 9"),
                Line(Night, 1.1f, "M-15.4 4 L-19 -1 M15.4 4 L19 -1"),
                Flat(Night, "M8.6 18.6 A0.8 0.8 0 1 1 8.5 18.6 Z"),
            ],
            Clothes =
            [
                Curls(Rose, 8,
                    "M-16 31 C-28 32 -40 40 -42 54 C-42 62 -34 70 -28 72 H-10 C-20 66 -22 54 -14 46 Z M16 31 "
                    + "C28 32 40 40 42 54 C42 62 34 70 28 72 H10 C20 66 22 54 14 46 Z"),
                Line(Gold, 1.1f, "M-11 36 C-8 46 8 46 11 36"),
                Form(Sky, "M0 43 L3 48 L0 53 L-3 48 Z"),
            ],
            Front = [Form(Gold, "M18 13 A3 3 0 1 1 17.9 13 Z M18 20 L21.4 27 L18 34 L14.6 27 Z")],
        },
        // Keahi Malae
        new()
        {
            Skin = Amber, Turn = 16, Nod = 3, Lean = 2, Age = 0.3f, Temples = 17.2f, Cheeks = 17.4f, Jaw = 14.8f, Chin = 7,
            Length = 27, Neck = 11,
            Eyes = new(Size: 4.8f, Open: 0.8f, Slant: 0.9f), Brow = new(Thick: 2, Arch: 1.4f, Height: 5.8f, Worry: -0.8f),
            Nose = new(10.4f, 4.8f, 0.6f), Mouth = new(Width: 6.2f, Full: 2, Smile: 0.7f, Smirk: 1, At: 17.6f),
            Body = new(Silver, 44, 41, Neckline: "C8 42 -8 42 -12 33"),
            Behind =
            [
                Flat(Brick, "M-47 74 C-49 56 -44 44 -46 32 C-47 18 -40 10 -37 -2 C-33 10 -28 18 -25 30 L-20 74 Z"),
                Flat(Copper, "M-45 74 C-46 58 -41 48 -42 38 C-42 28 -38 22 -36 14 C-33 22 -29 28 -27 38 L-22 74 Z"),
                Flat(Gold, "M-42 74 C-43 60 -39 52 -39 46 C-38 40 -36 36 -35 32 C-33 38 -30 42 -29 50 L-26 74 Z"),
                Line(White.WithAlpha(0.3f), 2.4f, "M37 34 C46 22 30 12 39 -2 C46 -14 34 -24 40 -36"),
            ],
            BackHair =
            [
                Form(Silver,
                    "M0 -39 C20 -39 28 -24 27 -2 C26 14 23 26 18 36 H-18 C-23 26 -26 14 -27 -2 C-28 -24 -20 -39 0 -39 Z"),
                Flat(Coal,
                    "M0 -33 C16 -33 23 -18 22 -2 C21 12 18 24 13 33 H-13 C-18 24 -21 12 -22 -2 C-23 -18 -16 -33 0 -33 Z"),
            ],
            FrontHair =
            [
                Form(Ink,
                    "M-18.6 3 C-22 -8 -20 -24 -8 -30 H10 C20 -24 22 -8 18.6 3 C18 -5 16 -11 12 -14 L8 -9 L5 -15 L0 -10 "
                    + "L-3 -16 L-9 -10 L-12 -14 C-16 -10 -18 -4 -18.6 3 Z"),
                Form(Gold,
                    "M-25 -17 C-10 -23 10 -23 25 -17 C28 -26 26 -38 18 -43 C8 -47 -8 -47 -18 -43 C-26 -38 -28 -26 -25 -17 "
                    + "Z"),
                Flat(Copper,
                    "M-21 -22 C-15 -24 -11 -30 -7 -27 C-3 -24 1 -34 6 -29 C10 -25 15 -27 21 -22 "
                    + "C10 -25.6 -10 -25.6 -21 -22 Z"),
                Line(White, 1.2f, "M-20 -35 C-17 -39.4 -12 -41.4 -7 -42"),
                Form(Ash, "M-27 -20 A3 3 0 1 1 -27.1 -20 Z M27 -20 A3 3 0 1 1 26.9 -20 Z"),
            ],
            Face =
            [
                Flat(Ink.WithAlpha(0.5f),
                    "M-16.6 9 C-15 18 -10 25 -5 27.5 C-2 28.5 2 28.5 5 27.5 C10 25 15 18 16.6 9 C13 15 10 16 7.8 15 "
                    + "C4 13 -4 13 -7.8 15 C-10 16 -13 15 -16.6 9 Z M-6.8 17.4 C-3 15.8 3 15.8 6.8 17.4 "
                    + "C4 22 -4 22 -6.8 17.4 Z"),
                Line(Copper, 1, "M-15 -5 C-16.4 2 -15 10 -12 16"),
            ],
            Clothes =
            [
                Form(Ash,
                    "M-13 30 C-28 30 -38 38 -34 50 C-22 56 -8 54 0 48 C8 54 22 56 34 50 C38 38 28 30 13 30 "
                    + "C12 43 -12 43 -13 30 Z"),
                Line(Snow, 0.8f, "M-28 36 C-24 46 -10 50 0 46 C10 50 24 46 28 36"),
                Line(Ash, 1, "M-44 58 C-30 62 -14 60 0 56 C14 60 30 62 44 58 M0 50 V72"),
                Form(Copper, "M-6 58 H6 V65 H-6 Z"),
            ],
        },
    ];
}
