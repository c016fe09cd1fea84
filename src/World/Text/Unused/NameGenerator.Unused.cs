namespace Verdanova.World;

public static partial class NameGenerator
{
    /// <summary>The lists of names for "female", "male", and "surname".</summary>
    static readonly Dictionary<string, NameList> lists = Table.Read<string, NameList>("PeoplesNames.txt");

    public static string Name(Gender gender) => $"{FirstName(gender)} {LastName()}";

    public static string FirstName(Gender gender)
    {
        var isFemale = gender == Gender.Random ? SeededRandom.Shared.Integer(0, 2) == 0 : gender == Gender.Female;
        return lists[isFemale ? "female" : "male"].Names.RandomObject()!;
    }

    public static string LastName() => lists["surname"].Names.RandomObject()!;
}
