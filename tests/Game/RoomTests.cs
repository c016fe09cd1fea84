using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Verdanova.Tests;

/// <summary>
/// Checks which folder uses which inside a project. The compiler already keeps src/World from using src/Game. Folders that aren't
/// listed may use all others.
/// </summary>
public partial class RoomTests
{
    static readonly Dictionary<string, string[]> mayUse = new()
    {
        ["Basics"] = ["Text"],
        ["Text"] = ["Basics"],
        ["Ui"] = ["Basics", "Text", "Persistence", "Model"],
        ["Planet"] = ["Basics", "Text", "Persistence", "Model", "Ui"],
    };

    // Exceptions for members that can't be moved because their names are fixed. Each one applies to a single file.
    static readonly HashSet<string> exceptions =
    [
        "World/Text/QVLocalization.cs: QVArchiver", // the player's language is a setting
        "World/Text/QVLocalization.cs: QVLimitedTimeEvent", // limited-time events have their own texts
        "Game/Ui/UIKit.Builders.cs: AppDelegate", // tapping a control removes the tutorial's message
    ];

    [Fact]
    public void Each_room_uses_only_those_below_it()
    {
        var files = Files();
        var rooms = files.SelectMany(file => Type().Matches(file.Code).Select(type => (type.Groups[1].Value, Room(file.Name))))
            .ToLookup(type => type.Item1, type => type.Item2);
        var breaches = from file in files
                       where mayUse.ContainsKey(Room(file.Name))
                       let open = mayUse[Room(file.Name)].Append(Room(file.Name)).ToList()
                       from word in Word().Matches(file.Code)
                       where rooms.Contains(word.Value) && !rooms[word.Value].Any(open.Contains)
                           && !exceptions.Contains($"{file.Name}: {word.Value}")
                       select $"src/{file.Name}:{file.Code.AsSpan(0, word.Index).Count('\n') + 1}: {word.Value} is in {string.Join(", ", rooms[word.Value].Distinct())}";
        Assert.True(!breaches.Any(), string.Join('\n', breaches));
    }

    static string Room(string file) => file.Split('/')[1];

    /// <summary>
    /// Returns the source files of the game without their comments and strings. Expressions in interpolated strings are kept.
    /// </summary>
    static List<(string Name, string Code)> Files([CallerFilePath] string test = "")
    {
        var source = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(test)!, "../../src"));
        return
        [
            .. from project in new[] { "World", "Game" }
               from path in Directory.EnumerateFiles(Path.Combine(source, project), "*.cs", SearchOption.AllDirectories)
               let name = Path.GetRelativePath(source, path).Replace('\\', '/')
               where Room(name) is not ("obj" or "bin")
               select (name, Silent().Replace(File.ReadAllText(path), Filled)),
        ];

        static string Filled(Match text) => string.Concat(Hole().Matches(text.Value).Select(hole => hole.Value))
            + new string('\n', text.Value.Count('\n'));
    }

    [GeneratedRegex("""//.*|\$*"{3}[\s\S]*?"{3}|\$?"(\\.|[^"\\\n])*"|'(\\.|[^'\\])'""")]
    private static partial Regex Silent();

    [GeneratedRegex("""(?<=^\$".*)\{[^{}]+\}""")]
    private static partial Regex Hole();

    // A member can have the same name as a type in another folder, so this only finds names in places where a type is expected.
    [GeneratedRegex("""
        (?<![.\w]) [A-Z]\w+ (?= \.\w | < | \??(\[\])*[ ](?!(is|as|or|and|in|switch|with|when|where)\b)[a-z] )
        | (?<= \b(new|is|not|as|class[ ]\w+[ ]:)[ ] | [(<] ) [A-Z]\w+ \b (?! [:,] )
        """, RegexOptions.IgnorePatternWhitespace | RegexOptions.ExplicitCapture)]
    private static partial Regex Word();

    [GeneratedRegex(@"^(?:public |internal |static |abstract |sealed |partial |readonly |unsafe |ref )*(?:class|struct|enum|interface|record struct|record) (\w+)", RegexOptions.Multiline)]
    private static partial Regex Type();
}
