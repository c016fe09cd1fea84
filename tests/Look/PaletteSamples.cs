using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

// Each sample shows a feature of the Palette, the second of the game's two UI kits.

/// <summary>The base of all samples. In debug mode, it displays the name of the sample in the lower-right corner.</summary>
abstract class PaletteViewController : Component
{
    protected abstract void Build();

    protected override void OnStart()
    {
        Build();
        if (!Palette.instance.isDebug) return;

        Palette.GetSafeArea().MoveToFront();
        var name = Palette.AddText(0, 0, Palette.safeAreaWidth, 14, null, GetType().Name, Alignment.LowerRight);
        name.Color = Color.White;
        name.Shadow = new Shadow(1, -1);
    }
}

/// <summary>Shows a button that jumps to another place when it is tapped.</summary>
sealed class Button1ViewController : PaletteViewController
{
    protected override void Build() => Add(50, 50);

    static void Add(float x, float y)
    {
        var button = Palette.AddButton(x, y, 100, 50, null, "Click Me");
        button.Tapped += () =>
        {
            button.Node.Destroy();
            Add(SeededRandom.Shared.Float(0, Palette.safeAreaWidth), SeededRandom.Shared.Float(0, Palette.safeAreaHeight));
        };
    }
}

sealed class TextViewController : PaletteViewController
{
    protected override void Build() =>
        Palette.AddText(0, 0, Palette.safeAreaWidth, Palette.safeAreaHeight / 3, null, "Click Me!", Alignment.LowerLeft);
}

/// <summary>Shows the same portrait in every corner.</summary>
sealed class ImageViewController : PaletteViewController
{
    protected override void Build()
    {
        var canvas = Palette.GetCanvas();
        for (var i = 0; i < 4; i++)
            Palette.AddImage(i % 2 * (canvas.GetWidth() - 200), i / 2 * (canvas.GetHeight() - 200), 200, 200, canvas.Node,
                "FactionCharacter_0_cropped");
    }
}

sealed class InputFieldViewController : PaletteViewController
{
    protected override void Build() => Palette.AddToggle(10, 10, 200, 35);
}

sealed class PopupsViewController : PaletteViewController
{
    protected override void Build()
    {
        var popup = Palette.AddPopup(Palette.GetCanvas().Node, "Permission", "its happening?", "Faction_3");
        for (var i = 0; i < 2; i++)
            popup.AddButton("Ok", static () => { }, changeButtonSize: false);
        popup.AddButton(Assets.Get<Sprite>("Faction_3"), static () => { });
    }
}

sealed class MultipleMessagePopupViewController : PaletteViewController
{
    protected override void Build() => Palette.AddMultipleMessagePopup(10, 30, 300, 80, "hit me",
    [
        "At first, your planet's culture will be determined entirely by the faction who first landed upon it.",
        "But as the population grows and the planet develops a history of its own, your culture will begin to grow and change.",
        "At certain population thresholds you will earn Culture Points, which can be spent here in one of five sections.",
        "Each gives its own benefits, and comes with its own penalties, so choose wisely.",
        "This is also where you'll work toward victory, by spending Culture Points to declare yourself an independent civilization.",
        "Go ahead and spend your first Culture Point on Independence, by tapping on that section.",
    ]);
}

sealed class ProgressBarViewController : PaletteViewController
{
    protected override void Build()
    {
        Palette.AddProgressBar(100, 300, 300, 80, 0.6f);
        Palette.AddCountDownProgressBar(100, 100, 300, 80, Time.Now, 60);
    }
}

sealed class ScrollViewViewController : PaletteViewController
{
    protected override void Build()
    {
        var content = Palette.AddDialogueScrollView(0, 0, 200, 600, null, Color.White).Content!;
        content.Get<VerticalLayout>()!.Spacing = 2;
        for (var i = 0; i < 12; i++)
            Palette.AddImage(0, 0, 100, 100, content)
                .Color = new(SeededRandom.Shared.Unit(), SeededRandom.Shared.Unit(), SeededRandom.Shared.Unit());
    }
}

sealed class EnumPosotioningViewController : PaletteViewController
{
    protected override void Build()
    {
        foreach (var (name, position, color) in new[]
        {
            ("fillImage", ScreenPosition.Fill, Color.White), ("tophalf", ScreenPosition.TopHalf, new(1, 0, 0)),
            ("cf", ScreenPosition.CenterFourthHeight, new(0, 0, 1)),
        })
        {
            var image = Palette.AddImage(position);
            image.Node.Name = name;
            image.Color = color;
        }
    }
}

sealed class UIAnimationViewController : PaletteViewController
{
    protected override void Build()
    {
        var image = Palette.AddImage(ScreenPosition.TopRightQuarter);
        image.Color = new(0, 1, 0);
        Palette.DelayedAction(1, () => Palette.AnimateHeightMultiplyer(image.Node, 2, 1, 2));
    }
}

sealed class CountDownTimerViewController : PaletteViewController
{
    protected override void OnCreate() => Log.Debug("I'm waking up");
    protected override void Build() => Palette.AddCountingLabel(100, 100, 200, 50, null, 108000, "@value");
}

/// <summary>The base of all samples with tables.</summary>
abstract class SampleTable : PaletteViewController, IPaletteTableDataController, IPaletteTableResponder
{
    public virtual int NumberOfSections(PaletteTable table) => 1;
    public virtual int NumberOfCellsInSection(PaletteTable table, int section) => 3;
    public virtual Vector2 CellWidthHeight(PaletteTable table, int section) => new(200, 60);
    public virtual Vector2 HeaderWidthHeight(PaletteTable table, int section) => default;
    public float CellSpacing(PaletteTable table, int section) => 6;
    public Vector2 GridCellSpacing(PaletteTable table, int section) => new(6);
    public Vector4 MarginForCellAtIndexPath(PaletteTable table, HXIndexPath indexPath) => default;
    public virtual PaletteTableCell? PopulateHeaderForSection(PaletteTable table, int section, PaletteTableCell cell) => null;
    public abstract PaletteTableCell? PopulateCellAtIndexPath(PaletteTable table, HXIndexPath indexPath, PaletteTableCell cell);
    public Vector4 TablePadding() => default;
    public void DidSelectCellAtIndexPath(PaletteTable table, HXIndexPath indexPath) =>
        Log.Debug($"you pressed cell {indexPath.section} {indexPath.id}");
}

sealed class GridLayoutViewController : SampleTable
{
    protected override void Build() => Palette.AddGridTableAndPopulate(0, 0, 400, Palette.safeAreaHeight, this, this);

    public override int NumberOfSections(PaletteTable table) => 20;
    public override int NumberOfCellsInSection(PaletteTable table, int section) => 10;
    public override Vector2 CellWidthHeight(PaletteTable table, int section) => new(100);
    public override Vector2 HeaderWidthHeight(PaletteTable table, int section) => new(200, 30);

    public override PaletteTableCell? PopulateHeaderForSection(PaletteTable table, int section, PaletteTableCell cell)
    {
        cell.AddSubtitle("Test subtitle", true);
        cell.SetBackground(new Color(0, 0, 1));
        cell.AddTitle("Test title", true);
        return cell;
    }

    public override PaletteTableCell? PopulateCellAtIndexPath(PaletteTable table, HXIndexPath indexPath, PaletteTableCell cell)
    {
        cell.AddSubtitle("Test subtitle", true);
        cell.AddTitle("Test title", true);
        cell.AddImage("Zone_0");
        cell.SetBackground(new Color(1, 0.92f, 0.016f));
        return cell;
    }
}

sealed class TablesViewControllerDemo : SampleTable
{
    static readonly string[] pictures = ["Faction_0", "Faction_1", "Faction_2"];
    static int counter = 1;

    protected override void Build() => Palette.AddVerticalTableAndPopulate(50, 50, 200, 300, this, this);

    public override PaletteTableCell? PopulateCellAtIndexPath(PaletteTable table, HXIndexPath indexPath, PaletteTableCell cell)
    {
        cell.SetBackground(new Color(0, 0, 1));
        if (counter <= pictures.Length)
        {
            cell.AddSubtitle("Test subtitle", true);
            cell.AddImage(pictures[counter - 1]);
            cell.AddTitle("Test title", true);
        }
        counter++;
        return cell;
    }
}

/// <summary>Shows a ship that flies along a path.</summary>
sealed class ViewController : PaletteViewController
{
    protected override void Build()
    {
        var ship = Assets.Instantiate("Ship_SpaceShuttle");
        ship.Position = new(0, 0, 5);
        ship.WorldAngles = new(0, 180, 0);
        var wayPoints = new Node("waypoints").Add<PathScript>();
        wayPoints.SetPoints(new(0, 0, 5), new(1.2f, 0.4f, 3), new(3, 1, 8), new(-4, 0, 30));
        var flight = ship.Add<MoveAlongPath>();
        flight.pathToFollow = wayPoints;
        flight.endpoint = wayPoints.path_objects.Count;
    }
}
