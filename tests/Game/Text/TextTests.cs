using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;
using Style = Verdanova.World.RKDurationStringStyle;

namespace Verdanova.Tests;

public class TextTests : GameTest
{
    [Theory]
    [InlineData("", "x", "")]
    [InlineData("COMPLETED: %.0f%%", "75", "COMPLETED: 75%")]
    [InlineData("Class %@ (%@)", "IV|Large", "Class IV (Large)")]
    [InlineData("%d of %@", "3|9", "3 of 9")] // values are filled in by position, not by type
    [InlineData("%@ and %@", "%@|100%d\\n%%", "%@ and 100%d\\n%%")] // the name of a city may look like this
    [InlineData("%2$@ à %1$@, %2$@", "Paris|Dôme", "Dôme à Paris, %2$@")]
    [InlineData("%@ %@", "one", "one %@")]
    [InlineData("a\\nb", "", "a\nb")]
    public void Placeholders_are_replaced_in_one_pass(string key, string values, string expected) =>
        Assert.Equal(expected, QVLocalization.stringForKey(key, values == "" ? [] : values.Split('|')));

    [Theory]
    [InlineData("<size=60>Big")]
    [InlineData("<b>")]
    [InlineData("a < b")]
    [InlineData("</b></b>")]
    public void Markup_in_a_typed_name_is_escaped(string name)
    {
        var label = Node.View("Label").Add<Label>();
        var world = World(name);
        foreach (var (text, expected) in new[]
        {
            (QVLocalization.stringForKey("%@ has finished.", name), $"{name} has finished."),
            (QVLocalization.stringForKey("Build%@", QVLocalization.stringForKey(" in %@", Label.Escape(name))),
                $"Build in {name}"),
            (world.localizedPlanetName(), name),
        })
        {
            label.IsMarkup = false;
            label.Text = expected;
            var width = label.PreferredWidth;
            label.IsMarkup = true;
            label.Text = text;
            Assert.Equal(width, label.PreferredWidth);
        }
    }

    [Theory]
    [InlineData(0, "0 seconds", "0s", "00")]
    [InlineData(1, "1 second", "1s", "01")]
    [InlineData(60, "60 seconds", "60s", "60")]
    [InlineData(61, "1 minute, 1 second", "1m 1s", "01:01")]
    [InlineData(3600, "60 minutes, 0 seconds", "60m 0s", "60:00")]
    [InlineData(7200, "2 hours, 0 minutes, 0 seconds", "2h 0m 0s", "02:00:00")]
    [InlineData(90061, "1 day, 1 hour, 1 minute, 1 second", "1d 1h 1m 1s", "01:01:01:01")]
    [InlineData(86401 + 86400 * 1234, "1235 days, 0 hours, 0 minutes, 1 second", "1,235d 0h 0m 1s", "1235:00:00:01")]
    public void Durations_are_formatted_in_three_styles(int seconds, string words, string letters, string clock) =>
        Assert.Equal([words, letters, clock],
            Enum.GetValues<Style>().Select(style => RKConstants.stringWithDurationAndStyle(seconds, style)));

    [Fact]
    public void Zero_units_can_be_left_out_of_durations()
    {
        Assert.Equal("2 hours, ", RKConstants.stringWithDurationAndStyle(7200, Style.English, hideZeroes: true));
        Assert.Equal("1d 1s", RKConstants.stringWithDurationAndStyle(86401, Style.Abbreviated, hideZeroes: true));
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(1994, "MCMXCIV")]
    [InlineData(3999, "MMMCMXCIX")]
    public void Numbers_are_formatted_as_Roman_numerals(int number, string numeral) =>
    Assert.Equal(numeral, RKConstants.stringWithRomanNumeral(number));

    [Fact]
    public void Roman_numerals_end_before_4000() =>
        Assert.Throws<ArgumentOutOfRangeException>(() => RKConstants.stringWithRomanNumeral(4000));

    [Theory]
    [InlineData("abc", 12)]
    [InlineData("Mars", 1201719)]
    [InlineData("Venus", 184132119)]
    [InlineData("Zzzzzz 9", 262626262)]
    [InlineData("442", 0)]
    public void Names_are_converted_to_seeds(string name, int seed) => Assert.Equal(seed, name.ConvertToSeed());

    [Theory]
    [InlineData("Ti tan", true)]
    [InlineData("Mars", false)]
    public void Offensive_words_are_found_within_others(string word, bool isOffensive) =>
    Assert.Equal(isOffensive, word.ContainsProfanity());

    [Fact]
    public void Text_helpers_trim_split_and_convert()
    {
        Assert.Equal(("1", "1.10", "b"), ("1.0.0".Trim(".0"), "1.10.0".Trim(".0"), "aabaa".Trim("a")));
        Assert.Equal(["Heat Reduction", "A B C", "Hello World"],
            new[] { "HeatReduction", "ABC", "Hello World" }.Select(text => text.InsertSpaceBeforeUpperCase()));
        Assert.Equal(("3 of %@", "abc"), ("%d of %@".ReplaceFirst(["%@", "%d"], "3"), "abc".ReplaceFirst(["x"], "3")));
        Assert.Equal(("123", "ff", "Z", "10", "0"), (Base(27, 4), Base(255, 16), Base(61, 62), Base(62, 62), Base(0, 2)));
        Assert.Throws<ArgumentOutOfRangeException>(() => Base(1, 63));
        Assert.Throws<FormatException>(() => "3.0".IntValue());

        static string Base(long number, int numberBase) => GraphicExtensions.formatNumberToBase(number, numberBase);
    }

    [Theory]
    [InlineData("1.2", "1.2", true)]
    [InlineData("1.10", "1.9.9", true)]
    [InlineData("1.2", "1.2.0", false)]
    [InlineData("7", "7.0", true)]
    public void Versions_are_compared_part_by_part(string version, string other, bool isAtLeast) =>
        Assert.Equal(isAtLeast, version.isVersionAtLeast(other));

    [Fact]
    public void List_helpers_remove_duplicates()
    {
        List<int> numbers = [2];
        numbers.addObjectsIfAbsent([1, 1, 2]);
        Assert.Equal([2, 1], numbers);

        numbers.RemoveMultiple([2, 3]);
        Assert.Equal([1], numbers);
        List<string> words = ["b", "a", "b", "ab"];
        Assert.Equal((2, 3), (words.CountOfObjects("b"), words.CountOfObjectsIncluding("b")));

        words.RemoveDuplicateStrings();
        Assert.Equal(["b", "a", "ab"], words);
        Assert.Equal(["a", "ab"], words.ListByExcludingObject("b"));
    }

    [Theory]
    [InlineData(4, 6)]
    [InlineData(15, -5)]
    [InlineData(30, 10)]
    public void A_point_is_moved_into_range_of_another(float range, float x) =>
        Assert.Equal(new Vector3(x, 0, 0), Vector3.Zero.PointWithinRange(new(10, 0, 0), range));

    [Fact]
    public void Amounts_are_formatted_for_the_player()
    {
        Assert.Equal("1,500 Credits", QVConstants.QVFormatCurrency(1.5));
        Assert.Equal("+2 Credits", QVConstants.QVFormatCurrencyWithPlus(0.0025));
        Assert.Equal("+4 Credits", QVConstants.QVFormatCurrencyWithPlus(0.0035));
        Assert.Equal("-1,000 Credits", QVConstants.QVFormatCurrencyWithPlus(-1));
        Assert.Equal("+123,456,789 Credits", QVConstants.QVFormatCurrencyWithPlus(123_456.789));
        Assert.Equal("+0 Credits", QVConstants.QVFormatCurrencyWithPlus(-0.0));
        Assert.Equal("0 Credits", QVConstants.QVFormatCurrency(-0.0001));
        Assert.Equal("+3.14", QVConstants.QVAddPlusIfNecessary(3.14159, 2));
        Assert.Equal("1,235 OP", QVConstants.QVFormatOrvexPoints(1234.9));
        Assert.Equal(("Orvex Point", "Orvex Points"), (QVConstants.PointsWord(1), QVConstants.PointsWord(2)));
        Assert.Equal(("2", "4"), (Numbers.Format(2.5), Numbers.Format(3.5)));
        Assert.Equal(123_456_789, Numbers.Round(123_456_789.4)); // such as the credits earned during an absence
    }

    [Fact]
    public void Stored_numbers_do_not_depend_on_the_culture()
    {
        Assert.Equal(("0.1", "1.5E+20", "0.3333333"),
            (Numbers.ToInvariantString(0.1), Numbers.ToInvariantString(1.5e20), Numbers.ToInvariantString(1 / 3f)));
        Assert.Equal((3, 1234567, 0), ("3.0".intValue(), "1,234,567".longValue(), "".doubleValue()));
        Assert.Equal((true, false), (" TRUE ".boolValue(), "".boolValue()));
        Assert.Throws<FormatException>(() => "".floatValue());
        Assert.Throws<OverflowException>(() => "1.5".intValue());
    }

    [Fact]
    public void Configuration_values_are_converted_to_the_requested_type()
    {
        var group = new Dictionary<string, object> { ["hours"] = 5, ["text"] = "20", ["off"] = false, ["half"] = 2.5f };
        Assert.Equal(5f, NXUtils.GetValue(group, "hours", 1f));
        Assert.Equal((20, 2), (NXUtils.GetValue(group, "text", 0), NXUtils.GetValue(group, "half", 0)));
        Assert.Equal("False", NXUtils.GetValue(group, "off", ""));
        Assert.Equal((1, 1), (NXUtils.GetValue(group, "Hours", 1), NXUtils.GetValue(null, "hours", 1)));
        Assert.Throws<FormatException>(() => NXUtils.GetValue(new Dictionary<string, object> { ["text"] = "many" }, "text", 0));
    }
}
