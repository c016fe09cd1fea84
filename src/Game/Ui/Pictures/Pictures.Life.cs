using SkiaSharp;

namespace Verdanova.Game;

// Pictures of living things. Their color shows which kind of support they offer: microbes support plants, plants support animals
// that eat them, and animals support predators.
public static partial class Pictures
{
    internal static readonly Color MicrobeColor = Color.FromBytes(61, 188, 188), PlantColor = Color.FromBytes(72, 221, 72),
        AnimalColor = Color.FromBytes(255, 83, 83);

    /// <summary>The drawing of a species, in a square of 34 units. That is the size at which it is usually shown.</summary>
    /// <param name="Body">Filled shapes, which are brighter at the top.</param>
    /// <param name="ThinLines">Thin lines, such as legs, hairs, and stalks.</param>
    /// <param name="DarkLines">Thin dark lines on the body, such as eyes and folds.</param>
    /// <param name="Background">Translucent shapes behind everything else.</param>
    /// <param name="ThickLines">Thick lines with round ends.</param>
    /// <param name="IsSymmetric">Whether only the left half is given. The right half mirrors it.</param>
    readonly record struct SpeciesDrawing(
        string Name, string Body, string ThinLines = "", string DarkLines = "", string Background = "",
        string ThickLines = "", bool IsSymmetric = false);

    const string Boulder = "M1.5 31.5 L3.5 18 L11 7.5 L22 3 L30 9 L32.5 20 L32 31.5 Z",
        Wings = "M15 10.5 C10 4.5 4 4 1.5 7.5 C3.5 11.5 9.5 13 15 12 Z M15 13.5 C9 13 3.5 16.5 3 20.5 C7.5 21.5 13 18.5 " +
        "15.4 15 Z";

    static readonly (Color Color, SpeciesDrawing[] Beings)[] speciesDrawings =
    [
        (MicrobeColor,
        [
            new("Archaea",
                "M17 9 C20 6.5 25 8.5 24.5 12.5 C28 14.5 27.5 20 24 21 C24 25 19 27 16.5 24.5 C12.5 26.5 8.5 23.5 9.5 20 C6 " +
                "17.5 7.5 12 11.5 12 " +
                "C11.5 8.5 15 7 17 9 Z",
                "M12 9.5 C10 7 11 4.5 8.5 2.5 M19 7.5 C18.5 5 21 4 20.5 1.5 M26 12 C28 10.5 28 8 31 7.5 M26.5 19 C29 19.5 " +
                "29.5 22 32 22 M21.5 25.5 " +
                "C23 27.5 22 29.5 24 32 M13 25.5 C12.5 28 10 28.5 10 31.5 M8 20 C6 21 5.5 23.5 2.5 23.5 M7.5 13.5 C5.5 13 " +
                "4.5 11 2 11.5",
                GetDiscPath(14.5f, 16, 2.6f) + "M20 13 v.1 M20.5 18.5 v.1 M16 21 v.1"),
            new("Cyanobacteria",
                GetDiscPaths(2.7f, (4, 21.5f), (7, 26.4f), (12.2f, 28.8f), (21.4f, 21.2f), (17.4f, 12.2f), (16.6f, 6.6f),
                    (21, 3.4f), (26.6f, 4.2f), (30, 8.8f), (18.6f, 26.6f), (19.4f, 16.4f)),
                "M4 21.5 L7 26.4 L12.2 28.8 L18.6 26.6 L21.4 21.2 L19.4 16.4 L17.4 12.2 L16.6 6.6 L21 3.4 L26.6 4.2 L30 8.8"),
            new("Diatom", GetDiscPath(17, 17, 14.5f),
                DarkLines: GetDiscPath(17, 17, 11.8f) + GetDiscPath(17, 17, 3) + RepeatAround(14, "M17 7 V12")),
            new("Plankton", "M17.3 5 C12.5 5 11 10 11.5 15 C12 20 14 23 15.3 25 V29 H17.3 Z",
                "M14.5 7 C10 5.5 5.5 7 2 12.5 M13 17 L9.5 20 M13.7 19.5 L10.5 23 M16 29 L13.5 32.5 M16 29 L15.6 32",
                "M17 9 v.1 M14 15 H17 M14.5 18 H17 M15.2 21 H17", IsSymmetric: true),
            new("Actinobacteria",
                GetDiscPath(17, 17, 2.4f)
                    + RepeatAround(5,
                        GetDiscPaths(1.5f, (20.6f, 6.4f), (18.4f, 3.6f), (15, 2.8f), (11.8f, 4.2f))
                        + GetDiscPath(25.6f, 8.4f, 1.3f)),
                RepeatAround(5, "M17 17 C18 13.5 21.5 11 20.6 6.4 M19.4 12.4 C21.5 12 24 11 25.6 8.4")),
            new("Lichen",
                "M14 13.3 C15.4 11.5 18.3 12.2 18.3 14.4 C20.8 13.3 23 15.5 21.9 17.6 C24.4 18.3 24.4 21.6 22.3 22.3 C23.4 " +
                "24.8 21.2 27 18.9 26.1 " +
                "C18.3 28.8 15.1 29.1 14 27 C12.2 29.1 9.3 28.4 9.2 26.1 C6.4 27 4.6 24.5 5.8 22.3 C3.6 21.6 3.6 18.3 6.1 17.6 " +
                "C5 15.1 7.2 13.3 9.7 14.4 C9.7 12.2 12.6 11.5 14 13.3 Z M25.2 8.2 C25.8 7.4 27 7.8 27 8.6 C28.1 8.2 28.9 " +
                "9.1 28.5 10 " +
                "C29.5 10.3 29.5 11.6 28.6 11.9 C29.1 13 28.2 13.9 27.2 13.5 C27 14.6 25.6 14.8 25.2 13.9 C24.4 14.8 23.2 " +
                "14.5 23.2 13.5 " +
                "C22.1 13.9 21.3 12.8 21.8 11.9 C20.9 11.6 20.9 10.3 21.9 10 C21.4 8.9 22.3 8.2 23.4 8.6 C23.4 7.8 24.6 7.4 " +
                "25.2 8.2 Z", Boulder,
                GetDiscPath(11.2f, 18, 1.5f) + GetDiscPath(16.8f, 18.6f, 1.7f) + GetDiscPath(13, 23, 1.6f)
                    + "M25.2 11.2 v.1 M18.6 23.4 v.1 M14 14.6 v.1", Boulder),
            new("Fungus",
                "M2.5 17 C2.5 9 8 3.5 15.5 3.5 C23 3.5 28.5 9 28.5 17 C24 19 7 19 2.5 17 Z M12.5 17 H18.5 C18 22 18.8 26 20 " +
                "31 H11 " +
                "C12.2 26 13 22 12.5 17 Z M20 25.5 C20 21.5 22.5 19.5 26 19.5 C29.5 19.5 32 21.5 32 25.5 C29 26.5 23 26.5 " +
                "20 25.5 Z M24.7 25.5 " +
                "H27.3 L28 31 H24 Z",
                DarkLines: GetDiscPath(10, 10.5f, 1.7f) + GetDiscPath(17.5f, 8, 1.5f) + GetDiscPath(21.5f, 13.2f, 1.7f)
                    + "M5.5 17 C9 15.8 22 15.8 25.5 17"),
            new("Protozoa",
                "M12 5 C15 3 17.5 6 17 9.5 C19.5 10.5 22 8.5 23.5 6 C25.5 3.5 29 5.5 27.5 8.5 C26 11.5 25 13.5 26.5 16 " +
                "C28.5 18.5 32.5 19 31.5 22 " +
                "C30.5 25 27 23.5 24.5 23 C22.5 24.5 23.5 27.5 22 30 C20 32.5 16.5 31 17 27.5 C16 25.5 13 26 10.5 27.5 C7.5 " +
                "29.5 4 28 5.5 25 " +
                "C7 22.5 8.5 21 8 18.5 C6.5 16 2.5 16 2.5 13 C3 10 7 11 9.5 11 C11 9.5 10 6.5 12 5 Z",
                DarkLines: GetDiscPath(18.5f, 17, 3.6f) + "M18.5 17 v.1 M13 16 v.1 M14.5 21.5 v.1 M23.5 19.5 v.1 M14.5 11.5 v.1"),
        ]),
        (PlantColor,
        [
            new("FireAlgae", GetDiscPaths(1.7f, (17, 26), (17, 18.5f), (17, 11.5f), (17, 5)),
                "M17 32.5 V2 M17 26 C11 25.5 6 23 2.5 18 M17 26 C12.5 24 9.5 21.5 8 17 M17 18.5 C12 18 7.5 15.5 5 11 M17 18.5 " +
                "C13.5 17 11.5 14.5 10.3 10.8 M17 11.5 C13.5 11 10 9 8 5.5 M17 11.5 C15 10 13.5 8 13 5 M17 5 C15.5 4.5 14.2 " +
                "3.5 13.5 2",
                IsSymmetric: true),
            new("GreenAlgae",
                GetDiscPath(12, 12, 3.8f) + GetDiscPath(21.6f, 11.6f, 3) + GetDiscPath(19.5f, 21, 4.6f)
                + GetDiscPath(10.6f, 21.4f, 2.6f),
                GetDiscPath(17, 17, 14) + "M26.5 17 v.1 M16.8 6.5 v.1 M15 27 v.1 M6.5 16.5 v.1 M25.6 25 v.1 M17 15 v.1",
                Background: GetDiscPath(17, 17, 14)),
            new("Kelp",
                "M13.5 23.5 C9 22 8.5 18.8 11 17.2 C7.5 15.2 8.5 11.8 11.5 10.8 C9 8.2 11 4.8 14.5 4.2 C15.6 2.6 17.8 1.6 20 " +
                "1.5 C21.2 3.8 21 6 19.4 7.4 C22 9.4 21 12.5 18.4 13.4 C20.6 16 19.4 19 16.4 19.8 C17.4 21.8 16.2 23.4 13.5 " +
                "23.5 Z M22 25.4 " +
                "C19.8 23 20.8 20.8 23 20.3 C21.6 17.8 23 15.4 25.6 15.3 C25.2 12.8 27.4 10.8 30.6 10.2 C32.2 12.8 31.2 15 " +
                "29.4 15.9 " +
                "C31 18.4 29.6 20.6 27.4 21 C28.2 23.6 26 25.6 22 25.4 Z M7.4 27 C3.6 27.2 1.8 24.8 3.2 22.8 C1 21.4 1 18.8 " +
                "3 17.6 " +
                "C5 18 6.2 19.2 6.2 20.8 C8.4 21.6 9.2 24.6 7.4 27 Z"
                    + GetDiscPaths(1.9f, (13.8f, 25.6f), (20.8f, 26.8f), (8.8f, 28.2f)),
                "M13.8 25.6 L14.5 32 M20.8 26.8 C18 28 16 29.5 15.5 32 M8.8 28.2 C11 29 12.8 30 13.5 32 M9.5 32.4 H20",
                "M13.6 21.5 C15.6 16.5 13.4 12 17.6 5 M23 23.6 C25.6 20.5 26 17 29.2 13 M6.4 25 C5 23 4.6 21.5 4 20"),
            new("Seaweed",
                GetDiscPaths(2.1f, (2.8f, 9), (7.6f, 7), (11.4f, 3.6f), (15, 6.6f))
                    + GetDiscPaths(1.9f, (10, 20.4f), (5.6f, 14.4f), (12.8f, 13)),
                ThickLines: "M17 32 V26 L10.5 20 L5.6 14 L2.8 9 M5.6 14 L7.6 7 M10.5 20 L12.8 12 L11.4 4 M12.8 12 L15 7",
                IsSymmetric: true),
            new("Grass",
                "M14.5 31 C14.5 22 11 13 3 8 C13 10.5 18 20 17.5 31 Z M16.5 31 C16 19 17 9 22.5 2.5 C20.5 11 20 20 19.5 31 " +
                "Z M18.5 31 " +
                "C19 22 23 15.5 31.5 13 C25 18 22 23.5 21.5 31 Z M12 31 C11.5 26 8.5 22 3 20 C10 20 14.5 24 15 31 Z M21 31 " +
                "C22 27 25 24.5 30 24 " +
                "C26.5 26 24.5 28.5 24 31 Z"),
            new("Moss",
                "M2 31 C2 23.5 8.5 19.5 17 19.5 C25.5 19.5 32 23.5 32 31 Z M7 10.5 C6 8 7.5 5.5 10.2 5.6 C11 8 9.7 10.4 7 " +
                "10.5 Z M15.8 7.5 " +
                "C14.8 5 16.3 2.5 19 2.6 C19.8 5 18.5 7.4 15.8 7.5 Z M24.3 11.5 C23.3 9 24.8 6.5 27.5 6.6 C28.3 9 27 11.4 " +
                "24.3 11.5 Z",
                "M10 21 C9.5 17 9 13 7 10.5 M17 20 C17.3 15 17 11 15.8 7.5 M24.5 21 C25 17 25 14 24.3 11.5",
                "M7 28 L5.5 25.5 M7 28 L8.8 25.6 M13 25.5 L11.5 23 M13 25.5 L14.8 23 M17 30 L15.4 27.2 M17 30 L18.8 27.2 " +
                "M21.5 25.5 L20 23 " +
                "M21.5 25.5 L23.3 23 M27 28.5 L25.4 26 M27 28.5 L28.7 26"),
            new("Shrub",
                "M4 20.5 C1 17 3.5 11.5 8 12 C8 7.5 13.5 5.5 16.5 8.5 C19.5 5 25.5 7 26 11.5 C30.5 11.5 33 17 30 20.5 C28.5 " +
                "23.5 24.5 24 22 22 " +
                "C19 24 15 24 12 22 C9.5 24 5.5 23.5 4 20.5 Z",
                "M17 31 C15 27 13 25 9 22 M17 31 V21 M17 31 C19 27 21 25 25 22 M15 31 C12 28 8 27 5.5 23 M19 31 C22 28 26 " +
                "27 28.5 23",
                GetDiscPath(9.5f, 16, 1.2f) + GetDiscPath(15, 12.5f, 1.2f) + GetDiscPath(18.5f, 17.5f, 1.2f)
                + GetDiscPath(23, 12.5f, 1.2f)
                    + GetDiscPath(26, 17.5f, 1.2f)),
            new("Tree",
                "M17 2 C21 2 24 4.5 24.5 7.5 C28.5 8 31.5 11.5 30.5 15.5 C29.7 19.5 26 21.3 23 20.5 C21 22.5 13 22.5 11 20.5 " +
                "C7 21.3 3.8 19 3.4 15.5 C3 11.5 6 8 9.5 7.5 C10 4.5 13 2 17 2 Z M14.8 20 H19.2 C19 25 19.5 28.5 22 31.5 H12 " +
                "C14.5 28.5 15 25 14.8 20 Z", DarkLines: "M17 22 V12 M17 18 L12 13.5 M17 16 L21.5 11.5"),
            new("Leaf", "M6 28 C1.5 14 12 3.5 30.5 3.5 C31 21 20.5 31 6 28 Z", "M2.5 31.5 L6.5 27.5",
                "M6.5 27.5 L24 10 M11.5 22.5 V15 M11.5 22.5 H19 M17 17 V10.5 M17 17 H23.5"),
        ]),
        (AnimalColor,
        [
            new("Coral", "M5 31 C7 27 12 26.5 17 26.5 C22 26.5 27 27 29 31 Z",
                ThickLines: "M17 28 V6 M17 24 L8.5 18.5 V9 M8.5 14.5 L4 11.5 M17 20 L25.5 15 V6 M25.5 11 L30 8 M20 26 L28 21",
                DarkLines: "M17 6 v.1 M8.5 9 v.1 M4 11.5 v.1 M25.5 6 v.1 M30 8 v.1 M28 21 v.1 M17 12 v.1 M12.5 21 v.1 M21 " +
                "17.6 v.1"),
            new("Crustacean",
                "M17.3 14 C11 13.8 7 16.5 7 20 C7 24 11.5 27 17.3 27 Z M4.6 13 C1.2 11.5 1 6 5 3 C5 5.2 5.3 6.8 6.2 8.3 " +
                "C7.4 7 8.3 5.4 8.5 3.6 " +
                "C11.5 7 9.8 12.6 4.6 13 Z" + GetDiscPath(14, 10.6f, 1.5f),
                "M9 17 C5.5 16.8 4.3 14.5 4.6 12 M14.2 14.5 L14 11 M7.5 20.5 L3.2 20.5 L1.8 23.5 M8 23 L4.4 24.5 L3.6 28 " +
                "M10 25.5 L7.6 28 L8 31",
                "M13.5 22.8 C14.5 23.8 16 24.1 17 24.1", IsSymmetric: true),
            new("Fish",
                "M2.5 17.5 C7 10 17 8.5 25 15 L31.5 9.5 C30 14 30 20.5 31.5 25.5 L25 20 C17 26.5 7 25 2.5 17.5 Z M11 10.5 " +
                "C13 6 18.5 5 21.5 6.5 " +
                "L21 12.5 Z M13 24 L17.5 29 L19 23 Z",
                DarkLines: "M8 15.8 v.1 M12.5 12.6 C14.6 15.5 14.6 19.5 12.5 22.4 M18.5 15 C19.6 16.8 19.6 18.2 18.5 20 " +
                "M22.3 16 C23 17 23 18 22.3 19"),
            new("Dolphin",
                "M2.5 27 C3 22 5.5 19.5 6.8 16.5 C9 10.5 14.5 6.5 21 7 C25 7.3 27.2 9.3 28.2 11.3 C30.2 11.8 31.8 12.6 32 13.9 " +
                "C31 15 28.6 15 26.6 14.8 C22 16.2 17 17 13.6 19.8 C11.4 21.7 10.4 23.7 10 25 C11.6 26 12.8 27.6 12.8 29.6 " +
                "C10.6 29 8.6 27.9 7.5 26.7 C6 27.4 4.4 27.6 2.5 27 Z M14 9 C14.6 6 13.6 4.2 11.4 3 C16.4 2.4 20 4.4 20.8 " +
                "7.6 Z M20.5 15 " +
                "C20.8 18.5 18.8 21.6 16 22.8 C16 20 16.2 18 16.8 15.8 Z",
                DarkLines: "M25 11.2 v.1 M29.5 13.4 C28.5 13.6 27.5 13.5 26.6 13.2"),
            new("SeaReptile",
                "M17.3 8.5 C12 8.7 8.8 13.5 8.8 18.5 C8.8 24 12.5 29 17.3 30 Z M17.3 2 C15 2 14.2 3.8 14.3 5.5 C14.4 7.5 " +
                "15.4 9 17.3 9.5 Z " +
                "M11.2 11 C6.5 9.5 2.5 12.5 1.5 20 C4.5 17.6 7.4 17 9.2 17 Z M10.3 24.3 C7.8 25.6 6.6 28 6.8 31 C9.8 30.4 " +
                "12 29 13.3 27.8 Z",
                DarkLines: "M17 12.5 L13.4 15 V20.5 L17 23 M17 9.5 V12.5 M13.4 15 L10 13.6 M13.4 20.5 L9.8 22 M17 23 V29",
                IsSymmetric: true),
            new("Frog",
                GetDiscPath(10.3f, 8.6f, 3.8f)
                    + "M17.3 22 C10 22 4.5 19.8 4.5 15.8 C4.5 11.5 10 8 17.3 8 Z M17.3 30 H10.4 C9.8 24 12 20 17.3 20 Z " +
                "M1.2 31 C1.2 29.8 2 28.8 3.4 28.4 C2 24.5 5 20.5 9.5 20.5 L11.5 31 Z", "M13.5 26 V31 M11 31.3 H15.5",
                GetDiscPath(10.3f, 8.8f, 0.8f) + "M7 15.4 C9.5 18.2 13.5 19 17 19 M15.8 13 v.1", IsSymmetric: true),
            new("Bird",
                "M32 9.5 L27 7.8 C25.4 4.6 20.8 4 18 7 C15.6 9.8 13.5 12.6 8.5 15.5 L1.5 21.5 C5.6 22.8 8.6 22.4 11.2 21.6 " +
                "C14 24.4 18.4 24.8 22 22.6 C26 20 27.4 16 27.4 11.2 Z", "M17 23.5 L15.8 29 M20.8 23 V29 M11.5 29.6 H25.5",
                "M23.6 8.2 v.1 M10.5 17.6 C14 19.8 19 19 21.6 12.8"),
            new("Insect", GetDiscPath(17, 6.5f, 2.8f) + "M17.3 8.6 C14.6 8.6 14 11.5 14.4 15 L16 31.5 H17.3 Z",
                Wings + "M16 4.5 L14 2",
                "M15 17.5 H17 M15.3 21 H17 M15.6 24.5 H17", Wings, IsSymmetric: true),
            // A paw print represents all mammals, large and small.
            new("Mammal",
                "M17.3 31 C12.5 31 7.5 30.5 7.5 26 C7.5 21.5 12.5 16.5 17.3 16.5 Z" + GetDiscPath(5.6f, 15.6f, 3.1f)
                    + GetDiscPath(12.4f, 8, 3.6f), IsSymmetric: true),
            new("LandReptile",
                "M29.5 1.5 C31.5 4 30.6 7.6 27.4 9 C26.6 10 26 11 25.8 12.4 C25.6 17 22.6 21 18.6 22.6 C14.6 24.4 11.4 24.2 " +
                "9.6 26.2 " +
                "C8 28.2 9.6 30.4 13 30.6 C9 33 4.6 31 4.8 27 C5 22.6 9.6 20.8 12.6 19 C15.4 17.2 16.4 14.8 17.4 12.2 C18.4 " +
                "9.8 20.4 8.8 21.8 7.4 " +
                "C22.2 4 25.6 1.4 29.5 1.5 Z",
                "M19 11 L14 7.6 L10.5 9 M14 7.6 L13 4 M25.4 13.4 L29.8 16.4 L32.4 14.4 M29.8 16.4 L30 20 M14.4 18 L9.6 14.6 " +
                "L6 15.4 M9.6 14.6 " +
                "L9 11 M20.6 21.6 L24.6 25.4 L28.4 25 M24.6 25.4 L23.8 29",
                "M25 5 v.1 M27.6 7.2 v.1 M22.6 11 C22.4 15 19.4 18.6 15.4 20.4"),
            new("Wolf", "M17.3 32 L13 29 L11 23.5 L3.5 19 L6.5 14 L5 2.5 L13 8.5 L17.3 8 Z",
                DarkLines: "M10 15.8 L13.6 17.8 M15.5 28 H17 M9 7 L10 11.5 M17 28 V30", IsSymmetric: true),
        ]),
    ];

    static IEnumerable<Sprite> CreateSpeciesIcons() =>
    [
        .. speciesDrawings.SelectMany(tier => tier.Beings.Select(species => new Sprite(34, 34,
            canvas => Draw(canvas, species, tier.Color)) { Name = $"Bio_{species.Name}" })),
        new(24, 24, static canvas => canvas.Line("M12 1.5 A10.5 10.5 0 1 1 11.9 1.5 Z", 1.2f, Color.White))
        {
            Name = "Bio_SupportCircle",
        },
    ];

    static void Draw(SKCanvas canvas, SpeciesDrawing species, Color color)
    {
        var bright = Color.Lerp(color, Color.White, 0.75f);
        var soft = Color.Lerp(color, Color.White, 0.25f);
        DrawLayer(species.Background, shape => canvas.Fill(shape, color.WithAlpha(0.4f), color.WithAlpha(0.2f)));
        DrawLayer(species.ThinLines, shape => canvas.Line(shape, 1.2f, soft));
        DrawLayer(species.ThickLines, shape => canvas.Line(shape, 2.8f, soft));
        DrawLayer(species.Body, shape => canvas.Fill(shape, bright, soft));
        DrawLayer(species.DarkLines, shape => canvas.Line(shape, 1.1f, Color.FromBytes(8, 16, 28)));

        void DrawLayer(string shape, Action<string> draw)
        {
            if (shape == "") return;

            draw(shape);
            if (!species.IsSymmetric) return;

            canvas.Save();
            canvas.Scale(-1, 1, 17, 0); // mirrored at the middle of the drawing
            draw(shape);
            canvas.Restore();
        }
    }

    static string GetDiscPath(float x, float y, float radius) =>
        FormattableString.Invariant($"M{x} {y - radius} a{radius} {radius} 0 1 1 -0.01 0 Z ");

    static string GetDiscPaths(float radius, params (float X, float Y)[] places) =>
        string.Concat(places.Select(place => GetDiscPath(place.X, place.Y, radius)));

    /// <summary>Repeats a shape in a circle around the middle of the drawing.</summary>
    static string RepeatAround(int count, string shape)
    {
        using var path = SKPath.ParseSvgPathData(shape);
        return string.Concat(Enumerable.Range(0, count).Select(i =>
        {
            using var turned = new SKPath(path);
            turned.Transform(SKMatrix.CreateRotationDegrees(360f * i / count, 17, 17));
            return turned.ToSvgPathData();
        }));
    }
}
