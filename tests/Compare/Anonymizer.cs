using System.Text.RegularExpressions;

namespace Verdanova.Compare;

/// <summary>Replaces what always differs between two runs or two versions of the game.</summary>
static partial class Anonymizer
{
    public static string RemoveRandomParts(string line)
    {
        line = TemporaryPath().Replace(line, "PATH");
        line = Commit().Replace(line, "(COMMIT)");
        return Id().Replace(line, "ID");
    }

    [GeneratedRegex(@"/\S*verdanova-[0-9a-f]{32}")]
    private static partial Regex TemporaryPath();

    /// <summary>The commit behind the version number, which the game shows in its settings.</summary>
    [GeneratedRegex(@"\([0-9a-f]{7,}\)")]
    private static partial Regex Commit();

    /// <summary>A GUID, or 32 random letters and digits.</summary>
    [GeneratedRegex("[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}|[0-9A-Za-z]{32}")]
    private static partial Regex Id();
}
