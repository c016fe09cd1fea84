namespace Verdanova.Game;

/// <summary>
/// An alternative to <see cref="UIKit"/>. It places views by their distance from the parent's lower-left corner, and a theme
/// defines their look. Its coroutines keep running when the screen changes.
/// </summary>
public sealed partial class Palette : Component
{
    static Palette? _instance;

    /// <summary>The only instance. It is created on first use, with the theme from the program's folder.</summary>
    public static Palette instance => _instance.Exists() ? _instance : Create();

    /// <summary>For scenes that set up their own palette. This property isn't used anywhere.</summary>
    public string? fileName { get; set; }

    /// <summary>
    /// For scenes that set up their own palette. If this isn't null, <see cref="LoadFromFile"/> doesn't load a theme.
    /// </summary>
    public string? JsonFile { get; set; }

    /// <summary>The canvas that was last returned by <see cref="GetCanvas"/>.</summary>
    public Canvas? mainCanvas { get; private set; }

    /// <summary>Whether the sample screens show their names.</summary>
    public bool isDebug { get; set; }

    protected override void OnCreate()
    {
        if (_instance.Exists())
        {
            Node.Destroy();
            return;
        }
        _instance = this;
        Node.SurvivesSceneChanges = true;
    }

    static Palette Create()
    {
        Log.Info("PALETTE: Component not setup in scene. Auto-Instantiating now.");
        var palette = new Node(nameof(Palette)).Add<Palette>(); // OnCreate makes it the instance
        try
        {
            palette.LoadFromFile();
        }
        catch (Exception error)
        {
            Log.Error(error, "The theme could not be read");
        }
        return palette;
    }
}
