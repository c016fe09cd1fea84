namespace Verdanova.Tests;

public class NameTests : GameTest
{
    [Fact]
    public void Generated_names_are_pronounceable_and_harmless()
    {
        var names = Enumerable.Range(0, 200).Select(_ => WordGenerator.NewName()).ToList();
        Assert.All(names, name => Assert.Matches("^[A-Z][a-z]{2,13}$", name));
        Assert.True(names.Distinct().Count() > 190);
        Assert.DoesNotContain(names, name => name.ContainsProfanity());
    }

    [Theory]
    [InlineData("ChineseSimplified", 96, @"^\p{IsCJKUnifiedIdeographs}+$")] // two names look the same in Chinese
    [InlineData("English", 97, @"^\p{Lu}")]
    public void Suggested_names_are_unique_and_translated(string language, int different, string letters)
    {
        QVLocalization.currentLanguage = language;
        var provider = new RandomPlanetName();
        var names = Enumerable.Range(0, 97).Select(_ => provider.PlanetName()!).ToList();
        Assert.Equal(different, names.Distinct().Count());
        Assert.All(names, name => Assert.Matches(letters, name));
        Assert.Null(provider.PlanetName());
    }

    [Fact]
    public void People_have_a_first_name_and_a_surname()
    {
        string[] women = [.. GetFirstNames(Gender.Female)], men = [.. GetFirstNames(Gender.Male)];
        Assert.Equal((219, 213), (women.Length, men.Length));
        Assert.Equal(["Charlie", "Jordan", "Kelly", "Sam"], women.Intersect(men).Order());
        Assert.Empty(GetFirstNames(Gender.Neutral).Except(men));
        Assert.Equal(428, GetFirstNames(Gender.Random).Count());
        Assert.Matches(@"^\w+ [\w' ]+$", NameGenerator.Name(Gender.Random));

        static IEnumerable<string> GetFirstNames(Gender gender) =>
            Enumerable.Range(0, 20000).Select(_ => NameGenerator.FirstName(gender)).Distinct();
    }

    [Theory]
    [InlineData("two", true)]
    [InlineData("Two", false)]
    [InlineData("twos", false)]
    [InlineData("three", false)]
    [InlineData(" three", true)] // the space after the comma is part of the word
    public void Only_exact_matches_are_refused(string name, bool isRefused)
    {
        var filter = new ShieldingThesaurus("one,two, three");
        Assert.Equal(isRefused, filter.IsSensitiveWords(name));
    }

    [Fact]
    public void The_list_of_refused_names_is_bundled() =>
        Assert.True(ShieldingThesaurus.Instanc.IsSensitiveWords("admin"));

    [Fact]
    public void Currencies_are_delivered_by_name()
    {
        var world = World();
        var money = world.money;
        var points = QVArchiver.LoadAll().op;
        ShieldingThesaurus.Instanc.Type("Currency_Credits", 1999);
        ShieldingThesaurus.Instanc.Type("Currency_OP", 7);
        ShieldingThesaurus.Instanc.Type("Currency_FastForward", 3);
        ShieldingThesaurus.Instanc.Type("Currency_Shells", 9);
        Assert.Equal((money + 1, points + 7, 3),
            (world.money, QVArchiver.LoadAll().op, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens)));
    }
}
