using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Verdanova.Tests;

/// <summary>
/// Checks which folder uses which inside a project, and which files use the world in play. The compiler already keeps src/World
/// from using src/Game. Folders that aren't listed may use all others.
/// </summary>
public partial class FolderDependencyTests
{
    static readonly string[] world = ["Basics", "Text", "Persistence", "Model"];
    static readonly string[] shared = [.. world, "Ui", "Planet", "App"];

    static readonly Dictionary<string, string[]> allowedFolders = new()
    {
        ["Basics"] = ["Text"],
        ["Text"] = ["Basics"],
        ["Ui"] = world,
        ["Planet"] = [.. world, "Ui"],
        ["NewGame"] = shared,
        ["Shop"] = shared,
        ["Cloud"] = shared,
        ["Store"] = [.. shared, "NewGame", "Cloud"],
    };

    // Exceptions for members that can't be moved because their names are fixed. Each one applies to a single file.
    static readonly HashSet<string> exceptions =
    [
        "World/Text/QVLocalization.cs: QVArchiver", // the player's language is a setting
        "World/Text/QVLocalization.cs: QVLimitedTimeEvent", // limited-time events have their own texts
        "Game/Ui/UIKit.Builders.cs: AppDelegate", // tapping a control removes the tutorial's message
    ];

    /// <summary>
    /// The files of the world's model that may use the world in play, because they are about the player, and not about one of
    /// their worlds. All others have to use the world to which their class belongs (<see cref="WorldPart.World"/>).
    /// </summary>
    static readonly string[] filesAboutWorldInPlay =
    [
        "Climate/ForecastText.Absence.cs",
        "Climate/ForecastText.cs",
        "Events/QVEris.cs", // random events only happen in the world in play
        "Governors/QVGovernor.Assignment.cs", // governors work in whichever world is in play
        "Missions/QVLimitedTimeEvent.Progress.cs",
        "Missions/QVLimitedTimeEventMilestone.cs",
        "WorldPart.cs",
    ];

    [Fact]
    public void Each_folder_only_uses_allowed_folders()
    {
        var files = ReadFiles().ConvertAll(static file => (file.Name, Code: RemoveCommentsAndStrings(file.Code)));
        var foldersByType = files.SelectMany(file => TypeDeclarationRegex().Matches(file.Code)
            .Select(type => (type.Groups[1].Value, GetFolder(file.Name))))
            .ToLookup(type => type.Item1, type => type.Item2);
        var violations = from file in files
                         where allowedFolders.ContainsKey(GetFolder(file.Name))
                         let allowed = allowedFolders[GetFolder(file.Name)].Append(GetFolder(file.Name)).ToList()
                         from word in TypeUseRegex().Matches(file.Code)
                         where foldersByType.Contains(word.Value) && !foldersByType[word.Value].Any(allowed.Contains)
                             && !exceptions.Contains($"{file.Name}: {word.Value}")
                         let line = file.Code.AsSpan(0, word.Index).Count('\n') + 1
                         let folders = string.Join(", ", foldersByType[word.Value].Distinct())
                         select $"src/{file.Name}:{line}: {word.Value} is in {folders}";
        Assert.True(!violations.Any(), string.Join('\n', violations));
    }

    /// <summary>
    /// Tests that the simulation doesn't ask for screens by their names, because it wouldn't notice if a screen got another name.
    /// </summary>
    [Fact]
    public void The_simulation_does_not_know_any_screen()
    {
        var namesInWorld = from file in ReadFiles()
                           where file.Name.StartsWith("World/")
                           from name in SceneNameRegex().Matches(file.Code)
                           select $"src/{file.Name}: {name} is a screen. Add a question to UserInterface instead.";
        Assert.Empty(namesInWorld);
    }

    [Fact]
    public void Parts_of_a_world_do_not_use_the_world_in_play()
    {
        const string Model = "World/Model/";
        var files = from file in ReadFiles()
                    where file.Name.StartsWith(Model) && RemoveCommentsAndStrings(file.Code).Contains("QVGame.Current")
                    let name = file.Name[Model.Length..]
                    // Products are delivered to the world in play, and static members with fixed names are about it.
                    where !name.StartsWith("Monetization/") && !name.StartsWith("Unused/") && !name.EndsWith(".FixedNames.cs")
                    select name;
        Assert.Empty(files.Except(filesAboutWorldInPlay));
    }

    static string GetFolder(string file) => file.Split('/')[1];

    static List<(string Name, string Code)> ReadFiles([CallerFilePath] string test = "")
    {
        var source = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(test)!, "../../src"));
        return
        [
            .. from project in new[] { "World", "Game" }
               from path in Directory.EnumerateFiles(Path.Combine(source, project), "*.cs", SearchOption.AllDirectories)
               let name = Path.GetRelativePath(source, path).Replace('\\', '/')
               where GetFolder(name) is not ("obj" or "bin")
               select (name, File.ReadAllText(path)),
        ];
    }

    /// <summary>Removes all comments and strings, but keeps the expressions in interpolated strings.</summary>
    static string RemoveCommentsAndStrings(string code)
    {
        return CommentOrStringRegex().Replace(code, KeepExpressions);

        static string KeepExpressions(Match text) =>
            string.Concat(InterpolationRegex().Matches(text.Value).Select(expression => expression.Value))
            + new string('\n', text.Value.Count('\n'));
    }

    [GeneratedRegex("""//.*|\$*"{3}[\s\S]*?"{3}|\$?"(\\.|[^"\\\n])*"|'(\\.|[^'\\])'""")]
    private static partial Regex CommentOrStringRegex();

    [GeneratedRegex("""
        "(\w+ViewController|MainMenu|AppDelegate)"
        """)]
    private static partial Regex SceneNameRegex();

    [GeneratedRegex("""(?<=^\$".*)\{[^{}]+\}""")]
    private static partial Regex InterpolationRegex();

    // A member can have the same name as a type in another folder, so this only finds names in places where a type is expected.
    // Names in "nameof" don't count, because each screen may open any other by its name.
    [GeneratedRegex("""
        (?<![.\w]) [A-Z]\w+ (?= \.\w | < | \??(\[\])*[ ](?!(is|as|or|and|in|switch|with|when|where)\b)[a-z] )
        | (?<= \b(new|is|not|as|class[ ]\w+[ ]:)[ ] | (?<!nameof)[(<] ) [A-Z]\w+ \b (?! [:,] )
        """, RegexOptions.IgnorePatternWhitespace | RegexOptions.ExplicitCapture)]
    private static partial Regex TypeUseRegex();

    [GeneratedRegex(@"^(?:public |internal |static |abstract |sealed |partial |readonly |unsafe |ref )*(?:class|struct|enum|interface|record struct|record) (\w+)", RegexOptions.Multiline)]
    private static partial Regex TypeDeclarationRegex();
}
