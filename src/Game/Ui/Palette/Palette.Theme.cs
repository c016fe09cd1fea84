using System.Reflection;
using System.Text.Json;

namespace Verdanova.Game;

// The theme: what views look like when they are created. Existing views don't change. Each public field is a key in the theme
// file.
public sealed partial class Palette
{
    static readonly Color gray = new(0.5f, 0.5f, 0.5f);
    static readonly Color blue = new(0, 0, 1);

    /// <summary>The fields of the theme.</summary>
    static readonly FieldInfo[] keys =
        typeof(Palette).GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly);

    public string fontStyle = Fonts.BuiltIn;
    public int fontSize = 14;
    public Color fontColor = Color.Black;
    public float letterSpacing;

    public int buttonFontSize = 14;
    public Color buttonTextColor = Color.Black;
    public Color buttonColor = Color.White, buttonPressedColor = gray, buttonHighlightedColor = blue, buttonDisabledColor = gray;
    public Sprite? buttonSprite, buttonPressedSprite, buttonDisabledSprite, buttonHighlightedSprite;

    public Color headerBarColor = Color.White, backgroundColor = Color.White;
    public Sprite? headerbarSprite;

    public Sprite? sliderBackground, sliderFillArea, sliderHandle;
    public Color sliderColor = Color.White, sliderPressedColor = gray, sliderHighlightedColor = blue;

    public float cellHeight = 44, cellMargin = 5;
    public Color tableBackgroundColor = Color.White, cellBackgroundColor = Color.White, cellPressedColor = gray;
    public Color cellDividerColor = new(0.9f, 0.9f, 0.9f);
    public float cellDividerThickness = 1;
    public int titleFontSize = 14, subtitleFontSize = 11;
    public Color titleFontColor = Color.Black, subtitleFontColor = gray;
    public float imageWidth = 34;
    public Color cellIconColor = Color.White;

    public Sprite? progressBarSprite;
    public Color progressBarBackgroundColor = gray, progressBarColor = Color.White;
    public Color inputFieldTextColor = Color.Black;

    /// <summary>
    /// Loads the game's theme. It can be replaced by a file in the folder "Assets/PaletteThemes" beside the program. If there are
    /// several, no theme is loaded.
    /// </summary>
    public void LoadFromFile()
    {
        if (JsonFile != null) return;

        var folder = Path.Combine(AppContext.BaseDirectory, "Assets", "PaletteThemes");
        if (!Directory.Exists(folder))
            LoadFromString(EmbeddedText.Read<Palette>("PaletteTheme.json"));
        else if (Directory.GetFiles(folder).PruneMetaFiles() is [var theme])
            LoadFromString(File.ReadAllText(theme));
    }

    /// <summary>
    /// Loads a theme from JSON. Keys that are missing set numbers to 0, colors to transparent, sprites to null, and the font to
    /// the built-in one. If the JSON is invalid, throws an exception and changes nothing.
    /// </summary>
    public void LoadFromString(string jsonString)
    {
        using var json = JsonDocument.Parse(jsonString);
        var theme = json.RootElement;

        // All values are read before the first one is set, because any of them may be invalid.
        var values = Array.ConvertAll(keys, key => ReadValue(key, theme));
        for (var i = 0; i < keys.Length; i++)
            keys[i].SetValue(this, values[i]);
    }

    static object? ReadValue(FieldInfo key, JsonElement theme)
    {
        JsonElement? value = theme.TryGetProperty(key.Name, out var found) ? found : null;
        if (key.FieldType == typeof(int)) return value?.GetInt32() ?? 0;
        if (key.FieldType == typeof(float)) return value?.GetSingle() ?? 0;
        if (key.FieldType == typeof(string)) return LoadFontStyle(value?.GetString());
        if (key.FieldType == typeof(Sprite)) return LoadSprite(value?.GetString());
        if (value is not { } color) return Color.Clear;
        return key.Name == nameof(cellIconColor) ? ReadColor(color, "r", "g", "b", "a") : ReadColor(color, "x", "y", "z", "w");
    }

    static Color ReadColor(JsonElement color, string red, string green, string blue, string alpha)
    {
        return new(ReadChannel(red), ReadChannel(green), ReadChannel(blue), ReadChannel(alpha));

        float ReadChannel(string name) => color.TryGetProperty(name, out var channel) ? channel.GetSingle() : 0;
    }

    /// <summary>Returns the name of a font, or of the built-in one if there is no name.</summary>
    static string LoadFontStyle(string? fontName) => string.IsNullOrEmpty(fontName) ? Fonts.BuiltIn : fontName;

    static Sprite? LoadSprite(string? spriteName) => string.IsNullOrEmpty(spriteName) ? null : Assets.Get<Sprite>(spriteName);
}
