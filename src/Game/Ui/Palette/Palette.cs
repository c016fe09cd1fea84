namespace Verdanova.Game;

/// <summary>
/// The second kit of controls: its views are placed from the parent's lower left corner, and a theme gives their look. What it
/// sets in motion goes on whatever becomes of the screen.
/// </summary>
public sealed partial class Palette : Component
{
    static Palette? _instance;

    /// <summary>Made at the first request, with the theme that lies beside the program.</summary>
    public static Palette instance
    {
        get
        {
            if (_instance.Exists()) return _instance;
            Log.Info("PALETTE: Component not setup in scene. Auto-Instantiating now.");
            var made = new Node(nameof(Palette)).Add<Palette>();
            try
            {
                made.LoadFromFile();
            }
            catch (Exception error)
            {
                Log.Error(error, "The theme cannot be read");
            }
            return made;
        }
    }

    /// <summary>What a scene sets its palette up with. With a theme of its own, none is looked for beside the program.</summary>
    public string? fileName { get; set; }
    public string? JsonFile { get; set; }

    /// <summary>The one that was asked for last.</summary>
    public Canvas? mainCanvas { get; private set; }

    /// <summary>The samples say what they are.</summary>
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
}
