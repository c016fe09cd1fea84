namespace Verdanova.World;

public sealed partial class QVGame
{
    /// <summary>
    /// Warns the player of one kind of danger, such as cities that the sea will flood. All kinds follow the same rules:
    /// <para>1. A single notice lists everything that is in danger. It stays up to date until the player reads it, and closes
    /// when the danger is over.</para>
    /// <para>2. After that, there is only another notice if something else is in danger, or if only a quarter of the time is
    /// left.</para>
    /// <para>3. A danger is new again if it has been over for an hour, or after an absence.</para>
    /// </summary>
    sealed class DangerWarning
    {
        /// <summary>
        /// How long a danger has to be over until the player is told of its return, in seconds. Otherwise, a value close to its
        /// limit could cause a notice every minute.
        /// </summary>
        const int SecondsUntilForgotten = 3600;

        /// <summary>
        /// If the player has read a notice with no more than this many minutes left, there is no reminder. At the highest speed,
        /// this time passes within five minutes.
        /// </summary>
        const int MinutesLeftAtLastNotice = 50;

        /// <summary>The dangers that the player has read about.</summary>
        readonly List<KnownDanger> knownDangers = [];

        /// <summary>The latest notice, or null if the player has read it or there is no danger.</summary>
        Notice? notice;

        /// <summary>The dangers in the latest notice.</summary>
        List<Danger> listedDangers = [];

        /// <summary>Shows a notice if one is due, and updates or closes an open one.</summary>
        /// <param name="dangers">All current dangers of this kind, soonest first.</param>
        public void Update(QVGame world, List<Danger> dangers)
        {
            RememberReadNotice();
            ForgetPastDangers(dangers);
            if (notice == null)
            {
                if (!dangers.Exists(IsNews)) return;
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
        public void ForgetAll()
        {
            RememberReadNotice(); // otherwise, the next update would do so
            knownDangers.Clear();
        }

        /// <summary>Marks the dangers in the latest notice as known if the player has closed it since the last update.</summary>
        void RememberReadNotice()
        {
            if (notice is not { IsOpen: false }) return;

            notice = null;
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

        /// <summary>Returns whether a danger is unknown, or has come much closer since the player read about it.</summary>
        bool IsNews(Danger danger)
        {
            if (FindKnown(danger) is not { MinutesLeft: var minutesLeft }) return true;
            return minutesLeft > MinutesLeftAtLastNotice && danger.MinutesLeft <= minutesLeft / 4;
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
