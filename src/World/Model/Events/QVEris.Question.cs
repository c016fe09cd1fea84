namespace Verdanova.World;

// The decisions that events leave to the player.
public sealed partial class QVEris
{
    /// <summary>An option that an event offers to the player. Its outcome is recorded in the history of the world.</summary>
    /// <param name="Button">The key of the button's title.</param>
    /// <param name="Outcome">
    /// Carries out the decision, and returns a text about the outcome. If null, nothing happens and nothing is recorded.
    /// </param>
    /// <param name="Subject">
    /// The place, facility, or mine that the decision is about. If it no longer exists when the player answers, nothing is done,
    /// and nothing is paid.
    /// </param>
    sealed record Option(string Button, Func<string>? Outcome = null, object? Subject = null)
    {
        /// <param name="result">The key of the text about the outcome.</param>
        /// <param name="action">Carries out the decision.</param>
        public Option(string button, string result, Action? action = null, object? subject = null)
            : this(button, CreateOutcome(result, action), subject)
        {
        }

        /// <summary>In thousands of credits. The player can't choose an option that they can't afford.</summary>
        public double Price { get; init; }

        /// <summary>The number of culture points that the option costs.</summary>
        public int CulturePoints { get; init; }

        /// <summary>
        /// Warnings about the consequences of the option, already translated and with markup. They are shown below the story, but
        /// not recorded in the history.
        /// </summary>
        public string Forecast { get; init; } = "";

        /// <summary>The factor by which the option changes how many people facilities can house.</summary>
        public HousingFactor HousingFactor { get; init; } = QVGame.UnchangedHousing;

        /// <summary>The reason why the option can't be chosen now, as the key of a text, or null if it can.</summary>
        public string? Obstacle
        {
            get
            {
                if (CulturePoints > World.culturePointsAvailable()) return "Not Enough Culture Points";
                return World.CanAfford(new(Price)) ? null : "Not Enough Credits";
            }
        }

        static Func<string> CreateOutcome(string result, Action? action) => () =>
        {
            action?.Invoke();
            return Translate(result);
        };
    }

    /// <summary>A question with two or three options.</summary>
    /// <param name="Title">In the player's language, like the story.</param>
    sealed record Question(string Title, string Story, Option Yes, Option No, Option? ThirdOption)
    {
        public Notice CreateNotice()
        {
            var forecast = Yes.Forecast + No.Forecast + ThirdOption?.Forecast;
            var notice = CreateQuestionNotice(Title, Story + forecast, World.factionIcon(),
                CreateAnswer(Yes), CreateAnswer(No), ThirdOption == null ? null : CreateAnswer(ThirdOption));
            if (forecast != "")
                notice.Size = Notice.TallSize;
            return notice;
        }

        /// <summary>Creates the button for an option. If the player can't afford the option, the button says so.</summary>
        Answer CreateAnswer(Option option)
        {
            var obstacle = option.Obstacle;
            Action? choose = option.Outcome == null
                ? null
                : () => World.OfferHousingChange(option.HousingFactor, CreateOffer(option));
            return new(Translate(obstacle ?? option.Button), choose, IsPossible: obstacle == null);
        }

        /// <summary>Creates the offer that carries out an option after the player has chosen it.</summary>
        Offer CreateOffer(Option option)
        {
            var isTooLate = option.Subject != null && !StillExists(option.Subject);
            if (isTooLate) return new() { WorksWhilePaused = true, Deliver = TellThatItIsTooLate };

            return new()
            {
                WorksWhilePaused = true,
                Price = () => option.Price > 0 ? new(option.Price) : default,
                CheckAvailability = () =>
                {
                    if (option.Obstacle == null) return true;

                    AskAgain(); // the player has spent the money on another notice in the meantime
                    return false;
                },
                Deliver = () => CarryOut(option),
                OnDeclined = AskAgain,
                TrackedAction = option.Price > 0 ? new("random_event") : null,
            };
        }

        void TellThatItIsTooLate() => RecordOutcome(ShowTranslatedOutcome(Title, GetStory("Too late")));

        void CarryOut(Option option)
        {
            for (var point = 0; point < option.CulturePoints; point++)
                World.SpendCulturePoint();
            RecordOutcome(option.Outcome!());
        }

        void RecordOutcome(string outcome) => World.AddHistoryEntry(Title, $"{Story}\n\n{outcome}");

        void AskAgain()
        {
            var popup = CreateNotice().Show();
            World.eris.currentPopups.Add(popup);
        }
    }
}
