using Verdanova.Engine;

namespace Verdanova.Look;

public static partial class Situations
{
    // For each language of the game: its name, a title, and a longer text.
    static readonly string[][] samples =
    [
        ["English", "Space Elevator",
            "Your colony has grown to 12,500 people. Build a farm in the sky before the food runs out, or lose their trust."],
        ["Français", "Ascenseur spatial",
            "Le saviez-vous ? « Accélérer » coûte 273 000 crédits : c'est cher, mais l'été n'attend pas !"],
        ["Deutsch", "Weltraumaufzug",
            "Größere Gewächshäuser erhöhen die Nahrungsmittelproduktion; das 24-Stunden-Paket kostet 1.250 Credits."],
        ["Italiano", "Ascensore spaziale",
            "La città è cresciuta: più energia, più felicità. Perché non costruire un'altra serra?"],
        ["日本語", "軌道エレベーター", "植民地の人口は12,500人に達しました。「天空農場」を建設して、食料不足を防ぎましょう。"],
        ["한국어", "우주 엘리베이터", "식민지의 인구가 12,500명으로 늘었습니다. 식량이 떨어지기 전에 하늘 농장을 건설하세요."],
        ["Português", "Elevador espacial",
            "Selecione “Construir” para iniciar a produção; a população não pode esperar até amanhã."],
        ["Русский", "Космический лифт",
            "Население колонии выросло до 12 500 человек — постройте «Ферму», пока не кончилась еда."],
        ["Español", "Ascensor espacial", "¡La colonia ha crecido! ¿Quieres construir otra granja antes de que acabe el año?"],
        ["Türkçe", "Uzay Asansörü", "Koloninin nüfusu 12.500 kişiye ulaştı. Yiyecek bitmeden önce bir Gökyüzü Çiftliği inşa et."],
        ["简体中文", "太空电梯", "殖民地的人口已增长到12,500人。请在粮食耗尽之前建造“天空农场”，否则你将失去他们的信任……"],
        ["繁體中文", "太空電梯", "殖民地的人口已增長到12,500人。請在糧食耗盡之前建造「天空農場」，否則你將失去他們的信任。"],
    ];

    /// <summary>
    /// Shows all languages of the game, each with a title that is fitted to its space, and a text in one of the alignments.
    /// </summary>
    public static void Languages(HeadlessHost host)
    {
        var canvas = new Node("Canvas").Add<Canvas>().Node;
        for (var i = 0; i < samples.Length; i++)
        {
            var panel = AddPanel(canvas, 10 + i % 3 * 236, 8 + i / 3 * 99, 228, 92);
            var name = AddText(panel, 6, 4, 60, 16, samples[i][0]);
            name.Size = 10;
            name.Color = Color.White;
            name.Alignment = Alignment.MiddleLeft;
            var title = AddText(panel, 66, 2, 156, 20, samples[i][1]);
            title.BestFit = true;
            title.BestFitMin = 0;
            title.BestFitMax = 16;
            title.LetterSpacing = 10;
            title.Alignment = Alignment.MiddleRight;
            var text = AddText(panel, 6, 24, 216, 64, samples[i][2]);
            text.Size = 11;
            text.Alignment = (Alignment)(i % 9);
        }
    }

    /// <summary>Shows what labels can do: fonts, sizes, markup, best fit, spacing, shadows, and ellipses.</summary>
    public static void Texts(HeadlessHost host)
    {
        var canvas = new Node("Canvas").Add<Canvas>().Node;
        string[] fonts = ["Montserrat-Thin", "Montserrat-Light", "Montserrat-Regular", "FiraCode-Light"];
        var y = 10f;
        foreach (var size in new[] { 7, 9, 11, 14, 18 })
        {
            for (var i = 0; i < fonts.Length; i++)
            {
                var sample = AddText(AddPanel(canvas, 10 + i * 176, y, 172, size * 1.2f), 4, 0, 168, size * 1.2f,
                    "Égypte 12,345");
                sample.Font = fonts[i];
                sample.Size = size;
            }
            y += size * 1.2f + 4;
        }

        string[] buttons = ["START", "Hurry Construction", "Nahrungsmittelproduktion erhöhen", "設定を変更する"];
        for (var i = 0; i < buttons.Length; i++)
        {
            var button = AddText(AddPanel(canvas, 10 + i * 176, 110, 172, 30), 10, 0, 152, 30, buttons[i]);
            button.BestFit = true;
            button.BestFitMin = 0;
            button.BestFitMax = 20;
            button.Alignment = Alignment.MiddleCenter;
            button.Shadow = new Shadow(0.5f, -0.5f);
        }

        AddText(AddPanel(canvas, 10, 150, 348, 90), 6, 4, 336, 82,
            "<size=20>MARS</size>\n<size=9>Mission Year 12</size>\n+1,250/<color=#00ffffff>min</color>, <color=red>flooding</color>, "
                + $"<b>bold</b>, <i>slanted</i>, {Label.Escape("<b>as typed</b>")} and <unknown> marks");
        AddText(AddPanel(canvas, 362, 150, 168, 90), 6, 4, 156, 82, string.Join(' ', samples[0][2], samples[0][2], samples[0][2]))
            .CutsOffOverflow = true;
        AddText(AddPanel(canvas, 534, 150, 176, 90), 6, 4, 164, 82, "Lines\nfurther\napart").LineSpacing = 1.5f;

        var logo = AddText(AddPanel(canvas, 10, 250, 700, 90), 0, 0, 700, 90, "翠<size=45>岚</size>境");
        logo.Size = 60;
        logo.LetterSpacing = 25;
        logo.Alignment = Alignment.MiddleCenter;
        var line = AddText(AddPanel(canvas, 10, 350, 700, 24), 0, 0, 700, 24, "TAP TO START");
        line.LetterSpacing = 40;
        line.Alignment = Alignment.MiddleCenter;
    }

    /// <summary>
    /// Shows texts of the game in the current language, in the space that they need in English: buttons, values, and a question.
    /// </summary>
    public static void Vocabulary(HeadlessHost host)
    {
        var canvas = new Node("Canvas").Add<Canvas>().Node;
        string[] buttons =
        [
            "Research", "Hurry Construction", "Cancel", "Confirm", "Settings",
            "Main Menu", "Tap to Start", "Not Enough Credits", "Space Elevator", "Daughters of Gaia",
            "Cities", "Outposts", "Fast-Forward", "Not Enough Orvex Points", "Pause Game",
            "Heating Cluster", "Stabilize Pressure", "Anomaly Detected", "Music: ON", "Venus",
        ];
        for (var i = 0; i < buttons.Length; i++)
        {
            var label = AddText(AddPanel(canvas, 10 + i % 5 * 141, 10 + i / 5 * 38, 136, 30), 8, 0, 120, 30, Text(buttons[i]));
            label.BestFit = true;
            label.BestFitMin = 0;
            label.BestFitMax = 16;
            label.Alignment = Alignment.MiddleCenter;
        }

        string[] phrases =
        [
            Text("COMPLETED: %.0f%%", "75"), Text("%@ OP", Numbers.Format(12500)),
            Text("%lu mines", "12"), Text("Level %@ %@ in %@", "IV", Text("Solar Shade"), "Port"),
            Text("%@/min", Numbers.Format(1250.5, 1)), Text("%d of %d aquatic species (%d available)", "3", "9", "2"),
            Text("Target: %@ mK", Numbers.Format(287000)), Text("You chose %@.", Text("Mars")),
        ];
        for (var i = 0; i < phrases.Length; i++)
            AddText(AddPanel(canvas, 10 + i % 2 * 353, 170 + i / 2 * 30, 347, 24), 8, 3, 331, 18, phrases[i]).Size = 13;

        var question = AddPanel(canvas, 10, 298, 700, 62);
        AddText(question, 10, 8, 680, 20, Text("Are you sure you want to change the in-game language?")).Size = 14;
        var flood = Text("%@ has been submerged beneath the rising sea levels of %@!", "Port Meridian", Text("Mars"));
        AddText(question, 10, 34, 680, 20, $"{Time.Now.ToLocalizedString()}: {flood}").Size = 12;

        static string Text(string key, params string[] values) => QVLocalization.stringForKey(key, values);
    }

    static Label AddText(Node parent, float x, float y, float width, float height, string text)
    {
        var view = Node.View("text", parent);
        view.Box.PlaceFromTopLeft(x, y, width, height);
        var label = view.Add<Label>();
        label.Text = text;
        label.Font = "Montserrat-Light";
        label.Color = GlassTheme.LineColor;
        return label;
    }
}
