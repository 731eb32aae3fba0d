namespace Ostrelle.Game;

/// <summary>The arenas of one online mode, from the cheapest to the dearest.</summary>
public sealed class ZVMatchArenaSettings : DataAsset
{
    public ZVMatchAreana[] _Arena = [];

    /// <summary>What is played for, by how many and how long. The chosen record goes along with the whole tournament.</summary>
    public sealed class ZVMatchAreana
    {
        /// <summary>Names are unique within a list; a friend's challenge looks its arena up by its city's name in capitals.</summary>
        public string _Name = "Beginner";

        /// <summary>The place in the list, and the number of the <see cref="Stage"/> that is played in.</summary>
        public int _Id;

        /// <summary>All seats of the room.</summary>
        public int _PlayersCount = 8;

        /// <summary>1 plays alone, for a friend who will answer later.</summary>
        public int _PlayersPerMatch = 2;

        /// <summary>In seconds, as all that follow.</summary>
        public float _PlayDuration = -1;
        public float _ExtraTimeOnMatchTie = 15;
        public int _MaxExtraTimeAllowed = 2;
        public float _CountDownTime = 3;

        /// <summary>How long a seat waits for a person before a bot takes it.</summary>
        public FloatRange _BotJoinFrequency;

        /// <summary>Each player's fee, in soft currency like the prizes.</summary>
        public int _BetAmount = 10;
        public int _WinnerAmount = 70;

        /// <summary>For every loser of the final.</summary>
        public int _RunnerUpAmount;
        public int _HouseCutAmount = 10;

        /// <summary>Between the last player's arrival and the start.</summary>
        public float _PreMatchDuration = 5;

        public string _IconPath;
        public string _TitleIcon;
        public Color _NormalColor;
        public Color _HoverColor;
        public Color _PressedColor;

        /// <summary>Off for one that is only announced.</summary>
        public bool _IsAvailableToPlay = true;

        /// <summary>For who needs other values: the record itself is shared by all.</summary>
        public ZVMatchAreana Clone() => (ZVMatchAreana)MemberwiseClone();
    }
}
