using System.Text.RegularExpressions;

namespace Verdanova.Tests;

/// <summary>Tests that names fit the grammar of the texts around them.</summary>
public class GrammarTests : GameTest
{
    [Theory]
    [InlineData("English", "Moon", "%@ is in crisis.", "The Moon is in crisis.")]
    [InlineData("English", "Moon", "The %@ Games", "The Moon Games")]
    [InlineData("English", "Mars", "on %@", "on Mars")]
    [InlineData("German", "Moon", "Ja. Auf %@ regnet es.", "Ja. Auf dem Mond regnet es.")]
    [InlineData("German", "Earth", "der Weg nach %@", "der Weg zur Erde")]
    [InlineData("German", "Moon", "überall auf ganz %@", "überall auf dem ganzen Mond")] // not "auf der ganze Mond"
    [InlineData("German", "Mars", "Auf %@ regnet es.", "Auf dem Mars regnet es.")]
    [InlineData("German", "Venus", "die Luft von %@", "die Luft der Venus")]
    [InlineData("French", "Moon", "Musée du monde %@", "Musée de la Lune")]
    [InlineData("French", "Europa", "la surface de %@", "la surface d'Europe")]
    [InlineData("Italian", "Earth", "Su %@ piove", "Sulla Terra piove")]
    [InlineData("Portuguese", "Moon", "chegar a %@", "chegar à Lua")]
    [InlineData("Portuguese", "Moon", "ir para %@", "ir para a Lua")]
    [InlineData("Russian", "Earth", "со всего мира %@", "со всей Земли")]
    [InlineData("Turkish", "Earth", "%@ dünyasındaki halk", "Dünya'daki halk")]
    [InlineData("Russian", "Mars", "По всему миру %@", "По всему Марсу")]
    [InlineData("Russian", "Venus", "упадёт на мир %@", "упадёт на Венеру")]
    [InlineData("Turkish", "Mars", "%@ dünyasındaki halk", "Mars'taki halk")]
    [InlineData("Japanese", "Earth", "%@地震", "地震")]
    [InlineData("ChineseSimplified", "Earth", "%@地震", "地震")] // the name of Earth comes from the store's data
    [InlineData("English", "Iron Age", "a %@ society", "an Iron Age society")]
    [InlineData("English", "Stone Age", "a %@ society", "a Stone Age society")]
    [InlineData("French", "Élysée", "De %@ à Mars", "D'Élysée à Mars")]
    [InlineData("French", "II", "de %@ à V", "de II à V")]
    [InlineData("Italian", "Europa", "de %@", "de Europa")]
    [InlineData("Italian", "Aurora", "A %@ piove", "Ad Aurora piove")]
    [InlineData("Italian", "Oslo", "vicino a %@", "vicino a Oslo")]
    public void Names_are_inserted_according_to_the_grammar(string language, string name, string text, string expected)
    {
        QVLocalization.currentLanguage = language;
        Assert.Equal(expected, QVLocalization.stringForKey(text, QVLocalization.NameInSentence(name)));
    }

    [Theory]
    [InlineData("English", "Middle East", "%@ is in crisis.", "The Middle East is in crisis.")]
    [InlineData("English", "Middle East", "The %@ Agreement", "The Middle East Agreement")]
    [InlineData("French", "Middle East", "À %@, on danse", "Au Moyen-Orient, on danse")]
    [InlineData("French", "Oceania", "la mer de %@", "la mer de l'Océanie")]
    [InlineData("Italian", "Western Europe", "Vicino a %@ piove", "Vicino all'Europa occidentale piove")]
    [InlineData("Portuguese", "Oceania", "Em %@ chove", "Na Oceania chove")]
    [InlineData("Russian", "Oceania", "в городе %@", "в регионе Океания")]
    [InlineData("Turkish", "Oceania", "%@ şehrinde", "Okyanusya bölgesinde")]
    public void Names_of_regions_are_inserted_according_to_the_grammar(string language, string region, string text,
        string expected)
    {
        QVLocalization.currentLanguage = language;
        Assert.Equal(expected, QVLocalization.stringForKey(text, QVLocalization.stringForKey(region)));
    }

    [Theory]
    [InlineData("달", "달을 달이 달은 달과 달로 달이라")]
    [InlineData("지구", "지구를 지구가 지구는 지구와 지구로 지구라")]
    [InlineData("화성", "화성을 화성이 화성은 화성과 화성으로 화성이라")]
    [InlineData("Berlin", "Berlin을 Berlin이 Berlin은 Berlin과 Berlin으로 Berlin이라")]
    [InlineData("Seattle", "Seattle을 Seattle이 Seattle은 Seattle과 Seattle로 Seattle이라")]
    [InlineData("OP", "OP를 OP가 OP는 OP와 OP로 OP라")]
    [InlineData("1,000", "1,000을 1,000이 1,000은 1,000과 1,000으로 1,000이라")]
    [InlineData("VII", "VII을 VII이 VII은 VII과 VII로 VII이라")]
    [InlineData("???", "???을(를) ???이(가) ???은(는) ???와(과) ???(으)로 ???(이)라")]
    public void Korean_particles_depend_on_the_last_sound(string name, string expected) => Assert.Equal(expected,
        QVLocalization.stringForKey("%@을(를) %@이(가) %@은(는) %@와(과) %@(으)로 %@(이)라", name, name, name, name, name, name));

    /// <summary>If a text is reworded, a form that only this text needed is left over.</summary>
    [Theory, MemberData(nameof(TranslationTests.Languages), MemberType = typeof(TranslationTests))]
    public void Each_inflected_form_of_a_name_is_used_by_a_text(string language)
    {
        var texts = QVLocalization.localizedStringList(language);
        var all = string.Join('\n', texts.Values.Select(static text => Regex.Replace(text, @"%\d\$", "%"))).ToLowerInvariant();
        var unusedForms = from id in texts.Keys
                          where id.EndsWith(", within a sentence")
                          let world = id[..id.IndexOf(',')]
                          let bare = texts.GetValueOrDefault(world, "%@") // forms for all regions have a placeholder for the name
                          from form in texts[id].Split(" | ").Skip(1)
                          let words = form.Split(" = ")[0]
                          let name = words.LastIndexOf(bare, StringComparison.Ordinal)
                          where !all.Contains($"{words[..name]}%@{words[(name + bare.Length)..]}".ToLowerInvariant())
                          select form;
        Assert.Empty(unusedForms);
    }

    [Theory]
    [InlineData("Frankia", "(Native Lifeform)", "Frankia (Native Lifeform)")]
    [InlineData("弗兰克氏菌", "（本土生命）", "弗兰克氏菌（本土生命）")]
    [InlineData("（建造中）", "钻孔", "（建造中）钻孔")]
    [InlineData("实现独立：", "35%", "实现独立：35%")]
    public void No_space_is_added_next_to_full_width_punctuation(string first, string second, string expected) =>
        Assert.Equal(expected, QVLocalization.JoinWithSpace(first, second));
}
