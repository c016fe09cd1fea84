using static Verdanova.Game.Paint;
using static Verdanova.Game.PersonShape;

namespace Verdanova.Game;

// The common governors.
static partial class People
{
    /// <summary>In the order of <see cref="QVGovernorType"/>, starting with <see cref="QVGovernorType.Common1"/>.</summary>
    public static readonly Person[] Common =
    [
        // Olivia Stein
        new()
        {
            Skin = Porcelain, BrowColor = Sand, Iris = Sea, Turn = -20, Age = 0.6f, Jaw = 12, Chin = 5,
            Brow = new(Raised: -1.8f, Thick: 1), Mouth = new(Smile: 0.3f, Smirk: 1.2f),
            Body = new(Snow, 38, Neckline: "L-1 52 L-12 33"),
            BackHair =
            [
                Line(Ochre, 1.6f, "M8 2 L31 -17"),
                Form(White, "M29 -17.5 L31.5 -14.6 C36 -18 38.5 -22 39 -26 C34.5 -25 31 -22 29 -17.5 Z"),
                Form(Silver,
                    "M-2 -34 C18 -36 24 -20 23 -4 C22 8 21 14 16 20 L-17 22 C-25 14 -26 -6 -22 -20 "
                    + "C-18 -31 -10 -35 -2 -34 Z"),
            ],
            FrontHair =
            [
                Form(Snow,
                    "M4 -35 C19 -34 25 -20 24 -2 C23 12 22 20 18 26 C20 12 19 -2 17 -8 C8 -10 -2 -14 -8 -20 "
                    + "C-12 -13 -17 -6 -18 4 C-19 12 -21 16 -22 12 C-26 -6 -25 -20 -17 -28 C-11 -33 -3 -36 4 -35 Z"),
            ],
            Clothes =
            [
                Line(Silver, 2.6f, "M-22 44 L-15 72 M14 41 L13 72"),
                Flat(Sea,
                    "M-30 55 C-28 53 -25 55 -26 57.6 C-28 59.4 -31 58 -30 55 Z M20 50 A1.8 1.8 0 1 1 19.9 50 Z M25 58 "
                    + "A1.2 1.2 0 1 1 24.9 58 Z M-24 64 A1.3 1.3 0 1 1 -24.1 64 Z"),
            ],
            Face =
            [
                Flat(White, "M-12 9 C-10 7.5 -7 8.4 -7.6 9.6 C-8.4 10.6 -10 10 -12 10.4 Z M-6 11.4 C-5 11 -4.6 12 -5.6 12.2 Z"),
            ],
        },
        // Miguel Akna Henriquez Sepúlveda
        new()
        {
            Skin = Tan, Turn = 16, Lean = 3, Age = 1, Temples = 18, Cheeks = 19, Jaw = 17, Chin = 9, Length = 25, Neck = 11,
            Eyes = new(Open: 0.7f, Squint: 0.7f), Brow = new(Thick: 2, Worry: 0.8f), Nose = new(10, 4.8f),
            Mouth = new(Smile: 2.2f, At: 17),
            Body = new(Leather, 41),
            FrontHair =
            [
                Form(Ink,
                    "M-18.5 2 C-20 -4 -20 -8 -19.5 -12 L-15 -10 C-16 -6 -17 -2 -18.5 2 Z M18.5 2 C20 -4 20 -8 19.5 -12 "
                    + "L15 -10 C16 -6 17 -2 18.5 2 Z"),
                Curls(Ochre, 3, "M0 -47 A5.5 5.5 0 1 1 -0.1 -47 Z"),
                Form(Brick, "M-20 -12 C-21 -28 -12 -38 0 -38 C12 -38 21 -28 20 -12 Z"),
                Line(Wine, 0.9f, "M-10 -16 C-11 -26 -8 -33 -3 -37 M0 -17 V-37 M10 -16 C11 -26 8 -33 3 -37"),
                Form(Ochre, "M-21.5 -9 C-12 -13.5 12 -13.5 21.5 -9 L21.5 -16 C12 -21 -12 -21 -21.5 -16 Z"),
            ],
            Face =
            [
                Form(Ink, "M0 14 C-3 12 -7 13 -9.5 16.5 C-6 16.5 -3 16.8 0 15.8 C3 16.8 6 16.5 9.5 16.5 C7 13 3 12 0 14 Z"),
            ],
            Clothes =
            [
                Line(Ochre, 2, "M-36 50 C-20 60 20 60 36 50"),
                Line(Brick, 2.4f, "M-38 56 C-20 66 20 66 38 56"),
                Form(Snow, "M-39 53 H-9 V61 H-39 Z"),
                Line(Ash, 0.7f, "M-36 56 H-12 M-36 58.6 H-18"),
                Form(Ochre, "M-17 29 C-8 37 8 37 17 29 C21 33 21 39 18 42 C8 49 -8 49 -18 42 C-21 39 -21 33 -17 29 Z"),
                Line(Leather, 0.7f, "M-15 38 C-5 44 8 44 16 37 M-12 33 C-4 38 6 38 12 33"),
            ],
            Front =
            [
                Line(Silver, 1.2f, "M24 52 L33 36"),
                Form(Umber, "M14 50 C12 58 16 66 23 66 C30 66 34 58 32 50 C28 47 18 47 14 50 Z"),
                Line(Silver, 1.1f, "M14 50.5 C18 53 28 53 32 50.5"),
                Line(White.WithAlpha(0.35f), 0.9f, "M19 45 C17 41 21 39 19 35 M25 44 C23 40 27 38 25 33"),
            ],
        },
        // Elle De León
        new()
        {
            Skin = Amber, Turn = -6, Nod = -5, Age = 0.5f, Temples = 17, Cheeks = 17.5f, Jaw = 15.5f, Chin = 7.5f, Neck = 11.5f,
            Eyes = new(Open: 0.85f, Slant: 0.9f), Brow = new(Thick: 1.7f, Worry: -0.6f), Nose = new(10, 4.6f),
            Mouth = new(Smile: 0.6f, Smirk: 1.8f, Full: 2.3f),
            Body = new(Pine, 44, 46),
            Behind = [Form(Umber, "M-31 41 C-30 30 30 30 31 41 V46 H-31 Z")],
            FrontHair =
            [
                Flat(Ink.WithAlpha(0.55f),
                    "M-18.4 0 C-20 -14 -17 -26 -8 -30 L-8 -19 C-14 -17 -16.5 -10 -18.4 0 Z M18.4 0 C20 -14 17 -26 8 -30 "
                    + "L8 -19 C14 -17 16.5 -10 18.4 0 Z"),
                Curls(Ink, 4,
                    "M-9 -17 C-15 -25 -13 -36 -5 -40 C4 -44 13 -38 13 -29 C13 -23 11 -19 8 -17 C3 -19 -4 -19 -9 -17 Z"),
            ],
            Face = [Line(Rose, 0.8f, "M11 -9 L13.5 -3.4")],
            Clothes = [Form(Slate, "M-40 54 H-24 V66 H-40 Z"), Line(Gold, 1, "M-36 62 L-32 58 L-28 61")],
            Front =
            [
                Form(Copper, "M-31 40 C-29 52 29 52 31 40 L32 49 C29 62 -29 62 -32 49 Z"),
                Form(Gold, "M-31 40 C-29 52 29 52 31 40 C27 46 14 47.5 0 47.5 C-14 47.5 -27 46 -31 40 Z"),
                Line(Umber, 2.6f, "M-26 52 V52.1 M-13 56 V56.1 M0 57 V57.1 M13 56 V56.1 M26 52 V52.1"),
                Line(Straw, 0.9f, "M-26 47 C-14 51 4 52 14 51"),
            ],
        },
        // Frank M. Srikar
        new()
        {
            Skin = Amber, BrowColor = Silver, Turn = 20, Nod = 7, Age = 1.5f, Cheeks = 15.5f, Jaw = 12.5f, Length = 28,
            Ears = 1.25f, Neck = 8,
            Eyes = new(LookY: -0.8f), Brow = new(Thick: 2.1f, Arch: 2.2f, Raised: 1), Nose = new(11.5f, 4.6f, 1, 0.8f),
            Mouth = new(Smile: 0.4f, Smirk: 0.6f, At: 18.5f),
            Body = new(Plum, 36, 44, Neckline: "L0 56 L-12 33"),
            BackHair = [Curls(Silver, 4, "M-20 -9 C-25 2 -21 13 -14 14 H14 C21 13 25 2 20 -9 Z")],
            FrontHair =
            [
                Curls(Silver, 3,
                    "M-16 -12 C-21 -14 -24 -8 -23 -2 C-22 2 -20 2 -18.5 0 C-17 -4 -16 -7 -16 -12 Z M16 -12 "
                    + "C16 -7 17 -4 18.5 0 C20 2 22 2 23 -2 C24 -8 21 -14 16 -12 Z"),
                Line(Silver, 0.5f, "M-9 -26 C-4 -32 7 -32 12 -25 M-11 -23 C-4 -29 7 -29 13 -22"),
            ],
            Face =
            [
                Form(Silver,
                    "M0 14.5 C-3 12 -7 13.5 -9.5 18.5 C-6 17.5 -3 18.2 0 17 C3 18.2 6 17.5 9.5 18.5 C7 13.5 3 12 0 14.5 Z"),
                Line(Ink, 1.4f,
                    "M-15 -4.5 H-2.6 C-2 4.8 -5 6.8 -8.6 6.8 C-13.4 6.8 -15.4 3 -15 -4.5 Z M15 -4.5 H2.6 "
                    + "C2 4.8 5 6.8 8.6 6.8 C13.4 6.8 15.4 3 15 -4.5 Z M-2.6 -2.4 C-1 -3.4 1 -3.4 2.6 -2.4 M-15 -3 "
                    + "L-18.6 -3 M15 -3 H18.6"),
            ],
            Clothes =
            [
                Form(Snow, "M-11 33 L-7 36.5 C-3 39.5 3 39.5 7 36.5 L11 33 L0 55 Z"),
                Form(Brick, "M0 40 C-3 37 -7 35.5 -10 36 V45 C-7 45 -3 43.4 0 41.4 C3 43.4 7 45 10 45 V36 C7 35.5 3 37 0 40 Z"),
            ],
            Front =
            [
                Line(Silver, 0.6f, "M33 -54 V-33"),
                Flat(Sky.WithAlpha(0.14f), "M33 -31 C43 -31 45 -15 33 -13 C21 -15 23 -31 33 -31 Z"),
                Line(Sky, 0.7f,
                    "M33 -31 C43 -31 45 -15 33 -13 C21 -15 23 -31 33 -31 Z M31 -33.4 H35 M27.5 -26 "
                    + "C26.6 -23.5 26.8 -20.5 28.4 -18.4"),
            ],
        },
        // Rafael Francisco Nogueira
        new()
        {
            Skin = Olive, Turn = 14, Nod = -14, Lean = -9, Age = 0.4f, Temples = 18, Cheeks = 18, Jaw = 16.5f, Chin = 8,
            Neck = 13,
            Eyes = new(Open: 0), Brow = new(Thick: 2, Worry: 2.2f, Height: 6.8f), Nose = new(11, 4.6f, 1),
            Mouth = new(Width: 5.6f, Smile: -0.8f, Full: 2, Open: 5, At: 16),
            Body = new(Wine, 44, 41),
            FrontHair =
            [
                Form(Ink,
                    "M-18.5 3 C-23 -12 -22 -27 -12 -33 C-2 -39 10 -38 17 -31 C23 -25 23 -10 18.5 3 C18 -7 16 -14 11 -17.5 "
                    + "C6 -20 3 -16.5 -2 -19 C-8 -21.5 -15 -16 -16.5 -7 Z"),
                Line(Slate, 0.8f, "M-13 -20 C-12 -27 -6 -32 2 -33 M-5 -21.5 C-4 -27 3 -31 11 -29 M6 -20 C8 -25 13 -26 17 -22"),
            ],
            Face =
            [
                Form(Ink,
                    "M-17.5 3 C-16 12 -12 15.5 -7.4 14.5 C-4 11.5 4 11.5 7.4 14.5 C12 15.5 16 12 17.5 3 C18 15 14 24 7 30 "
                    + "C3 35.5 -3 35.5 -7 30 C-14 24 -18 15 -17.5 3 Z M-6.8 16.6 C-7 21 -5 24.8 0 24.8 "
                    + "C5 24.8 7 21 6.8 16.6 C4 14.4 -4 14.4 -6.8 16.6 Z"),
            ],
            Clothes =
            [
                Form(Snow, "M-9 36 C-4 40 4 40 9 36 C12 44 7 55 0 60 C-7 55 -12 44 -9 36 Z"),
                Line(Ash, 0.6f, "M-3 41 C-5 46 -3 52 0 57 M3 41 C5 46 4 50 2 53"),
                Curls(Sand, 4,
                    "M-12 31 C-22 35 -29 42 -27 52 C-25 60 -20 66 -14 70 L-6 62 C-12 54 -13 44 -10 36 Z M12 31 L10 36 "
                    + "C13 44 12 54 6 62 L14 70 C20 66 25 60 27 52 C29 42 22 35 12 31 Z"),
            ],
        },
        // Lola Faradova
        new()
        {
            Skin = Porcelain, Turn = 24, Nod = -3, Temples = 16.5f, Cheeks = 15.4f, Jaw = 11.5f, Chin = 4.6f, Length = 28,
            Neck = 7.6f, Iris = Moss, Lips = Brick,
            Eyes = new(Open: 0.62f, Slant: 1.2f, Fold: 1.8f, LookX: -0.8f), Brow = new(Thick: 1, Arch: 2.6f, Height: 6),
            Nose = new(11.5f, 3.6f, 1), Mouth = new(5.4f, 2, 0, 0.6f, At: 18.4f),
            Body = new(Coal, 35, 44, Neckline: "L9 29 C4 33 -4 33 -9 29 L-12 33"),
            BackHair = [Form(Ink, "M-21 -12 H21 C25 4 22 15 18 19 H-18 C-22 15 -25 4 -21 -12 Z")],
            FrontHair =
            [
                Form(Ink,
                    "M-18 20 C-25 6 -25 -14 -19 -26 C-13 -35 13 -35 19 -26 C25 -14 25 6 18 20 L12.5 17 "
                    + "C17 6 17.5 -4 16.5 -10 H-16.5 C-17.5 -4 -17 6 -12.5 17 Z"),
                Line(Slate, 0.8f, "M-15 -13 C-16 -22 -10 -30 -3 -32 M-8 -13 C-9 -21 -4 -28 2 -31"),
            ],
            Front =
            [
                Line(Coal, 1.6f, "M-9 38 C-16 34 -16 30 -14 27 M13 38 C18 34 18 30 15 27"),
                Form(Slate, "M-9 34 C-10 44 -5 50 2 50 C9 50 14 44 13 34 C8 31 -4 31 -9 34 Z"),
                Form(Teal, "M-9 39.5 A5.5 5.5 0 1 1 -9.1 39.5 Z M13 39.5 A5.5 5.5 0 1 1 12.9 39.5 Z"),
                Line(Sky, 0.5f, "M-9 42.5 A2.5 2.5 0 1 1 -9.1 42.5 Z M13 42.5 A2.5 2.5 0 1 1 12.9 42.5 Z"),
            ],
        },
        // Zora Ikhwezi Michel
        new()
        {
            Skin = Cocoa, Turn = 10, Lean = -6, Temples = 17, Cheeks = 17, Jaw = 13, Chin = 6, Length = 26, Neck = 8.5f,
            Eyes = new(Size: 4.9f, Open: 1.05f, Slant: 0.8f, Squint: 0.5f), Brow = new(Thick: 1.2f, Arch: 2, Height: 7),
            Nose = new(9.5f, 4.8f), Mouth = new(Width: 7, Full: 2.4f, Smile: 2.4f, Open: 2),
            Body = new(Ochre, 37, Neckline: "C6 46 -6 46 -12 33"),
            BackHair =
            [
                Curls(Ink, 7,
                    "M0 -43 C24 -44 37 -28 36 -8 C35 10 26 18 15 19 H-15 C-27 18 -36 10 -36 -9 C-37 -28 -24 -43 0 -43 Z"),
            ],
            FrontHair =
            [
                Curls(Ink, 4,
                    "M-18.5 0 C-24 -16 -20 -30 0 -33 C20 -30 24 -16 18.5 0 C18 -8 17 -13 12 -17 C4 -21 -4 -21 -12 -17 "
                    + "C-17 -13 -18 -8 -18.5 0 Z", isFlat: true),
                Line(Leaf, 0.9f, "M-19 -39 C-20 -43 -19 -46 -18 -48 M7 -42 C8 -45 8 -47 7 -50 M28 -27 C31 -30 33 -32 36 -33"),
                Form(Leaf,
                    "M-18 -47 C-22 -52 -26 -51 -28 -47 C-25 -44.5 -21 -44.5 -18 -47 Z M-18 -47.5 "
                    + "C-17 -52 -13 -53.5 -10 -51 C-11 -47.5 -14.5 -46 -18 -47.5 Z M7 -49 C4 -53 0 -52.5 -2 -49.5 "
                    + "C0 -46.5 4 -46.5 7 -49 Z M7 -49 C9 -53 13 -53 15.5 -50 C13.5 -47 10 -46.5 7 -49 Z M36 -33 "
                    + "C36 -38 39 -40 43 -39 C43 -35 40 -32 36 -33 Z M36 -33 C40 -33.5 43 -31 43 -28 "
                    + "C39 -27 36.5 -29 36 -33 Z"),
            ],
            Clothes =
            [
                Form(Teal, "M-23 40 L-15 36 L-13 54 H13 L15 36 L23 40 L24 70 H-24 Z"),
                Line(Gold, 3, "M-17 55 V55.1 M17 55 V55.1"),
                Line(Sea, 0.6f, "M-8 59 H8 V66"),
            ],
        },
        // Gwynn Badejo
        new()
        {
            Skin = Cocoa, Turn = -12, Lean = 9, Temples = 16, Cheeks = 15.5f, Jaw = 14, Chin = 8.5f, Length = 31, Ears = 1.35f,
            Neck = 9,
            Eyes = new(Open: 0.95f, Squint: 0.4f), Brow = new(Thick: 1.6f, Height: 7, Worry: 1.4f), Nose = new(12, 5),
            Mouth = new(Width: 7.4f, Full: 2.3f, Smile: 2.2f, Open: 2.4f, At: 20),
            Body = new(Navy, 38, 45),
            FrontHair =
            [
                Curls(Ink, 3,
                    "M-17 -2 L-18.5 -22 L-17.5 -39 C-8 -41 8 -41 17.5 -39 L18.5 -22 L17 -2 C17 -9 16 -14 13 -18 H-13 "
                    + "C-16 -14 -17 -9 -17 -2 Z"),
            ],
            Face = [Form(Sand, "M1 -17 L11 -11.5 L9.6 -8.8 L-0.4 -14.3 Z M3 -8.6 L8.6 -18 L11.2 -16.4 L5.6 -7 Z")],
            Clothes =
            [
                Form(Ochre,
                    "M-14 31 C-20 35 -24 38 -24 44 C-16 46 -8 50 -1 60 C6 50 16 46 24 44 C24 38 20 35 14 31 "
                    + "C12 42 6 48 0 50 C-6 48 -12 42 -14 31 Z"),
                Line(Ochre, 1.4f, "M-1 60 V70"),
            ],
        },
        // Dae-Hyun Yu
        new()
        {
            Skin = Honey, Turn = -14, Lean = -3, Age = 1, Temples = 17.5f, Cheeks = 17.5f, Jaw = 14.5f, Chin = 7,
            Eyes = new(Open: 0.72f, Fold: 0, Slant: 0.2f, Squint: 0.5f), Brow = new(Thick: 1.3f, Arch: 1, Worry: 1.2f),
            Nose = new(10, 4.1f), Mouth = new(Smile: 1.9f, Full: 1.5f),
            Body = new(Navy, 39, Neckline: "L-1 50 L-12 33"),
            Behind =
            [
                Form(Gold,
                    "M9 -53 C18 -46 27 -43 38 -43 C38 -33 41 -24 49 -17 C42 -9 39 0 39 10 C29 10 20 14 12 21 "
                    + "C3 15 -6 12 -17 12 C-17 2 -20 -7 -27 -14 C-20 -22 -17 -31 -18 -41 C-8 -41 1 -45 9 -53 Z"),
                Line(Ochre, 0.8f,
                    "M11 -16 L9 -52 M11 -16 L37 -42 M11 -16 L48 -17 M11 -16 L38 9 M11 -16 L-16 11 M11 -16 L-26 -14 "
                    + "M11 -16 L-17 -40"),
                Line(Silver, 1.5f, "M11 -16 L28 44"),
            ],
            FrontHair =
            [
                Form(Ink,
                    "M-18.3 1 C-21 -10 -21 -24 -13 -31 C-5 -37 9 -37 15 -31 C22 -24 21 -10 18.3 1 C18 -6 17 -11 14.5 -15 "
                    + "C8 -13 -2 -15 -7 -21 C-10 -15 -15 -12 -17 -6 Z"),
                Flat(Ash, "M-18.3 1 C-19.6 -5 -20 -9 -19.6 -13 L-17 -8 Z M18.3 1 C19.6 -5 20 -9 19.6 -13 L17 -8 Z"),
                Line(Slate, 0.7f, "M-7 -22 C-4 -30 4 -33 10 -31 M-4 -20 C0 -26 8 -28 14 -25"),
            ],
            Clothes =
            [
                Form(Snow, "M-11 33 C-5 38 5 38 11 33 L8 42 L0 52 L-8 42 Z"),
                Form(Slate,
                    "M-12 31 C-18 35 -22 39 -20 46 L-14 44 L-2 66 L-1 51 C-7 46 -10 40 -12 31 Z M12 31 C18 35 22 39 20 46 "
                    + "L14 44 L2 66 L1 51 C7 46 10 40 12 31 Z"),
            ],
            Front = [Line(Silver, 1.5f, "M25 33 L32 66")],
        },
        // Temmujin Battulga
        new()
        {
            Skin = Tan, Turn = -16, Age = 1, Temples = 18.5f, Cheeks = 19.8f, Jaw = 15.5f, Chin = 7, Length = 26, Neck = 11,
            Eyes = new(Open: 0.5f, Fold: 0, Slant: 1.1f, Squint: 0.5f, LookX: 0.8f),
            Brow = new(Thick: 1.1f, Arch: 1.8f, Height: 6.6f, Raised: -1.2f), Nose = new(9.5f, 4.6f),
            Mouth = new(Smile: 0.6f, Smirk: 2.2f),
            Body = new(Teal, 42, Neckline: "L10 29 C5 33 -5 33 -10 29 L-12 33"),
            FrontHair =
            [
                Form(Ink,
                    "M-18.5 2 C-20 -4 -20 -8 -19 -12 L-15.5 -10 C-16.5 -5 -17 -1 -18.5 2 Z M18.5 2 C20 -4 20 -8 19 -12 "
                    + "L15.5 -10 C16.5 -5 17 -1 18.5 2 Z"),
                Form(Wine, "M-18 -17 C-16 -31 -6 -36 0 -48 C6 -36 16 -31 18 -17 Z"),
                Line(Gold, 0.6f, "M0 -47 C-3 -36 -7 -28 -7 -18 M0 -47 C3 -36 7 -28 7 -18"),
                Form(Brick, "M0 -51.5 A2.6 2.6 0 1 1 -0.1 -51.5 Z"),
                Curls(Umber, 3.4f,
                    "M-23 -9 C-26 -15 -23 -22 -15 -23 C-6 -24.5 6 -24.5 15 -23 C23 -22 26 -15 23 -9 "
                    + "C14 -14 -14 -14 -23 -9 Z"),
            ],
            Face =
            [
                Form(Ink,
                    "M-0.8 13.6 C-5 12.6 -8.5 15 -10.5 22 C-8 18.4 -4.5 16.4 -0.8 15.8 Z M0.8 13.6 C5 12.6 8.5 15 10.5 22 "
                    + "C8 18.4 4.5 16.4 0.8 15.8 Z M-2.8 21.4 C-2.4 26 -1 30 0 32.4 C1 30 2.4 26 2.8 21.4 "
                    + "C1 22.2 -1 22.2 -2.8 21.4 Z"),
            ],
            Clothes =
            [
                Form(Gold, "M-13 29 C-6 35 6 35 13 29 L15 37 C6 43 -6 43 -15 37 Z"),
                Line(Gold, 2.2f, "M-10 41 C4 48 20 46 34 52"),
                Line(Silver, 1.6f, "M24 45 V51 M33 48 V56"),
            ],
        },
        // Tomoya Mukai
        new()
        {
            Skin = Honey, Turn = 12, Lean = 4, Temples = 16.8f, Cheeks = 16, Jaw = 12.5f, Chin = 5.5f, Neck = 8,
            Eyes = new(Open: 0.75f, Fold: 0.8f, Slant: 0.7f, LookX: 1.4f, LookY: 0.3f),
            Brow = new(Thick: 1.5f, Arch: 0.7f, Height: 5.8f), Nose = new(10.5f, 3.5f),
            Mouth = new(Width: 5.2f, Smile: -0.3f, Full: 1.6f),
            Body = new(Coal, 36, Neckline: "L9 28 C4 32 -4 32 -9 28 L-12 33"),
            FrontHair =
            [
                Form(Ink,
                    "M-18.5 2 L-21.5 -9 L-25 -14 L-21 -19 L-23 -28 L-15 -30 L-13 -38 L-4 -34 L4 -40 L8 -34 L17 -36 "
                    + "L17 -29 L24 -25 L20.5 -17 L23 -8 L18.5 2 C18 -5 17 -9 15 -12 L10 -8 L7 -15 L1 -8.5 L-3 -15 L-8 -7.5 "
                    + "L-11 -14 L-15.5 -8 Z"),
                Line(Slate, 0.8f, "M-16 -17 L-14 -27 M-3 -18 L1 -29 M8 -18 L12 -27"),
            ],
            Clothes =
            [
                Form(Moss, "M-25 41 L-15 37 L-14 56 H14 L15 37 L25 41 L26 70 H-26 Z"),
                Line(Silver, 1.6f, "M-19.5 48 H-14.6 M14.6 48 H19.5"),
            ],
            Front =
            [
                Form(Gold,
                    "M25 34.5 C24 41 29 44.5 35 44.5 C42 44.5 46 40 45 33.5 C43 31 40 32.5 38 33.5 "
                    + "C40 31 41 27.5 38.6 24.5 C36.4 21.8 31 21.8 29.4 25.5 C28.6 28 29 30 30 32 C28 33 26.4 32.4 25 34.5 Z"),
                Form(Copper, "M29.4 25.5 L24.4 27.4 L29 29.6 Z"),
                Line(Ink, 1.3f, "M32.4 26 V26.1"),
                Line(Ochre, 0.8f, "M36 37 C38 40 41 39.6 43 37"),
            ],
        },
        // Kainoa Akna Kalani
        new()
        {
            Skin = Amber, Turn = 16, Lean = 7, Temples = 17, Cheeks = 17, Jaw = 13.5f, Chin = 6.2f, Length = 26, Neck = 8.5f,
            Eyes = new(Size: 4.8f, Open: 0.95f, Slant: 0.9f, LookX: 0.8f), Brow = new(Thick: 1.4f, Arch: 1.7f),
            Nose = new(9.8f, 4.4f), Mouth = new(Full: 2.2f, Smile: 1.5f),
            Body = new(Teal, 37, Neckline: "C10 52 -10 52 -12 33"),
            BackHair =
            [
                Form(Chestnut,
                    "M0 -35 C17 -36 24 -24 24 -8 C24 10 27 25 33 26 C39 26.6 40.6 19.4 36.4 18.4 C35 18 34.4 19.6 35 21 "
                    + "C31.6 20 32 13 37 11 C43 9 48 15 46.6 25 C44.6 36 36 39 32 47 C29 56 22 64 12 68 L-18 66 "
                    + "C-30 54 -20 36 -23 14 C-26 -10 -18 -34 0 -35 Z"),
                Line(Sea, 1,
                    "M20 4 C21 22 27 31 34 31 C41 30 44 23 43 18 M18 12 C22 30 31 36 26 50 M-20 10 C-20 26 -26 40 -20 58"),
            ],
            FrontHair =
            [
                Form(Chestnut,
                    "M-20 10 C-25 -10 -21 -30 -5 -35 C12 -39 24 -27 23 -6 C22 8 26 18 33 26 C24 24 18 12 17 -2 "
                    + "C13 -11 5 -16 -4 -22 C-9 -15 -16 -10 -17.5 -2 C-18 4 -18 8 -20 10 Z"),
                Line(Leather, 0.8f, "M-4 -23 C0 -31 9 -33 15 -27 M-1 -20 C6 -26 14 -24 19 -16"),
            ],
            Clothes =
            [
                Line(Sand, 0.7f, "M-12 34 C-10 44 -4 48 0 51 C4 48 10 44 12 34"),
                Form(Sky, "M-1.6 50 H1.6 V53 C5 54.5 5 62 3 64.5 H-3 C-5 62 -5 54.5 -1.6 53 Z"),
                Form(Sand, "M-1.8 48.4 H1.8 V51 H-1.8 Z"),
            ],
        },
        // Zeke Peña
        new()
        {
            Skin = Olive, Turn = 20, Lean = 8, Age = 0.8f, Cheeks = 15.6f, Jaw = 12.8f, Chin = 6, Length = 28, Neck = 8.4f,
            Eyes = new(Open: 0.65f, Squint: 0.3f, LookX: -1.5f), Brow = new(Thick: 1.7f, Raised: 2.4f, Height: 5.8f),
            Nose = new(12, 4, 1.2f), Mouth = new(Width: 5.6f, Smile: 0.2f, Smirk: 1.2f, At: 18.5f),
            Body = new(Slate, 37),
            FrontHair =
            [
                Form(Umber,
                    "M-18.5 3 C-20.5 -3 -20.5 -8 -19.5 -13 L-14 -10 C-16 -6 -17 -2 -18.5 3 Z M18.5 3 "
                    + "C20.5 -3 20.5 -8 19.5 -13 L14 -10 C16 -6 17 -2 18.5 3 Z"),
                Form(Moss, "M-20 -9 C-22 -26 -16 -37 -4 -40 C6 -43 13 -40 12 -35 C18 -30 21 -20 20 -9 C8 -14 -8 -14 -20 -9 Z"),
                Line(Pine, 0.9f, "M-11 -14 C-13 -22 -10 -31 -4 -36 M0 -15 C-1 -23 0 -31 4 -36 M11 -14 C12 -22 11 -29 9 -33"),
            ],
            Face =
            [
                Flat(Ink.WithAlpha(0.3f),
                    "M-16.5 8 C-15 18 -10 25 -5 27.5 C-2 28.5 2 28.5 5 27.5 C10 25 15 18 16.5 8 C13 14.5 10 15.5 7.5 14.5 "
                    + "C4 13 -4 13 -7.5 14.5 C-10 15.5 -13 14.5 -16.5 8 Z M-6.4 17.6 C-3 16.6 3 16.6 6.4 17.6 "
                    + "C4 21.6 -4 21.6 -6.4 17.6 Z"),
            ],
            Clothes = [Line(Leather, 3.4f, "M-22 42 L-15 66 M22 42 L15 66")],
            Front =
            [
                Line(Silver, 1.2f, "M-16.6 3.4 C-23 24 -14 40 -2 45 M19 6 C23 26 12 40 -2 45"),
                Line(Brick, 1.9f, "M-2 45 C-1 54 8 58 20 52"),
                Form(Silver, "M24 45 A5.6 5.6 0 1 1 23.9 45 Z"),
                Line(Ash, 0.6f, "M24 47.6 A3 3 0 1 1 23.9 47.6 Z"),
            ],
        },
        // Yvonne Genet
        new()
        {
            Skin = Ebony, BrowColor = Silver, Turn = 10, Lean = 4, Age = 2, Temples = 17.6f, Cheeks = 18.6f, Jaw = 16.2f,
            Chin = 8.5f, Length = 24.6f, Neck = 10,
            Eyes = new(Open: 0.6f, Squint: 0.9f), Brow = new(Thick: 1.1f, Arch: 2, Height: 6.6f, Worry: 0.6f),
            Nose = new(9.4f, 5), Mouth = new(Width: 7.2f, Full: 2, Smile: 2.8f, Open: 1.8f, At: 16),
            Body = new(Sea, 40, 43, Neckline: "L0 47 L-12 33"),
            FrontHair =
            [
                Curls(Snow, 4.4f,
                    "M-18.5 2 C-23 -9 -22 -26 -11 -32 C-3 -36 8 -35 14 -30 C23 -24 22 -8 18.5 2 C17 -5 16 -11 12 -15 "
                    + "C4 -19 -4 -19 -12 -15 C-16 -11 -17 -5 -18.5 2 Z"),
            ],
            Clothes =
            [
                Form(Snow, "M-12 33 L-20 38 L-11 48 L0 47 Z M12 33 L20 38 L11 48 L0 47 Z"),
                Line(Teal, 0.8f, "M0 48 V70"),
            ],
            Front =
            [
                Line(Gold, 1.6f, "M-25 47 H-17"),
                Line(Ash, 1.6f, "M-21 47 V52"),
                Form(Snow, "M-21 51.5 A5.4 5.4 0 1 1 -21.1 51.5 Z"),
                Line(Gold, 1, "M-21 51.5 A5.4 5.4 0 1 1 -21.1 51.5 Z"),
                Line(Ink, 0.8f, "M-21 54.2 V57 L-19 58"),
            ],
        },
        // Faizah Kirmani
        new()
        {
            Skin = Olive, Turn = -26, Nod = -6, Temples = 16.8f, Cheeks = 16, Jaw = 12.6f, Chin = 5.6f, Length = 27.5f,
            Neck = 8, Lips = Wine,
            Eyes = new(Size: 5, Open: 0.8f, Slant: 1, Fold: 1.7f, LookX: -1), Brow = new(Thick: 1.5f, Arch: 2.4f),
            Nose = new(12, 3.9f, 2.4f, 0.8f), Mouth = new(Width: 5.6f, Full: 2.1f, Smile: 0.8f, At: 18),
            Body = new(Wine, 38),
            BackHair =
            [
                Form(Wine,
                    "M2 -38 C21 -39 28 -23 27 -6 C27 10 29 22 34 34 L28 52 H-26 L-24 38 C-20 28 -22 12 -22 -4 "
                    + "C-24 -24 -14 -38 2 -38 Z"),
            ],
            Clothes =
            [
                Form(Wine, "M-13 29 C-10 43 6 49 20 41 C30 36 42 44 46 58 L34 68 C10 66 -10 60 -18 46 C-21 38 -18 32 -13 29 Z"),
                Line(Gold, 0.9f, "M-15 33 C-12 47 8 54 24 46 C33 42 40 48 43 58"),
                Line(Plum, 0.8f, "M-10 40 C0 50 14 54 28 51"),
            ],
            FrontHair =
            [
                Form(Ink, "M-18 0 C-19 -14 -14 -25 0 -26 C14 -25 20 -14 18.5 2 C17 -8 12 -14 1 -20 C-9 -16 -15 -10 -18 0 Z"),
                Form(Wine,
                    "M-21 10 C-25 -12 -21 -36 2 -39 C24 -38 29 -14 22 12 C22 0 20 -16 13 -24 C4 -29 -6 -28 -13 -23 "
                    + "C-18 -16 -19 -4 -21 10 Z"),
                Line(Gold, 0.9f, "M22 12 C22 0 20 -16 13 -24 C4 -29 -6 -28 -13 -23 C-18 -16 -19 -4 -21 10"),
            ],
            Front =
            [
                Line(Gold, 0.6f, "M-10 48 L-20 54 M-10 48 L-8 54"),
                Form(Gold, "M-25 54 H-17 L-16 64 H-26 Z M-13 54 H-5 L-4 64 H-14 Z"),
                Line(Umber, 1, "M-17 57 H-13 M-25.6 62 H-16.4 M-13.6 62 H-4.4"),
            ],
        },
        // Raj Ahmad Shah
        new()
        {
            Skin = Amber, Turn = -12, Lean = -4, Age = 0.5f, Temples = 18, Cheeks = 20, Jaw = 18.6f, Chin = 11, Length = 25.4f,
            Neck = 13,
            Eyes = new(Open: 0.85f, Squint: 0.6f, LookX: 1.2f, LookY: -0.4f),
            Brow = new(Thick: 2, Arch: 2.4f, Height: 7, Raised: 1), Nose = new(10, 5),
            Mouth = new(Width: 5.6f, Smile: 1.8f, At: 18.4f),
            Body = new(Snow, 44, 41, Neckline: "L10 28 C5 33 -5 33 -10 28 L-12 33"),
            FrontHair =
            [
                Form(Ink,
                    "M-19 4 C-21 -3 -21 -9 -19.5 -14 L-15 -10 C-17 -6 -18 -1 -19 4 Z M19 4 C21 -3 21 -9 19.5 -14 L15 -10 "
                    + "C17 -6 18 -1 19 4 Z"),
                Form(Snow,
                    "M-18 -16 C-29 -20 -30 -36 -16 -38 C-14 -48 2 -51 7 -44 C16 -49 27 -43 23 -35 C31 -31 28 -18 18 -16 Z"),
                Line(Silver, 0.9f, "M-10 -20 C-11 -28 -12 -31 -15 -35 M1 -21 C1 -29 3 -34 6 -41 M11 -20 C13 -26 17 -30 21 -32"),
                Form(Snow, "M-20 -11 C-8 -15 8 -15 20 -11 L20 -19 C8 -23 -8 -23 -20 -19 Z"),
            ],
            Face =
            [
                Form(Ink,
                    "M0 13.6 C-4 12 -8 14.4 -12 15 C-15.6 15.4 -17.4 12.6 -15.8 9.6 C-20.6 12 -19.4 19.4 -13.4 19.2 "
                    + "C-8 19 -4 17.6 0 16.4 C4 17.6 8 19 13.4 19.2 C19.4 19.4 20.6 12 15.8 9.6 C17.4 12.6 15.6 15.4 12 15 "
                    + "C8 14.4 4 12 0 13.6 Z"),
            ],
            Clothes =
            [
                Line(Silver, 0.9f, "M-14 34 C-8 42 6 46 12 70"),
                Line(Ash, 2.2f, "M-6 50 V50.1 M-4 60 V60.1 M-20 52 V52.1 M-18 62 V62.1"),
            ],
            Front =
            [
                Flat(Leaf, "M19 46 H37 C39 50 39 60 37 66 H19 C17 60 17 50 19 46 Z"),
                Line(Pine, 0.8f, "M21 50 C25 48 29 52 35 50 M22 56 C27 54 30 58 35 56"),
                Line(Sky, 0.8f, "M19 46 C17 50 17 60 19 66 M37 46 C39 50 39 60 37 66"),
                Form(Ochre, "M18 41 H38 V46 H18 Z"),
            ],
        },
        // Sendhil Ma'at Sharma
        new()
        {
            Skin = Cocoa, BrowColor = Ash, Turn = 16, Nod = 2, Age = 1.3f, Temples = 17, Cheeks = 15.4f, Jaw = 12, Chin = 5.6f,
            Length = 27.5f, Neck = 8,
            Eyes = new(Open: 1.05f, LookX: 0.6f), Brow = new(Thick: 2, Arch: 1.9f, Height: 7, Worry: 0.6f),
            Nose = new(12, 4.6f, 1), Mouth = new(Width: 5.4f, Smile: 1.4f, At: 18),
            Body = new(Moss, 35, 44),
            BackHair = [Curls(Ash, 6, "M-20 -24 C-30 -14 -28 8 -20 14 H20 C28 8 30 -14 20 -24 Z")],
            FrontHair =
            [
                Curls(Ash, 5,
                    "M-18 2 C-24 -8 -26 -24 -15 -31 C-5 -38 8 -37 16 -31 C26 -24 24 -8 18 2 C17 -6 17 -12 13 -17 "
                    + "C8 -23 3 -20 0 -23 C-4 -20 -10 -22 -14 -16 C-17 -12 -17 -6 -18 2 Z"),
            ],
            Face =
            [
                Curls(Ash, 4,
                    "M-16.6 6 C-14 13 -10 15 -7.4 14 C-4 12.4 4 12.4 7.4 14 C10 15 14 13 16.6 6 C17.6 18 16 29 10 37 "
                    + "C6 44 -6 44 -10 37 C-16 29 -17.6 18 -16.6 6 Z M-5.6 17 C-4 21 4 21 5.6 17 C3 15.8 -3 15.8 -5.6 17 Z"),
                Line(Copper, 1,
                    "M-8.4 -5 A5.8 5.6 0 1 1 -8.5 -5 Z M8.4 -5 A5.8 5.6 0 1 1 8.3 -5 Z M-14.2 -0.6 L-18.4 -2 M14.2 -0.6 "
                    + "L18.4 -2"),
                Line(Snow, 2.2f, "M-2.6 -0.8 C-1 -2 1 -2 2.6 -0.8"),
            ],
            Clothes =
            [
                Line(Gold, 4, "M-12 32 C-16 42 -14 54 -16 68 M12 32 C17 42 15 52 16 68"),
                Line(Umber, 0.6f,
                    "M-15.6 40 H-12.6 M-16.6 44 H-14 M-16.8 48 H-13 M-17 52 H-14.4 M-17.2 56 H-13.4 M-17.4 60 H-15 M13 40 "
                    + "H17 M14 44 H17.6 M13.6 48 H17.6 M14 52 H17.4 M13.8 56 H17.6 M14.4 60 H17.6"),
            ],
        },
        // Minh Tran
        new()
        {
            Skin = Honey, Turn = 14, Nod = 11, Lean = -3, Temples = 17, Cheeks = 16.8f, Jaw = 13, Chin = 6, Length = 25.6f,
            Neck = 8,
            Eyes = new(Open: 0.5f, Fold: 0.9f, Slant: 0.7f, LookX: 0.8f, LookY: 1.2f),
            Brow = new(Thick: 1.1f, Arch: 1.3f, Height: 6.4f), Nose = new(9.5f, 3.9f),
            Mouth = new(Width: 5.4f, Smile: 0.7f, Full: 1.9f),
            Body = new(Navy, 35, 44, Neckline: "L0 46 L-12 33"),
            BackHair = [Form(Ink, "M-20 -10 C-26 6 -30 22 -24 38 C-20 46 -14 44 -14 36 C-18 26 -12 12 -6 4 Z")],
            FrontHair =
            [
                Form(Ink,
                    "M-18.6 5 C-20.6 -2 -20.6 -9 -19.5 -14 L-11 -12 C-14 -8 -16 -2 -18.6 5 Z M18.6 5 "
                    + "C20.6 -2 20.6 -9 19.5 -14 L11 -12 C14 -8 16 -2 18.6 5 Z"),
                Form(Ochre, "M-20 -12 C-21 -30 -12 -39 0 -39 C12 -39 21 -30 20 -12 Z"),
                Form(Gold, "M-4 -14 C-5 -24 -4.4 -34 -3 -40.5 H3 C4.4 -34 5 -24 4 -14 Z"),
                Form(Ochre,
                    "M-25 -10 C-12 -15.5 12 -15.5 25 -10 C26 -13 24 -15.4 20 -16 C8 -19.5 -8 -19.5 -20 -16 "
                    + "C-24 -15.4 -26 -13 -25 -10 Z"),
            ],
            Clothes =
            [
                Form(Slate, "M-12 33 L-19 37 L-9 50 L0 46 Z M12 33 L19 37 L9 50 L0 46 Z"),
                Line(Gold, 3, "M-22 43 L-20 70 M25 44 L27 70"),
            ],
            Front =
            [
                Line(White.WithAlpha(0.4f), 0.9f, "M17 42 C15 38 19 36 17 31 M24 42 C22 37 26 35 24 29"),
                Form(Snow, "M9 46 H32 C32 56 28 63 20.5 63 C13 63 9 56 9 46 Z"),
                Line(Teal, 1.3f, "M10 50.5 C16 52 25 52 31 50.5"),
            ],
        },
        // Malakai Folau
        new()
        {
            Skin = Tan, Turn = -10, Lean = -3, Temples = 16.8f, Cheeks = 17.6f, Jaw = 17.4f, Chin = 10.5f, Length = 26,
            Neck = 17, Ears = 0.85f,
            Eyes = new(Size: 4.2f, Open: 0.75f, Squint: 0.3f), Brow = new(Thick: 1.8f, Arch: 0.9f, Worry: 1),
            Nose = new(10, 5.4f), Mouth = new(Width: 6.6f, Smile: 1.5f, Full: 2.1f),
            Body = new(Brick, 44, 36, Neckline: "L0 50 L-12 33"),
            FrontHair =
            [
                Curls(Ink, 3.6f,
                    "M-17.6 -2 C-21 -12 -20 -26 -11 -31 C-3 -35 6 -35 12 -31 C20 -26 21 -12 17.6 -2 C17 -8 16 -13 12 -17 "
                    + "C4 -20.5 -4 -20.5 -12 -17 C-16 -13 -17 -8 -17.6 -2 Z"),
            ],
            Clothes =
            [
                Form(Wine, "M-18 34 L-24 38 L-12 54 L0 50 L-12 33 Z M18 34 L24 38 L12 54 L0 50 L12 33 Z"),
                Line(Sand, 0.9f,
                    "M-37 47 L-31 53 L-25 47 L-19 56 M-39 57 L-33 63 L-27 57 L-21 63 L-15 59 M19 56 L25 47 L31 53 L37 47 "
                    + "M15 59 L21 63 L27 57 L33 63 L39 57"),
            ],
            Front =
            [
                Form(Snow,
                    "M15 -8 C11 -12 14 -16 17 -13 C18 -18 23 -17 22 -12.5 C27 -13 27.5 -8 23 -7.4 C26 -4 22 -0.5 19 -3.6 "
                    + "C17 0.4 12.4 -2 14 -6 C10 -5.6 10.6 -9.4 15 -8 Z"),
                Flat(Gold, "M18.6 -10 A2 2 0 1 1 18.5 -10 Z"),
            ],
        },
        // Robert J. Gould
        new()
        {
            Skin = Porcelain, BrowColor = Silver, Turn = 13, Nod = 9, Age = 2, Temples = 16.6f, Cheeks = 15.2f, Jaw = 12.4f,
            Chin = 6, Length = 29, Ears = 1.3f, Neck = 7.4f, Iris = Teal,
            Eyes = new(Open: 0.75f, LookY: -0.9f, LookX: -0.5f), Brow = new(Thick: 1.8f, Arch: 1.6f, Height: 7, Raised: 1.8f),
            Nose = new(13, 4.2f, 1.4f, 1.4f), Mouth = new(Width: 5.6f, Full: 0.9f, Smile: -0.6f, At: 20),
            Body = new(Leather, 34, 45, Neckline: "L0 60 L-12 33"),
            BackHair =
            [
                Line(Gold, 1.9f, "M-10 -2 L-33 -13"),
                Line(Ink, 1.2f, "M-33 -13 L-35 -14"),
                Curls(Ash, 3, "M-19 -6 C-22 4 -19 12 -13 12 H13 C19 12 22 4 19 -6 Z"),
            ],
            FrontHair =
            [
                Form(Silver,
                    "M-17 -12 C-20 -12 -21.5 -6 -20.6 0 C-19 1.5 -18 0 -17.4 -3 Z M17 -12 C20 -12 21.5 -6 20.6 0 "
                    + "C19 1.5 18 0 17.4 -3 Z"),
                Line(Ash, 0.7f,
                    "M-17.5 -11 C-14 -26 2 -31 15 -22 M-17.4 -13 C-12 -29 4 -32 14 -25 M-17 -15 C-10 -30 4 -33 12 -28 "
                    + "M-17.6 -9 C-14 -22 2 -28 16 -19"),
            ],
            Face =
            [
                Line(Gold, 0.9f,
                    "M-14.2 5 H-2.8 C-3 9.6 -5.4 11 -8.5 11 C-11.6 11 -14 9.6 -14.2 5 Z M14.2 5 H2.8 C3 9.6 5.4 11 8.5 11 "
                    + "C11.6 11 14 9.6 14.2 5 Z M-2.8 6 C-1 5 1 5 2.8 6 M-14.2 5 L-18.4 -1 M14.2 5 L18.4 -1"),
            ],
            Clothes =
            [
                Form(Snow, "M-11 33 L-7 36.5 C-3 39.5 3 39.5 7 36.5 L11 33 L0 60 Z"),
                Form(Pine, "M-2.6 39 H2.6 L4 55 L0 60 L-4 55 Z"),
                Line(Umber, 0.8f, "M0 60 V70"),
            ],
            Front =
            [
                Form(Snow, "M15 48 H26 L27.5 72 H16 Z"),
                Line(Ash, 0.6f, "M17 51.5 H23 M17.2 54.5 H24.6 M17.3 57.5 H22 M17.4 60.5 H24.8 M17.6 63.5 H23"),
                Line(Umber, 1, "M12 48 H29"),
            ],
        },
    ];
}
