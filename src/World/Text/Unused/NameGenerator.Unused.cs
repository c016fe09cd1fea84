namespace Verdanova.World;

public static partial class NameGenerator
{
    static readonly Dictionary<string, NameList> lists = Table.Read<string, NameList>("PeoplesNames.txt");

    public static string Name(Gender gender) => $"{FirstName(gender)} {LastName()}";

    public static string FirstName(Gender gender)
    {
        var isFemale = gender == Gender.Female || gender == Gender.Random && SeededRandom.Shared.Integer(0, 2) == 0;
        return lists[isFemale ? "female" : "male"].Names.RandomObject()!;
    }

    public static string LastName() => lists["surname"].Names.RandomObject()!;
}
