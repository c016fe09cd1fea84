using Verdanova.Game;

namespace Verdanova.Tests;

public class TableTests
{
    sealed record Storm(string Name, QVPlanetSize Size, float Strength, Change[] Effects, bool IsRare = false, string Text = "");

    [Fact]
    public void All_tables_fit_their_records()
    {
        var tables = TextsInCode.FindTables().ToList();
        var errors = tables.Select(table => Record.Exception(table.Read)?.Message).OfType<string>();
        Assert.True(!errors.Any(), string.Join('\n', errors));

        var files = Table.FindFiles(".txt").Where(static file => !file.Contains('/'))
            .Concat(typeof(AppDelegate).Assembly.GetManifestResourceNames().Where(static file => file.EndsWith(".txt")));
        Assert.Empty(files.Except(tables.Select(static table => table.File)));
    }

    [Fact]
    public void A_row_has_optional_cells_lists_and_long_texts()
    {
        var storms = Read("""
            # Names first.
            name      is rare  strength  size  effects  text

            Zephyr    no       0.5       Tiny
            Red Wall  yes      -12       huge  heat -4,
                aquatic species 2
                It comes.\n\nIt stays.
            Calm      -        0         Small  -  Nothing\s
            """);
        Assert.Equal(["Zephyr", "Red Wall", "Calm"], storms.Keys);

        var shortRow = storms["Zephyr"];
        var fullRow = storms["Red Wall"];
        Assert.Equal((QVPlanetSize.Tiny, 0.5f, 0, false, ""),
            (shortRow.Size, shortRow.Strength, shortRow.Effects.Length, shortRow.IsRare, shortRow.Text));
        Assert.Equal((QVPlanetSize.Huge, -12, true, "It comes.\n\nIt stays."),
            (fullRow.Size, fullRow.Strength, fullRow.IsRare, fullRow.Text));
        Assert.Equal([new Change(Effect.Heat, -4), new(Effect.AquaticSpecies, 2)], fullRow.Effects);
        Assert.Equal("Nothing ", storms["Calm"].Text);
    }

    [Fact]
    public void Lines_of_spaces_count_as_blank()
    {
        const string Spaces = "    ";
        var storms = Read($"{Spaces}\nname  size  strength  effects  is rare  text\nZephyr  Tiny  1  heat 1,\n{Spaces}\n    heat 2");
        Assert.Equal(2, storms["Zephyr"].Effects.Length);
    }

    [Theory]
    [InlineData("A  Tiny  1  presure -40", "line 3, column 'Effects': expected Heat, Pressure,")]
    [InlineData("A  Tiny  1  heat 1.5", "line 3, column 'Effects': expected a whole number, not '1.5'")]
    [InlineData("A  Tiny  1  heat", "line 3, column 'Effects': expected Effect, Amount, not 'heat'")]
    [InlineData("A  Tiny  1,5", "line 3, column 'Strength': expected a number, not '1,5'")]
    [InlineData("A  2  1", "line 3, column 'Size': expected")]
    [InlineData("A  Tiny", "line 3, column 'Strength': expected a value")]
    [InlineData("A  Tiny  1  -  maybe", "line 3, column 'IsRare': expected yes or no, not 'maybe'")]
    [InlineData("A  Tiny  1  -  -  -  more",
        "line 3: expected Name, Size, Strength, Effects, IsRare, Text, not A, Tiny, 1, -, -, -, more.")]
    [InlineData("A  Tiny  1\n\nA  Tiny  2", "line 5: there is a row for 'A' above")]
    public void Mistakes_in_a_table_are_reported_with_their_position(string rows, string expectedMessage) =>
    Assert.StartsWith($"Storms.txt, {expectedMessage}",
        Assert.Throws<FormatException>(() => Read($"# Storms\nname  size  strength  effects  is rare  text\n{rows}")).Message);

    [Theory]
    [InlineData("name  size  strenth  effects  is rare  text")]
    [InlineData("name  size  strength  effects  is rare")]
    [InlineData("name  size  strength  effects  is rare  text  size")]
    public void Columns_must_match_the_properties_of_the_record(string columns) => Assert.Equal(
        $"Storms.txt, line 1: expected Name, Size, Strength, Effects, IsRare, Text, not {columns.Replace("  ", ", ")}.",
        Assert.Throws<FormatException>(() => Read(columns)).Message);

    static Dictionary<string, Storm> Read(string text) => Table.Read<string, Storm>("Storms.txt", new StringReader(text));
}
