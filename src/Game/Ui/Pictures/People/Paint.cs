namespace Verdanova.Game;

/// <summary>The colors for drawing people. There are only a few, so that all portraits have the same style.</summary>
static class Paint
{
    public static readonly Color
        White = Color.White, Snow = FromRgb(0xE4E6EA), Silver = FromRgb(0xB4B8C0), Ash = FromRgb(0x7D8088),
        Slate = FromRgb(0x33475C), Coal = FromRgb(0x2E2B36), Ink = FromRgb(0x1E1B26), Night = FromRgb(0x0D1122);

    public static readonly Color
        Straw = FromRgb(0xCDB182), Sand = FromRgb(0xB79C78), Ginger = FromRgb(0xC0693A),
        Leather = FromRgb(0x6E4B36), Umber = FromRgb(0x5B3A2A), Chestnut = FromRgb(0x4A2E22);

    public static readonly Color
        Gold = FromRgb(0xE0B65C), Ochre = FromRgb(0xC08A3C), Copper = FromRgb(0xB4603A),
        Brick = FromRgb(0x9A4438), Wine = FromRgb(0x6A2A3C), Rose = FromRgb(0xC4707C),
        Plum = FromRgb(0x4A3558), Navy = FromRgb(0x25344F), Sky = FromRgb(0x81CDFF),
        Sea = FromRgb(0x5FA6B0), Teal = FromRgb(0x2F6E78),
        Pine = FromRgb(0x2E4E46), Moss = FromRgb(0x55693F), Leaf = FromRgb(0x7BB26A);

    // Skin tones.
    public static readonly Color
        Porcelain = FromRgb(0xE8C4AE), Peach = FromRgb(0xDDAE8E), Honey = FromRgb(0xD0A078), Olive = FromRgb(0xC0906A),
        Tan = FromRgb(0xB07C56), Amber = FromRgb(0x9C6744), Cocoa = FromRgb(0x7E5038), Ebony = FromRgb(0x5E3B2E);

    static Color FromRgb(int rgb) => Color.FromBytes(rgb >> 16, rgb >> 8 & 255, rgb & 255);
}
