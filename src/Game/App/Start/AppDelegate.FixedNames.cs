namespace Verdanova.Game;

// Fixed names of members that have a clearer name, too.
public sealed partial class AppDelegate
{
    public static bool starScreenExtraVerboseLogs { get => isStartTraced; set => isStartTraced = value; }
    public static bool saveErrorDebugStatements { get => QVArchiver.isVerbose; set => QVArchiver.isVerbose = value; }
}
