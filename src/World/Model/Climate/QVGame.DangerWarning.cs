namespace Verdanova.World;

public sealed partial class QVGame
{
    /// <summary>
    /// Warns the player of one kind of danger, such as cities that the sea will flood. All kinds follow the same rules:
    /// <para>1. A single notice lists everything that is in danger. It stays up to date until the player reads it, and closes
    /// when the danger is over.</para>
    /// <para>2. After that, there is only another notice if something else is in danger, or if only a quarter of the time is
    /// left. Unless a danger is urgent, the notice waits until an hour has passed in the world since the player read the last
    /// one.</para>
    /// <para>3. A danger is new again if it has been over for an hour of real time, or after an absence.</para>
    /// </summary>
    sealed class DangerWarning
    {
        /// <summary>
        /// How long a danger has to be over until the player is told of its return, in seconds. Otherwise, a value close to its
        /// limit could cause a notice every minute.
        /// </summary>
        const int SecondsUntilForgotten = 3600;

        /// <summary>
        /// A danger is urgent if no more than this many minutes are left. Once the player has read about an urgent danger, there
        /// is no further reminder.
        /// </summary>
        public const int UrgentMinutes = 120;

        /// <summary>The dangers that the player has read about.</summary>
        readonly List<KnownDanger> knownDangers = [];

        /// <summary>The latest notice, or null if the player has read it or there is no danger.</summary>
        Notice? notice;

        /// <summary>The dangers in the latest notice.</summary>
        List<Danger> listedDangers = [];

        /// <summary>
        /// When the player last read a notice, in increments of the world. Null if there was none since the latest absence.
        /// </summary>
        long? lastRead;

        /// <summary>Shows a notice if one is due, and updates or closes an open one.</summary>
        /// <param name="dangers">All current dangers of this kind, soonest first.</param>
        public void Update(QVGame world, List<Danger> dangers)
        {
            RememberReadNotice(world);
            ForgetPastDangers(dangers);
            if (notice == null)
            {
                if (!IsNoticeDue(world, dangers)) return;
                notice = world.AnnounceDangers(dangers);
            }
            else if (dangers.Count == 0)
            {
                notice.Close();
                notice = null;
            }
            else if (!dangers.SequenceEqual(listedDangers))
            {
                world.UpdateWarning(notice, dangers);
            }
            listedDangers = dangers;
        }

        /// <summary>Remembers that the player knows these dangers. If they already did, the earlier notice counts.</summary>
        public void MarkAsKnown(List<Danger> dangers)
        {
            foreach (var danger in dangers)
            {
                if (FindKnown(danger) == null)
                    knownDangers.Add(new(danger));
            }
        }

        /// <summary>Makes the next update tell the player of all dangers, even if they know them.</summary>
        public void ForgetAll(QVGame world)
        {
            RememberReadNotice(world); // otherwise, the next update would do so
            knownDangers.Clear();
            lastRead = null;
        }

        /// <summary>Marks the dangers in the latest notice as known if the player has closed it since the last update.</summary>
        void RememberReadNotice(QVGame world)
        {
            var hasReadNotice = notice is { IsOpen: false };
            if (!hasReadNotice) return;

            notice = null;
            lastRead = world.increments;
            knownDangers.RemoveAll(known => listedDangers.Exists(known.IsAbout)); // from an earlier notice
            MarkAsKnown(listedDangers);
            foreach (var danger in listedDangers)
                danger.MarkPlaceAsWarned();
        }

        void ForgetPastDangers(List<Danger> dangers)
        {
            foreach (var known in knownDangers)
            {
                if (dangers.Exists(known.IsAbout))
                    known.LastSeen = Stamp.Now;
            }
            knownDangers.RemoveAll(static known => known.LastSeen.Age >= SecondsUntilForgotten);
        }

        /// <summary>Returns whether to tell the player about any of the dangers now.</summary>
        bool IsNoticeDue(QVGame world, List<Danger> dangers)
        {
            var news = dangers.FindAll(IsNews);
            var hasJustReadNotice = world.increments - lastRead < IncrementsPerHour;
            return hasJustReadNotice ? news.Exists(IsUrgent) : news.Count > 0;
        }

        static bool IsUrgent(Danger danger) => danger.MinutesLeft <= UrgentMinutes;

        /// <summary>Returns whether a danger is unknown, or has come much closer since the player read about it.</summary>
        bool IsNews(Danger danger)
        {
            var known = FindKnown(danger);
            if (known == null) return true;

            var wasUrgent = known.MinutesLeft <= UrgentMinutes;
            return !wasUrgent && danger.MinutesLeft <= known.MinutesLeft / 4;
        }

        KnownDanger? FindKnown(Danger danger) => knownDangers.Find(known => known.IsAbout(danger));

        /// <summary>A danger that the player has read about.</summary>
        sealed class KnownDanger(Danger danger)
        {
            /// <summary>The time that was left when the player read about the danger.</summary>
            public int MinutesLeft => danger.MinutesLeft;

            /// <summary>When the danger last existed.</summary>
            public Stamp LastSeen { get; set; } = Stamp.Now;

            public bool IsAbout(Danger other) => other.Subject.Equals(danger.Subject);
        }
    }
}
