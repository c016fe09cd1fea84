using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

/// <summary>
/// Shows the engine at work: a turning globe, texts in all languages, controls that change the globe, and a long list.
/// </summary>
sealed class Gallery : Scene
{
    static readonly (string Language, string Text)[] greetings =
    [
        ("English", "A world to walk on"),
        ("Deutsch", "Eine Welt, auf der man gehen kann"),
        ("Français", "Un monde où l’on peut marcher"),
        ("Español", "Un mundo por el que caminar"),
        ("Português", "Um mundo para se caminhar"),
        ("Italiano", "Un mondo su cui camminare"),
        ("Türkçe", "Üzerinde yürünecek bir dünya"),
        ("Русский", "Мир, по которому можно ходить"),
        ("日本語", "歩いていける世界"),
        ("한국어", "걸어 다닐 수 있는 세계"),
        ("简体中文", "可以行走的世界"),
        ("繁體中文", "可以行走的世界"),
    ];

    WorldSphere globe = null!;
    Node canvas = null!;

    public override void Build()
    {
        BuildStage();
        canvas = new Node("Canvas").Add<Canvas>().Node;
        canvas.Get<Canvas>()!.Resolution = 405 * Screen.Width / Screen.StageHeight; // keeps the panels beside the globe

        var title = AddText(canvas, "Verdanova", 24, 16, 300, 30);
        title.Node.Name = "Title";
        title.Size = 22;
        title.Font = "Montserrat-Light";
        title.LetterSpacing = 4;

        BuildGreetings();
        BuildControls(title);
        BuildList();
    }

    void BuildStage()
    {
        new Node("Camera").Add<Camera>().Size = 0.8f;
        Situations.AddSky();

        var sun = new Node("Sun") { LocalPosition = new Vector3(-0.27f, 0.64f, 10) }.Add<Flare>();
        sun.Tint = new Color(1, 0.95f, 0.87f);
        sun.Brightness = 0.6f;
        new Node("Light").Add<Light>().Node.LocalAngles = new Vector3(12, 42, 0);

        globe = new Node("Globe").Add<WorldSphere>();
        globe.PopulateWithDefaultValues("Earth");
        globe.Resize(1.1f);
        globe.Move(0.24f, 0, 0);
    }

    void BuildGreetings()
    {
        var panel = AddPanel("Greetings", 24, 58, 246, 216);
        var column = panel.Add<VerticalLayout>();
        column.Padding = new Thickness(0, 0, 6, 6);
        column.ControlsChildHeight = true;
        foreach (var (language, text) in greetings)
        {
            var row = Node.View(language, panel);
            AddText(row, language, 12, 0, 60, 17).Color = GlassTheme.LineColor.WithAlpha(0.6f);
            AddText(row, text, 70, 0, 172, 17).Color = Color.White;
        }
    }

    void BuildControls(Label title)
    {
        var panel = AddPanel("Controls", 24, 284, 246, 100);
        var nameField = GlassTheme.AddInputField(panel, "Name this world");
        nameField.Node.Box.PlaceFromTopLeft(12, 12, 148, 24);
        nameField.CharacterLimit = 24;
        nameField.Changed += text => title.Text = Label.Escape(text == "" ? "Verdanova" : text);

        var spinButton = GlassTheme.AddButton(panel, "Stop");
        spinButton.Node.Box.PlaceFromTopLeft(168, 12, 66, 24);
        var speed = globe.RotationSpeed;
        spinButton.Tapped += () =>
        {
            globe.RotationSpeed = speed - globe.RotationSpeed;
            spinButton.Node.GetInChildren<Label>()!.Text = globe.RotationSpeed > 0 ? "Stop" : "Turn";
        };

        AddSlider(panel, 44, "Sea", "WaterLevel", 0.625f);
        AddSlider(panel, 68, "Life", "BioOpacity", 0.77f);
    }

    void AddSlider(Node panel, float y, string name, string parameter, float value)
    {
        AddText(panel, name, 12, y, 38, 20);
        var slider = GlassTheme.AddSlider(panel);
        slider.Node.Box.PlaceFromTopLeft(50, y, 184, 20);
        slider.Value = value;
        slider.Changed += newValue => globe.surfaceMaterial.Set(parameter, newValue);
    }

    void BuildList()
    {
        var panel = AddPanel("Sites", canvas.Get<Canvas>()!.Resolution - 154, 58, 130, 326);
        var list = ScrollView.AddTo(panel, Axis.Vertical).Node.Add<RecyclingList>();
        list.Source = new SiteSource(list);
    }

    Node AddPanel(string name, float x, float y, float width, float height)
    {
        var panel = GlassTheme.AddPanel(name, canvas);
        panel.Box.PlaceFromTopLeft(x, y, width, height);
        return panel;
    }

    static Label AddText(Node parent, string text, float x, float y, float width, float height)
    {
        var label = GlassTheme.AddLabel(parent, text);
        label.Node.Box.PlaceFromTopLeft(x, y, width, height);
        label.Size = 11;
        label.Alignment = Alignment.MiddleLeft;
        return label;
    }

    sealed class SiteSource(RecyclingList list) : IListDataSource
    {
        public int Count => 10_000;

        public float GetRowSize(int row) => 30;

        public ListCell GetCell(int row)
        {
            var cell = list.TakeReusableCell(nameof(Site)) as Site ?? Node.View("Site").Add<Site>();
            cell.Show(row);
            return cell;
        }
    }

    sealed class Site : ListCell
    {
        Label name = null!, place = null!;

        public void Show(int row)
        {
            name.Text = $"Site {row + 1}";
            place.Text = $"{row * 37 % 90}° N  {row * 91 % 180}° E";
        }

        protected override void OnCreate()
        {
            Node.Add<Image>().Color = Color.Clear;
            name = AddText(Node, "", 12, 3, 110, 14);
            place = AddText(Node, "", 12, 15, 110, 12);
            name.Color = Color.White;
            place.Size = 8;
            place.Color = GlassTheme.LineColor.WithAlpha(0.7f);
        }
    }
}
