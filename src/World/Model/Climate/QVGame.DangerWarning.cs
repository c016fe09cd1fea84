namespace Verdanova.World;

public sealed partial class QVGame
{
    /// <summary>
    /// Warns the player of one kind of danger, such as cities that the sea will flood. A single notice lists everything that is
    /// in danger. All kinds follow the same rules, so that the player misses no danger, and no danger becomes a nuisance.
    /// </summary>
    sealed class DangerWarning
    {
        /// <summary>
        /// The time before the player is told again of a danger that was over and has returned, in seconds. Otherwise, a value
        /// close to its limit could cause a notice every minute. Unread notices are replaced after the same time.
        /// </summary>
        const int PauseBetweenNotices = 3600;

        /// <summary>
        /// If a notice came with no more than this many minutes left, it isn't repeated when the danger gets closer.
        /// </summary>
        const int MinutesLeftAtLastNotice = 50;

        readonly List<KnownDanger> knownDangers = [];

        /// <summary>The latest notice.</summary>
        Notice? notice;

        /// <summary>Shows a new notice if it is due, and closes an unread one that no longer applies.</summary>
        /// <param name="dangers">All dangers of this kind, soonest first.</param>
        public void Update(QVGame world, List<Danger> dangers)
        {
            var isUnread = notice is { IsOpen: true };
            var endedDangers = knownDangers.FindAll(known => !known.IsOver && !dangers.Exists(known.IsAbout));
            foreach (var known in endedDangers)
                known.IsOver = true;

            // Tell the player again of dangers that have returned, and of the time that is left if they haven't read the notice.
            knownDangers.RemoveAll(known => (known.IsOver || isUnread) && known.Told.Age >= PauseBetweenNotices);

            // An urgent danger can't wait for that if it returns after its notice has disappeared unread. Evacuations can, because
            // they have no deadline.
            if (isUnread)
                knownDangers.RemoveAll(static known => known.IsOver && known.MinutesLeft is > 0 and <= MinutesLeftAtLastNotice);

            if (dangers.Count == 0)
            {
                notice?.Close();
                return;
            }

            var isOutdated = isUnread && endedDangers.Count > 0;
            if (!isOutdated && !dangers.Exists(IsNews)) return;

            if (isUnread)
                world.DeleteNotice(notice!);
            notice = world.AnnounceDangers(dangers);
            knownDangers.RemoveAll(known => dangers.Exists(known.IsAbout));
            MarkAsKnown(dangers);
        }

        /// <summary>Remembers that the player knows these dangers. If they were already known, the earlier notice counts.</summary>
        public void MarkAsKnown(List<Danger> dangers)
        {
            foreach (var danger in dangers)
            {
                if (FindKnown(danger) == null)
                    knownDangers.Add(new(danger));
            }
        }

        /// <summary>Makes the next update show a notice about all dangers, even if the player knows them.</summary>
        public void Forget() => knownDangers.Clear();

        /// <summary>Returns whether a danger is new, or has come much closer since the player was told.</summary>
        bool IsNews(Danger danger)
        {
            if (FindKnown(danger) is not { MinutesLeft: var minutesLeft }) return true;
            return minutesLeft > MinutesLeftAtLastNotice && danger.MinutesLeft <= minutesLeft / 4;
        }

        KnownDanger? FindKnown(Danger danger) => knownDangers.Find(known => known.IsAbout(danger));

        /// <summary>A danger that the player has been told of.</summary>
        sealed class KnownDanger(Danger danger)
        {
            public Stamp Told { get; } = Stamp.Now;

            /// <summary>The time that was left when the player was told.</summary>
            public int MinutesLeft => danger.MinutesLeft;

            /// <summary>Whether the danger has been over since the player was told. It may have returned.</summary>
            public bool IsOver { get; set; }

            public bool IsAbout(Danger other) => other.Subject.Equals(danger.Subject);
        }
    }
}
