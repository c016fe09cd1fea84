namespace Verdanova.Engine.Tests;

public sealed class LineBreaksTests
{
    /// <summary>A bar marks each place where a line may end.</summary>
    [Theory]
    [InlineData("Jean-|Pierre |pays |-5 °C |for |.5 |(half) |of |it")]
    [InlineData("Le |saviez-|vous ? |« Améliorer » |coûte |273 000 crédits : |oui !")]
    [InlineData("un\u00A0an |et |10\u202Fkm – |tout")]
    [InlineData("Text |eingeben ... |und |„los“ |jetzt")]
    [InlineData("население — |растёт, |кислород ↓")]
    [InlineData("Heat: |273 000 mK, |12 cm/min |of |5 Credits |or |5 |settlements |in |有 |5 个|城|市")]
    [InlineData("in |1d 4h 2m |and |14мин 3с, |or |4시간 2분 |뒤|に|4時間 2分|後|に|还|剩|4小时 2分 |或|5 小时，|何|時間")]
    [InlineData("https://verdanova.game/a/b?c=1 |+1,234/min")]
    [InlineData("「ス|カ|イ|ファー|ム」|を|建|設|し|て、|食|料|を|守|る。")]
    [InlineData("火|星|有|12,500人，|建|造|（天|空|农|场）|吧……|好")]
    [InlineData("화성 |식민지의 |인구가 |12,500명으로")]
    public void Lines_can_end_only_where_readers_expect_it(string marked)
    {
        var text = marked.Replace("|", "");
        var found = string.Concat(text.Select((c, i) => LineBreaks.CanBreakBefore(text, i) ? $"|{c}" : $"{c}"));
        Assert.Equal(marked, found);
    }
}
