using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>
/// Makes sure that players keep their progress when the code changes. The folder SavedFiles holds files that the game wrote on
/// January 1, 2027. Every later version must read them without losing a value.
/// </summary>
public class SavedFilesTests : GameTest
{
    /// <summary>The records that have files of their own. All other records are saved as a part of these.</summary>
    static readonly Type[] recordsWithFiles = [typeof(QVSavedGame), typeof(QVData), typeof(BRRaterInfo)];

    /// <summary>
    /// The properties of saved classes that aren't saved. Those with dates don't have to be, because
    /// <see cref="IRecordHooks.OnBeforeSerialize"/> copies them to saved fields.
    /// </summary>
    static readonly string[] unsavedProperties =
    [
        "BRDateTime.value", "QVGame.createdDate", "QVGame.lastIncrement", "QVGame.lastSavedDate", "QVGovernor.powerBoostUntil",
        "QVGovernor.powerCooldownUntil", "QVMine.established", "QVOrganism.created", "QVSavedGame.savedDate",

        "QVBiosphere.NetMigration", "QVCity.AssumedGovernor", "QVCity.IsNewlyAbandoned", "QVCity.Newborns",
        "QVGame.isBeingSetUp", "QVGame.notificationPopups", "QVLimitedTimeEventMilestone.rewardPopupShown",
        "QVOrbit.solettaGoalLabel", "RKCountdown.targetAction",
    ];

    [Fact]
    public void A_saved_world_keeps_every_value() => AssertKeepsEveryValue<QVSavedGame>("world.json");

    [Fact]
    public void The_players_account_keeps_every_value() => AssertKeepsEveryValue<QVData>("player.json");

    [Fact]
    public void The_players_ratings_keep_every_value() => AssertKeepsEveryValue<BRRaterInfo>("ratings.json");

    [Fact]
    public void Saved_enums_keep_their_numbers()
    {
        var savedEnums = JsonNode.Parse(ReadFile("enums.json"))!.AsObject();
        var currentEnums = FindSavedEnums();
        var problems = new List<string>();
        foreach (var (name, members) in savedEnums)
        {
            if (currentEnums.Find(type => type.Name == name) is { } type)
                CompareEnum(members!.AsObject(), type, problems);
            else
                problems.Add($"No saved field is a {name} anymore. If the enum has a new name, rename it in enums.json, too.");
        }
        foreach (var type in currentEnums)
        {
            var isMissing = !savedEnums.ContainsKey(type.Name);
            if (isMissing)
                problems.Add($"{type.Name} is saved, but missing in enums.json. Add it there.");
        }
        AssertNone(problems);
    }

    /// <summary>Tests that saved classes have no new properties with a value of their own, because these aren't saved.</summary>
    [Fact]
    public void State_that_has_to_be_saved_is_not_a_property()
    {
        const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var properties = from type in FindSavedTypes()
                         from property in type.GetProperties(Members)
                         let owner = property.DeclaringType!
                         let hasState = owner.GetField($"<{property.Name}>k__BackingField", Members) != null
                         where property.CanWrite && hasState
                         select $"{owner.Name}.{property.Name}";
        AssertNone([.. properties.Except(unsavedProperties).Select(static property =>
            $"{property} won't be saved, because only public fields are. Make it a field. If players can do without the value " +
            "after a restart, add it to unsavedProperties.")]);
    }

    /// <summary>
    /// Tests that each class sets the actions of its countdowns after loading. Otherwise, they would end without an effect.
    /// </summary>
    [Fact]
    public void Loaded_countdowns_have_an_action()
    {
        var actionOfNewCountdown = new RKCountdown().targetAction;
        var problems = new List<string>();
        foreach (var type in FindSavedTypes())
        {
            var fields = Array.FindAll(type.GetFields(), static field => field.FieldType.IsAssignableTo(typeof(RKCountdown)));
            if (fields.Length == 0) continue;

            // Does the same as loading: replaces all countdowns, and then calls the hook of their owner.
            var owner = Activator.CreateInstance(type)!;
            foreach (var field in fields)
                field.SetValue(owner, Activator.CreateInstance(field.FieldType));
            (owner as IRecordHooks)?.OnAfterDeserialize();

            var forgotten = fields.Where(field => ((RKCountdown)field.GetValue(owner)!).targetAction == actionOfNewCountdown);
            problems.AddRange(forgotten.Select(field =>
                $"{type.Name}.{field.Name} does nothing in a loaded world. Set its targetAction in OnAfterDeserialize."));
        }
        AssertNone(problems);
    }

    [Fact]
    public void Saved_texts_are_still_found()
    {
        var englishTexts = LanguageTables.GetTexts("English"); // includes former wordings
        AssertNone([.. SavedTexts.Listed.Where(text => !englishTexts.ContainsKey(text)).Select(static text =>
            $"Players' saves contain the text \"{text}\", but the game doesn't know it anymore. If it has another wording now, " +
            "add the old one to FormerWordings.txt.")]);
    }

    [Fact]
    public void Settings_keep_their_keys()
    {
        QVArchiver.PlainTextSaveFile = true;
        Directory.CreateDirectory(QVArchiver.ArchivePath());
        File.WriteAllText(QVArchiver.DataPath(""), ReadFile("player.json"));
        var savedKeys = GetSettingKeys(QVArchiver.LoadAll());

        // Adds a default for each setting that isn't found under its key.
        AppDelegate.SaveDefaultValues();

        var newKeys = GetSettingKeys(QVArchiver.LoadAll()).Except(savedKeys);
        AssertNone([.. newKeys.Select(static key =>
            $"The setting \"{key}\" is missing in player.json. If it is new, add it there. If it had another key before, keep " +
            "that key, because players would lose their setting.")]);
    }

    [Fact]
    public void Settings_of_the_device_are_found()
    {
        Directory.CreateDirectory(Device.DataFolder);
        File.WriteAllText(Path.Combine(Device.DataFolder, "settings.json"), ReadFile("settings.json"));
        var noonOfNewYear = new DateTime(2030, 1, 1, 12, 0, 0);
        Assert.Equal(noonOfNewYear, CloudSaveManager.instance.lastUploadDate);
        Assert.Equal(noonOfNewYear, CloudSaveManager.instance.lastResyncDate);
        Assert.True(PluginZephra.HasStored);
    }

    [Fact]
    public void Achievements_stay_collected()
    {
        Directory.CreateDirectory(QVArchiver.ArchivePath());
        File.WriteAllText(QVArchiver.ArchivePath() + "pathClaimStatus.txt", ReadFile("achievements.txt"));
        Assert.Equal(Achievement.ClaimStatus.Available, Achievement.StatusOf(0));
        Assert.Equal(Achievement.ClaimStatus.Received, Achievement.StatusOf(1));
        Assert.Equal(Achievement.ClaimStatus.None, Achievement.StatusOf(2));
    }

    [Fact]
    public void A_cloud_copy_can_be_restored()
    {
        var archive = Convert.FromBase64String(ReadFile("cloud-copy.txt"));
        Assert.True(DownloadedCopy.Restore([.. archive]));
        var world = QVArchiver.AllGames().Single().game;
        Assert.Equal("Venus", world.planetName);
        Assert.Equal(1234.5, world.money);
        Assert.Equal(4200, world.cities.Single().population);
    }

    static string ReadFile(string name) => File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "SavedFiles", name));

    /// <summary>Reads a file as the game does, writes it again, and compares the two texts.</summary>
    static void AssertKeepsEveryValue<T>(string file) where T : class, new()
    {
        var text = ReadFile(file);
        var problems = new List<string>();
        try
        {
            var record = Records.Read<T>(Encoding.UTF8.GetBytes(text));
            var rewritten = JsonNode.Parse(Records.Write(record));
            CompareNodes(JsonNode.Parse(text), rewritten, "", file, problems);
        }
        catch (JsonException error)
        {
            problems.Add(
                $"{file} can't be read anymore, and neither can players' saves: {error.Message} A saved field must keep its " +
                "type. For another type, add a new field, and fill it from the old one in OnAfterDeserialize.");
        }
        AssertNone(problems);
    }

    /// <summary>
    /// Compares a value in the file with the rewritten one, including everything in it. An empty object in the file isn't
    /// compared, because another file contains all of its fields.
    /// </summary>
    static void CompareNodes(JsonNode? saved, JsonNode? rewritten, string path, string file, List<string> problems)
    {
        if (saved is JsonObject { Count: 0 } && rewritten is JsonObject) return;

        if (saved is JsonObject savedRecord && rewritten is JsonObject rewrittenRecord)
        {
            CompareRecords(savedRecord, rewrittenRecord, path, file, problems);
        }
        else if (saved is JsonArray savedList && rewritten is JsonArray rewrittenList && savedList.Count <= rewrittenList.Count)
        {
            // Loading completes some lists, so that they may be longer now.
            for (var i = 0; i < savedList.Count; i++)
            {
                CompareNodes(savedList[i], rewrittenList[i], $"{path}[{i}]", file, problems);
            }
        }
        else if (!JsonNode.DeepEquals(saved, rewritten))
        {
            problems.Add(
                $"{file}: {path} was {saved?.ToJsonString()}. After loading and saving, it is {rewritten?.ToJsonString()}.");
        }
    }

    static void CompareRecords(JsonObject saved, JsonObject rewritten, string path, string file, List<string> problems)
    {
        foreach (var (field, value) in saved)
        {
            var fieldPath = path == "" ? field : $"{path}.{field}";
            if (rewritten.TryGetPropertyValue(field, out var newValue))
            {
                CompareNodes(value, newValue, fieldPath, file, problems);
                continue;
            }

            problems.Add(
                $"{file}: {fieldPath} is lost. Players' saves have this field, so its name must stay. For a better name, add a " +
                "property that reads and writes the field.");
        }
        foreach (var (field, _) in rewritten)
        {
            if (saved.ContainsKey(field)) continue;

            problems.Add(
                $"{file}: {path} has the new field {field}. Add it to the file, with a value that a new record doesn't have, " +
                "so that nobody removes or renames it by mistake.");
        }
    }

    /// <summary>
    /// Compares the numbers of an enum's members. Ignores the member "Count", which isn't saved. It stands for the number of the
    /// other members, so it may change.
    /// </summary>
    static void CompareEnum(JsonObject savedMembers, Type type, List<string> problems)
    {
        foreach (var (name, number) in savedMembers)
        {
            var savedNumber = number!.GetValue<long>();
            if (!Enum.TryParse(type, name, out var member))
            {
                problems.Add(
                    $"{type.Name}.{name} is gone, but players' saves contain its number, {savedNumber}. If it has a new name, " +
                    "rename it in enums.json, too.");
            }
            else if (Convert.ToInt64(member) != savedNumber)
            {
                problems.Add(
                    $"{type.Name}.{name} was {savedNumber}, and is {Convert.ToInt64(member)} now. Players' saves contain the " +
                    "old number. Add new members at the end, and leave the others where they are.");
            }
        }
        foreach (var name in Enum.GetNames(type))
        {
            var isMissing = name != "Count" && !savedMembers.ContainsKey(name);
            if (isMissing)
                problems.Add($"{type.Name}.{name} is missing in enums.json. Add it there.");
        }
    }

    static List<Type> FindSavedEnums() => [.. FindSavedTypes().Where(static type => type.IsEnum)];

    /// <summary>Returns all types of the game that are a part of a saved file.</summary>
    static HashSet<Type> FindSavedTypes()
    {
        var seen = new HashSet<Type>();
        foreach (var record in recordsWithFiles)
            AddSavedTypes(record, seen);
        return seen;
    }

    /// <summary>Adds a type of the game to the set, and then the types of all its fields.</summary>
    static void AddSavedTypes(Type type, HashSet<Type> seen)
    {
        foreach (var argument in type.GenericTypeArguments)
            AddSavedTypes(argument, seen);
        var belongsToGame = type.Namespace?.StartsWith("Verdanova", StringComparison.Ordinal) == true;
        if (!belongsToGame || !seen.Add(type)) return;

        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            AddSavedTypes(field.FieldType, seen);
    }

    static List<string> GetSettingKeys(QVData account) =>
        [.. account.stringEntries.Select(static entry => entry.key), .. account.listEntries.Select(static entry => entry.key)];

    static void AssertNone(List<string> problems) => Assert.True(problems.Count == 0, string.Join("\n", problems));
}
