using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class LanguageTests : GameTest
{
    [Theory]
    [InlineData("en-GB", "English")]
    [InlineData("de-AT", "German")]
    [InlineData("pt-PT", "Portuguese")]
    [InlineData("zh-SG", "ChineseSimplified")]
    [InlineData("zh-HK", "ChineseTraditional")]
    [InlineData("nb-NO", "English")]
    public void The_first_language_is_that_of_the_device(string device, string language)
    {
        Device.Platform.Language = device;
        Assert.Equal(language, QVLocalization.CurrentLanguage());
        Device.Platform.Language = "fr";
        QVLocalization.currentLanguage = "";
        Assert.Equal(language, QVLocalization.CurrentLanguage()); // the language of the first start is remembered
    }

    [Theory]
    [InlineData("German", "Building %@", "Hab", "Hab im Bau")]
    [InlineData("German", "of no table", "", "of no table")]
    [InlineData("German", "mars", "", "mars")]
    [InlineData("German", "\n\nMOONS", "", "\n\nMONDE")]
    [InlineData("German", " mK", "", " mK")]
    [InlineData("Japanese", "%@ has been submerged beneath the rising sea levels of %@!", "Port|Mars",
        "Marsの海抜上昇によりPortは水没しました！")]
    [InlineData("Turkish", "COMPLETED: %.0f%%", "50", "TAMAMLANDI: %50")]
    [InlineData("Turkish", "POWER BOOST: %@%% for %@ min (%@ min cooldown)", "+50|10|30",
        "ENERJİ GÜÇLENDİRMESİ: 10 dk. boyunca +%50 (30 dk. bekleme süresi)")]
    [InlineData("French", "Level %@ %@ in %@", "III|Dôme|Paris", "Dôme de niveau\u00a0III à Paris")]
    [InlineData("ChineseSimplified", "VENUS", "", "金星")] // the name comes from the store's data
    [InlineData("ChineseSimplified", "All-Access Pass (50% Off)", "", "全行星通行证（五折）")]
    [InlineData("Portuguese",
        "Congratulations! You have successfully received a %.0f%% boost to your mining revenue. This boost will end in %@.", "50|1h",
        "Parabéns! Você ganhou um bônus de 50% para a sua receita de mineração. Este bônus terminará em 1h.")] // a former wording
    [InlineData("Chinese", "Cancel", "", "Cancel")]
    [InlineData("Chinese", "Uploading Image", "", "Please wait, this may take a while.")]
    [InlineData("English", "Uploading Image", "", "Uploading Image")]
    [InlineData("English", "RESEARCHHotDust", "", "Research Thermal Dust")] // this key is a name, not the English text
    [InlineData("Spanish", "One", "", "Uno")] // this translation is in the settings of a limited-time event
    public void A_text_is_found_by_its_English_wording(string language, string key, string values, string expected)
    {
        QVLocalization.currentLanguage = language;
        Assert.Equal(expected, QVLocalization.stringForKey(key, values == "" ? [] : values.Split('|')));
    }

    [Theory]
    [InlineData("French", "Oxygène, eau", "OXYGÈNE")]
    [InlineData("Russian", "Кислород, вода", "КИСЛОРОД")]
    [InlineData("German", "Sauerstoff, Wasser", "SAUERSTOFF")]
    [InlineData("Turkish", "Oksijen, Su", "OKSİJEN")]
    public void Joined_texts_are_capitalized_correctly(string language, string line, string capitals)
    {
        QVLocalization.currentLanguage = language;
        string[] texts = [QVLocalization.stringForKey("Oxygen"), QVLocalization.stringForKey("Water")];
        Assert.Equal(line, QVLocalization.Join(QVLocalization.ListSeparator, texts));
        Assert.Equal($"{texts[0]}\n{texts[1]}", QVLocalization.Join("\n", texts));
        Assert.Equal((capitals, "STRASSE"), (texts[0].InCapitals(), "Straße".InCapitals()));
    }

    [Theory]
    [InlineData("English", "March 7, 250,000,000")]
    [InlineData("German", "7. März 250.000.000")]
    [InlineData("Spanish", "7 de marzo de 250\u00a0000\u00a0000")]
    [InlineData("Japanese", "250,000,000年3月7日")]
    public void Dates_are_formatted_for_the_language(string language, string day)
    {
        QVLocalization.currentLanguage = language;
        Assert.Equal(day, QVGame.dateWithIncrements(65, "Ultima"));
    }

    [Fact]
    public void Changing_the_language_takes_effect_at_once()
    {
        Assert.Equal(("Cancel", "1,250.5", true), GetTexts());

        QVArchiver.Save("Russian", QVConstants.QVLanguageSelectionUDKey);
        QVLocalization.currentLanguage = "";
        Assert.Equal(("Отмена", "1\u00a0250,5", false), GetTexts());
        Assert.Equal("ru", Fonts.Language);
        Assert.Equal("キャンセル", QVLocalization.stringForKeyAndLanguage("Cancel", "Japanese"));

        static (string, string, bool) GetTexts() =>
            (QVLocalization.stringForKey("Cancel"), Numbers.Format(1250.5, 1), QVLocalization.CurrentLanguageIsLatinBased());
    }

    [Fact]
    public void Text_tables_are_returned_as_copies()
    {
        var german = QVLocalizationGerman.localizedStrings();
        Assert.Equal("Deutsch", german["German"]);
        german.Clear();
        Assert.Equal("Deutsch", QVLocalizationGerman.localizedStrings()["German"]);
    }

    [Fact]
    public void Stored_texts_are_recognized_in_any_language()
    {
        Assert.True(QVLocalization.IsInAnyLanguage("Klimawandel", "Klimawandel"));
        Assert.True(QVLocalization.IsInAnyLanguage("Changement climatique", "Climate Change"));
        Assert.True(QVLocalization.IsInAnyLanguage("Handelsroute mit Aurora", "Trade Route with %@", "Aurora"));
        Assert.True(QVLocalization.IsInAnyLanguage("No random events have occured yet.",
            "Nothing out of the ordinary has happened yet."));
        Assert.False(QVLocalization.IsInAnyLanguage("Changement", "Climate Change"));
        Assert.False(QVLocalization.IsInAnyLanguage(null, "Climate Change"));
    }

    [Fact]
    public void Stored_texts_are_recognized_with_any_Korean_particle() => Assert.All(["서울와(과)의 교역로", "서울과의 교역로"],
        static text => Assert.True(QVLocalization.IsInAnyLanguage(text, "Trade Route with %@", "서울")));

    [Fact]
    public void Repeated_lookups_allocate_no_memory()
    {
        QVLocalization.currentLanguage = "German";
        string[] keys = ["Cancel", "City Drowned", "\n\nMOONS", "%.2f%%/min"];
        foreach (var key in keys)
            QVLocalization.stringForKey(key);
        var before = GC.GetAllocatedBytesForCurrentThread();
        foreach (var key in keys)
            QVLocalization.stringForKey(key);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Theory]
    [InlineData("(Tap to Continue)", "(Tap to Continue)")]
    [InlineData("人口、%@。", "人口、 5。 ")]
    [InlineData("你好，%@！", "你好, 5! ")]
    [InlineData("データ", "デー タ")]
    public void Spaces_are_added_after_full_width_punctuation(string text, string expected) =>
        Assert.Equal(expected, Localization.stringForKey(text, text.Contains('%') ? ["5"] : []));

    [Fact]
    public void Languages_are_listed_by_their_own_names() =>
    Assert.All(LanguageSelectionTable.languages, static language =>
        Assert.Equal(QVLocalization.stringForKeyAndLanguage(language.Name, language.Name), language.OwnName));
}
