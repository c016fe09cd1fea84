using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// A row of worlds below a common title. Each world has a name and a picture. The larger the world, the larger the picture.
/// </summary>
public sealed class WorldRow : TableViewCell
{
    public const float Height = 152;

    const float TitleHeight = 24, BottomMargin = 8, MaxWorldWidth = 118, GlobeSize = 70, GlobeCenterY = 52, IconSize = 14;

    static readonly Color dimmedColor = new(0.6f, 0.63f, 0.68f);

    public override string reuseIdentifier => ""; // not reused, because there are few rows, and no two are alike

    /// <summary>A world in the row, and the action for a tap on it.</summary>
    public sealed record Entry(
        string PlanetName, string Title, Sprite Portrait, bool IsOwned, bool IsPlayed, float Scale, Action Tapped,
        bool HasNatives = false, bool IsWon = false);

    /// <summary>Raised when the mouse pointer enters (true) or leaves (false) a world.</summary>
    public event Action<Entry, bool>? Hovered;

    public void Show(string title, IReadOnlyList<Entry> worlds)
    {
        const float SideMargin = 10;
        var rowWidth = Node.width();
        AddTitle(title, rowWidth);

        var worldWidth = Math.Min((rowWidth - 2 * SideMargin) / worlds.Count, MaxWorldWidth);
        for (var i = 0; i < worlds.Count; i++)
        {
            var left = rowWidth / 2 + (i - worlds.Count / 2f) * worldWidth; // the worlds are centered
            AddWorld(worlds[i], left, worldWidth);
        }
    }

    void AddTitle(string title, float width)
    {
        var label = UIKit.addLabel(0, 2, width, 16, Node);
        label.Text = title;
        UIKit.setLabelSize(label, 11);
        label.LetterSpacing = 12;
        label.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.8f);
    }

    /// <summary>Adds a button with the picture and the name of a world. The picture grows while the mouse is over it.</summary>
    void AddWorld(Entry world, float left, float width)
    {
        const float HoverScale = 1.08f, OrbitScale = 1.2f;
        var view = UIKit.addButton(left, TitleHeight, width, Height - TitleHeight - BottomMargin, Node);
        view.Name = world.PlanetName;
        view.Get<Label>()!.Text = "";
        view.Get<RKButton>()!.Tapped += world.Tapped;

        // Small worlds are shown larger than they are, or they would be hard to see.
        var size = GlobeSize * MathF.Pow(world.Scale, 0.4f) / Pictures.GlobeSizeInPortrait;
        var center = new Vector2(width / 2, GlobeCenterY);
        if (world.IsPlayed)
        {
            var orbit = AddPicture(view, Assets.Get<Sprite>("WorldInPlay"));
            Place(orbit, center, size * OrbitScale);
        }
        var portrait = AddPicture(view, world.Portrait);
        portrait.Color = world.IsOwned ? Color.White : dimmedColor;
        Place(portrait, center, size);

        view.Add<HoverButton>().AddHoverListener(() => OnHover(true), () => OnHover(false));
        AddName(view, world, width);

        void OnHover(bool isOver)
        {
            Place(portrait, center, isOver ? size * HoverScale : size);
            Hovered?.Invoke(world, isOver);
        }
    }

    static Image AddPicture(Node view, Sprite? sprite)
    {
        var image = UIKit.addImage(0, 0, 0, 0, view);
        image.Sprite = sprite;
        image.IsHitTestVisible = false;
        return image;
    }

    /// <summary>
    /// Places a square picture. The picture of a large world starts above the view, so its y is negative. UIKit.setToRect would
    /// ignore the sign.
    /// </summary>
    static void Place(Image image, Vector2 center, float size) =>
        image.Node.Box.PlaceFromTopLeft(center.X - size / 2, center.Y - size / 2, size, size);

    /// <summary>
    /// Adds the name of a world, with an icon on the left if there are natives, and one on the right if the player has won there.
    /// </summary>
    static void AddName(Node view, Entry world, float width)
    {
        const float Top = 98, LabelHeight = 16, SideMargin = 2, IconGap = 3;
        var name = UIKit.addLabel(SideMargin, Top, width - 2 * SideMargin, LabelHeight, view);
        name.Text = world.Title;
        UIKit.setLabelSize(name, 13);
        name.LetterSpacing = 4;
        name.IsHitTestVisible = false;
        name.Color = world.IsOwned ? Color.White : QVConstants.QVColorBlueGlow.WithAlpha(0.6f);

        // The icons are next to the text or, if it is too long, at the edges of the view.
        var center = width / 2;
        var distanceFromCenter = MathF.Min(center - IconSize, name.PreferredWidth / 2 + IconGap);
        if (world.HasNatives)
            AddIcon("Icon_Natives", left: center - distanceFromCenter - IconSize);
        if (world.IsWon)
            AddIcon("Icon_Flag", left: center + distanceFromCenter);

        void AddIcon(string sprite, float left)
        {
            var icon = UIKit.addImage(left, Top + (LabelHeight - IconSize) / 2, IconSize, IconSize, view);
            icon.Sprite = Assets.Get<Sprite>(sprite);
            icon.Color = name.Color;
            icon.IsHitTestVisible = false;
        }
    }
}
