namespace Verdanova.Game;

/// <summary>
/// A row of worlds below a common title. Each world has a name and a picture. The larger the world, the larger the picture.
/// </summary>
public sealed class WorldRow : TableViewCell
{
    public const float Height = 152;

    const float TitleHeight = 24, MaxWidth = 118, GlobeSize = 70, GlobeCenterY = 52, IconSize = 14;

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
        var width = Node.width();
        var headline = UIKit.addLabel(0, 2, width, 16, Node);
        headline.Text = title;
        UIKit.setLabelSize(headline, 11);
        headline.LetterSpacing = 12;
        headline.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.8f);

        var worldWidth = Math.Min((width - 20) / worlds.Count, MaxWidth);
        for (var i = 0; i < worlds.Count; i++)
        {
            var x = width / 2 + (i - worlds.Count / 2f) * worldWidth;
            AddWorld(worlds[i], x, worldWidth);
        }
    }

    void AddWorld(Entry world, float x, float width)
    {
        var view = UIKit.addButton(x, TitleHeight, width, Height - TitleHeight - 8, Node);
        view.Name = world.PlanetName;
        view.Get<Label>()!.Text = "";
        view.Get<RKButton>()!.Tapped += world.Tapped;

        var size = GlobeSize * MathF.Pow(world.Scale, 0.4f) / Pictures.GlobeSizeInPortrait;
        if (world.IsPlayed)
        {
            var orbit = AddPicture(Assets.Get<Sprite>("WorldInPlay"));
            SetScale(orbit, 1.2f);
        }
        var portrait = AddPicture(world.Portrait);
        portrait.Color = world.IsOwned ? Color.White : dimmedColor;
        SetScale(portrait, 1);
        view.Add<HoverButton>().AddHoverListener(() => Hover(true), () => Hover(false));
        AddName(view, world, width);

        Image AddPicture(Sprite? sprite)
        {
            var image = UIKit.addImage(0, 0, 0, 0, view);
            image.Sprite = sprite;
            image.IsHitTestVisible = false;
            return image;
        }

        // The picture of a large world starts above the view, so its y is negative. UIKit.setToRect would ignore the sign.
        void SetScale(Image image, float scale) => image.Node.Box.PlaceFromTopLeft(
            (width - size * scale) / 2, GlobeCenterY - size * scale / 2, size * scale, size * scale);

        void Hover(bool isOver)
        {
            SetScale(portrait, isOver ? 1.08f : 1);
            Hovered?.Invoke(world, isOver);
        }
    }

    /// <summary>
    /// Adds the name of a world, with an icon on the left if there are natives, and one on the right if the player has won there.
    /// </summary>
    static void AddName(Node view, Entry world, float width)
    {
        const float Top = 98, LabelHeight = 16;
        var name = UIKit.addLabel(2, Top, width - 4, LabelHeight, view);
        name.Text = world.Title;
        UIKit.setLabelSize(name, 13);
        name.LetterSpacing = 4;
        name.IsHitTestVisible = false;
        name.Color = world.IsOwned ? Color.White : QVConstants.QVColorBlueGlow.WithAlpha(0.6f);

        var iconDistance = MathF.Min(width / 2 - IconSize, name.PreferredWidth / 2 + 3);
        if (world.HasNatives)
            AddIcon("Icon_Natives", width / 2 - iconDistance - IconSize);
        if (world.IsWon)
            AddIcon("Icon_Flag", width / 2 + iconDistance);

        void AddIcon(string sprite, float left)
        {
            var icon = UIKit.addImage(left, Top + (LabelHeight - IconSize) / 2, IconSize, IconSize, view);
            icon.Sprite = Assets.Get<Sprite>(sprite);
            icon.Color = name.Color;
            icon.IsHitTestVisible = false;
        }
    }
}
