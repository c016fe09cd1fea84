using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// Old names for the hub's members, still used by other screens, notifications, and tests, but not by the hub itself.
public sealed partial class GameViewController
{
    public WorldSphere? worldSphere { get => globe; set => globe = value; }
    public Node? pointLight { get => mainLight; set => mainLight = value!; }
    public Node? parentPlanet { get => skyBody; set => skyBody = value!; }
    public Node? parentPlane { get => skyPivot; set => skyPivot = value!; }
    public bool parentIsSun { get => isSkyBodySun; set => isSkyBodySun = value; }
    public bool shouldRotateSun { get => isSkyMoving; set => isSkyMoving = value; }

    public Node? headerLeftButtonObject { get => statisticsButton; set => statisticsButton = value!; }
    public Node? headerRightButtonObject { get => cornerButton; set => cornerButton = value!; }
    public Node? headerButtonObject { get => headerButtonLayer; set => headerButtonLayer = value!; }
    public Node? opGroup { get => pointsGroup; set => pointsGroup = value!; }
    public Label? headerLabel { get => titleLabel; set => titleLabel = value!; }
    public Label? headerRightLabel { get => pointsLabel; set => pointsLabel = value!; }
    public RKCountingLabel? headerLeftLabel { get => creditsLabel; set => creditsLabel = value!; }
    public Node? rewardButtonObject { get => rewardButton; set => rewardButton = value; }

    public Node? LabelField { get => statusLayer; set => statusLayer = value!; }
    public Label? habitabilityDesc { get => habitabilityValue; set => habitabilityValue = value!; }
    public Label? populationDesc { get => populationValue; set => populationValue = value!; }
    public Label? priorityDesc { get => priorityValue; set => priorityValue = value!; }
    public Image? taskUI { get => priorityFrame; set => priorityFrame = value; }
    public Image? redPointUI { get => priorityDot; set => priorityDot = value; }

    public Node? hexField { get => hexLayer; set => hexLayer = value!; }
    public List<Vector2> buttonInitPosition => hexRestPositions;
    public string? lastButtonPressed { get => openPanelButton; set => openPanelButton = value; }
    public bool buttonsOntopRow { get => isPanelOpen; set => isPanelOpen = value; }
    public float transitionSpeed { get => transitionDuration; set => transitionDuration = value; }

    public Node? speedButtonCurrent { get => speedButton; set => speedButton = value!; }
    public Node? blueWheel { get => speedWheel; set => speedWheel = value; }
    public Dictionary<int, string> speedButtonsDitionary => speedSprites;
    public Vector2[] ButtonPose => wheelPositions;

    public Node? ViewPlanetButtonField { get => planetViewLayer; set => planetViewLayer = value; }
    public Vector2 mousereference { get => lastMousePosition; set => lastMousePosition = value; }
    public Vector2 initialSceenMidPoint { get => pinchStart; set => pinchStart = value; }
    public Vector3 planetPosition { get => globePositionAtPinchStart; set => globePositionAtPinchStart = value; }
    public bool hascaledVictory { get => isVictoryLoading; set => isVictoryLoading = value; }

    public void updateHeaderStats() => RefreshControls();
    public void updateMenuStats() => RefreshTexts();
    public void setupDefaultButtons() => AddHexButtons();
    public void toggleInterface(bool yesno, float delay) => SetNavigationEnabled(yesno, delay);
    public void ClickDelay(float delayTime) => LockControls(delayTime);
    public bool AndroidBackButton() => GoBack();

    public void leftButtonTapped() => OpenStatistics();
    public void rightButtonTapped() => ClosePanelOrViewPlanet();
    public void DeactivateClickedButton(string? button) => SwitchToPanel(button);
    public void closeLastView() => CurrentPanel?.Close();
    public void shiftButtonsUp() => ShrinkHexButtons();
    public void ShiftButtonsDown() => ClosePanel();

    public void CurrentSpeedButtonClicked() => ToggleWheel();
    public void DestorySpeedButtons() => CloseWheel();
    public void SelectedSpeedButton(int key) => SetSpeed(key);
    public void SetupPauseButton() => UpdatePauseButtons();

    public void updatePlanetNode() => UpdateGlobe();
    public void setupSun(float brightness, Color tint) => ShowSun(brightness, tint);
    public void setupSunFirstTime() => ShowFlightSun();
    public void setFlatPlanet(Image flatPlanetImage) => ToggleFlatPlanet(flatPlanetImage);
    public void mapPopup() => OpenMap();
    public void ShowRandomEventHistory() => OpenLog(nameof(HistoryViewController));
    public void EventDisplay() => OpenLog(nameof(EventViewController));
    public IEnumerator ShowContent() => EnterGroundView();
    public void ShowPopul() => ConfirmDream();
    public IEnumerator GreenPlanet() => StartDream();
    public IEnumerator loadVictory() => OpenVictoryScreen();

    public void RefreshOffersTable() => RefreshShortcuts();
    public void DestroyOfferTable() => RemoveShortcuts();
    public void DateCalculate() => DailyCheck.Instanc.UpdateToday();
    public void ShowSignInPopup(Node? iconButton = null) => CheckInPopup.Open();
    public void SignInOnThirty(Node? iconButton = null) => CalendarPopup.Open();
    public void ExchangePacketScene() => OpenGiftCodes();
    public void AchievementInit() => AchievementsPopup.Open();
    public void ShowFastForwardPopup() => FastForwardPopup.Open();

    public void OnLimitedTimeEventIconClicked() => ShowEvent();
    public void CheckForCompletedLTE(bool allowCollectPopup) => CheckEventEnd(allowCollectPopup);
    public void activateWorldkillerProgressView(bool showTimer) => ShowAsteroidCountdown(showTimer);
    public void deactivateWorldkillerProgressView() => HideAsteroidCountdown();
    public void manageWorldkillers() => Scenes.Load(nameof(WorldkillersViewController));

    public static IEnumerator UIFade(Image image, float step = 0.005f) => UIKit.Pulse(image, step);
}
