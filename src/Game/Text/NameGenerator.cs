namespace Verdanova.Game;

public enum Gender { Female, Male, Neutral, Random }

/// <summary>Full names for people.</summary>
public static class NameGenerator
{
    sealed record NameList(string Id, string[] Names);

    static readonly Dictionary<string, NameList> lists = Table.Read<string, NameList>("PeoplesNames.txt");

    public static string Name(Gender gender) => $"{FirstName(gender)} {LastName()}";

    public static string FirstName(Gender gender)
    {
        var isFemale = gender == Gender.Female || gender == Gender.Random && Chance.Shared.Integer(0, 2) == 0;
        return lists[isFemale ? "female" : "male"].Names.RandomObject()!;
    }

    public static string LastName() => lists["surname"].Names.RandomObject()!;
}
