namespace Verdanova.Game;

public enum Gender { Female, Male, Neutral, Random }

/// <summary>Full names for people.</summary>
public static class NameGenerator
{
    static readonly ILookup<string, string> names = Tables.Read("PeoplesNames")
        .SelectMany(row => row[1].Split(", "), (row, name) => (List: row[0], Name: name))
        .ToLookup(entry => entry.List, entry => entry.Name);

    static readonly string[] female = [.. names["female"]], male = [.. names["male"]], surnames = [.. names["surname"]];

    public static string Name(Gender gender) => $"{FirstName(gender)} {LastName()}";

    public static string FirstName(Gender gender)
    {
        var isFemale = gender == Gender.Female || gender == Gender.Random && Chance.Shared.Integer(0, 2) == 0;
        return (isFemale ? female : male).RandomObject()!;
    }

    public static string LastName() => surnames.RandomObject()!;
}
