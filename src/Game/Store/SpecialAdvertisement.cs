using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// An object that floats past the world every half hour. Players who explore it find credits or premium points.
/// </summary>
public sealed partial class SpecialAdvertisement : Component
{
    /// <summary>A kind of object.</summary>
    /// <param name="Name">The name of its picture.</param>
    /// <param name="Size">The width and height of its button.</param>
    sealed record ObjectKind(string Name, float Size);

    /// <summary>The credits that the player can find in an object, in thousands.</summary>
    public const int CreditsFound = 500;

    /// <summary>The values of <see cref="rewardType"/>.</summary>
    public const int PointsReward = 0, CreditsReward = 1;

    /// <summary>In seconds.</summary>
    const float FirstDelay = 900, Interval = 1800;

    static readonly ObjectKind[] kinds = [new("airship", 100), new("meteorite", 80), new("satellite", 100)];

    /// <summary>Whether an object may appear now.</summary>
    public bool ready;

    /// <summary>The button that shows the object in the hub.</summary>
    public Node? rewardButtonObject;
    public Canvas? mainCanvas;

    /// <summary>
    /// What the player has found in the latest object: <see cref="PointsReward"/> or <see cref="CreditsReward"/>.
    /// </summary>
    public int rewardType;

    /// <summary>The number of premium points in the latest object. Unused if the player has found credits.</summary>
    public int rewardAmountNumber;

    /// <summary>
    /// The kind of the current object, or null if there is none. It stays the same until the player has explored the object.
    /// </summary>
    ObjectKind? currentKind;

    public static SpecialAdvertisement? Instanc { get; private set; }

    protected override void OnCreate() => Instanc = this;

    protected override void OnStart() => Repeat(RewardVideoReady, FirstDelay, Interval);

    public void RewardVideoReady() => ready = true;

    /// <summary>Adds the object to the hub, unless it is already there or photo mode is on.</summary>
    public void AddObject()
    {
        if (rewardButtonObject.Exists() || AppDelegate.isInPhotoMode) return;

        if (!mainCanvas.Exists())
            mainCanvas = UIKit.GetCanvas("SafeArea");
        if (mainCanvas == null) return;

        currentKind ??= kinds[SeededRandom.Shared.Integer(0, kinds.Length)];
        rewardButtonObject = AddButton(mainCanvas.Node, currentKind);
        StartCoroutine(EventAnimation(rewardButtonObject));
    }

    /// <summary>Shows the object if one may appear now, or hides it while something else needs its space.</summary>
    public static void Show(bool isOn)
    {
        var passingObject = Instanc;
        if (!passingObject.Exists()) return;

        if (isOn && passingObject.ready)
            passingObject.AddObject();
        if (passingObject.rewardButtonObject.Exists())
            passingObject.rewardButtonObject.Active = isOn;
    }

    /// <summary>Moves the object gently up and down.</summary>
    public IEnumerator EventAnimation(Node button)
    {
        const float Amplitude = 2.4f, Period = 2.5f;
        var center = button.Box.Position;
        while (button.Exists())
        {
            var phase = (float)(Time.SinceStart / Period % 1);
            button.Box.Position = center with { Y = center.Y - Amplitude * MathF.Cos(phase * MathF.Tau) };
            yield return null;
        }
    }

    /// <summary>Returns the random factor by which a video multiplies the reward, from 2 to 5.</summary>
    public static int RandomMultiple() => SeededRandom.Shared.Integer(1, 51) switch
    {
        <= 30 => 2,
        <= 45 => 3,
        <= 49 => 4,
        _ => 5,
    };

    /// <summary>Delivers what the player has found, multiplied by a factor.</summary>
    public void Deliver(int multiplier)
    {
        if (rewardType == PointsReward)
        {
            AppDelegate.deliverOrvexPointsWasPurchase(rewardAmountNumber * multiplier, wasPurchase: false,
                shouldGetFirstPurchaseBonus: false, wasFromAd: true, allowPopup: true);
        }
        else
        {
            AppDelegate.deliverCredits(CreditsFound * multiplier, showPopup: true);
        }
    }

    /// <summary>Adds the button that shows the object: in front of the globe's edge, and clear of the hex buttons.</summary>
    Node AddButton(Node canvas, ObjectKind kind)
    {
        const float Top = 177, MinLeft = 306, DistanceFromCenter = 54, MarkSize = 20;
        var left = MathF.Max(MinLeft, canvas.width() / 2 - DistanceFromCenter);
        var button = UIKit.addIconButton(left, Top, kind.Size, kind.Size, canvas);
        button.Name = "Advertisement";

        var image = button.Get<Image>()!;
        image.Sprite = Assets.Get<Sprite>(kind.Name);
        image.Color = QVConstants.QVColorBlueGlow;
        button.Get<RKButton>()!.Tapped += Explore;

        var mark = UIKit.addImage(kind.Size - MarkSize, 0, MarkSize, MarkSize, button);
        mark.Sprite = Assets.Get<Sprite>("ExclamatoryMark");
        return button;
    }

    /// <summary>Asks the player whether to explore the object, and removes it from the hub.</summary>
    void Explore()
    {
        ready = false;
        StopCoroutine(nameof(EventAnimation));
        AppDelegate.adManager.OfferExploration(AdLocation.IncomingTransmission, currentKind?.Name ?? "", AdReward.None);
        rewardButtonObject?.Destroy();
        currentKind = null;
    }
}
