namespace Verdanova.World;

public enum Gender { Female, Male, Neutral, Random }

/// <summary>Generates names for people.</summary>
public static partial class NameGenerator
{
    sealed record NameList(string Id, string[] Names);
}
