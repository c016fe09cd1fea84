namespace Verdanova.Game;

/// <summary>The colors for drawing people. There are only a few, so that all portraits have the same style.</summary>
static class Paint
{
    public static readonly Color
        White = Color.White, Snow = Of(0xE4E6EA), Silver = Of(0xB4B8C0), Ash = Of(0x7D8088),
        Slate = Of(0x33475C), Coal = Of(0x2E2B36), Ink = Of(0x1E1B26), Night = Of(0x0D1122);

    public static readonly Color
        Straw = Of(0xCDB182), Sand = Of(0xB79C78), Ginger = Of(0xC0693A),
        Leather = Of(0x6E4B36), Umber = Of(0x5B3A2A), Chestnut = Of(0x4A2E22);

    public static readonly Color
        Gold = Of(0xE0B65C), Ochre = Of(0xC08A3C), Copper = Of(0xB4603A),
        Brick = Of(0x9A4438), Wine = Of(0x6A2A3C), Rose = Of(0xC4707C),
        Plum = Of(0x4A3558), Navy = Of(0x25344F), Sky = Of(0x81CDFF), Sea = Of(0x5FA6B0), Teal = Of(0x2F6E78),
        Pine = Of(0x2E4E46), Moss = Of(0x55693F), Leaf = Of(0x7BB26A);

    // Skin tones.
    public static readonly Color
        Porcelain = Of(0xE8C4AE), Peach = Of(0xDDAE8E), Honey = Of(0xD0A078), Olive = Of(0xC0906A),
        Tan = Of(0xB07C56), Amber = Of(0x9C6744), Cocoa = Of(0x7E5038), Ebony = Of(0x5E3B2E);

    static Color Of(int rgb) => Color.FromBytes(rgb >> 16, rgb >> 8 & 255, rgb & 255);
}
