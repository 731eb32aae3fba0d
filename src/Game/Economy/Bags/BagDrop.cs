using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>The bags that are won in online matches, found in the career, and given every few hours.</summary>
public sealed class BagDrop
{
    [XmlElement("Multiplayer")] public Multiplayer _Multiplayer = new();
    [XmlElement("Saga")] public Saga _SagaDrop = new();
    [XmlElement("Bonus")] public Bonus _BonusDrop = new();

    public abstract class DropBase
    {
        [XmlElement("BagID")] public string RewardBagID;
    }

    public sealed class Multiplayer
    {
        [XmlElement("Game")] public List<Game> _GameModes = [];

        public Game GetGame(string gameId) => _GameModes.Find(game => game._GameID == gameId);

        /// <summary>The bags of one kind of match.</summary>
        public sealed class Game
        {
            /// <summary>The name of a <see cref="GameType"/>.</summary>
            [XmlElement("GameID")] public string _GameID = "";

            [XmlElement("Drop")] public List<Drop> _Drop = [];

            public Drop GetDrop(int tier) => _Drop.Find(drop => drop.Tier == tier);

            /// <summary>The bag that so many wins have just earned, or none.</summary>
            public string GetBagFor(int tier, int wins) =>
                wins > 0 && GetDrop(tier) is { MatchWin: not 0 } drop && wins % drop.MatchWin == 0 ? drop.RewardBagID : null;
        }

        [XmlType("MultiplayerDrop")]
        public sealed class Drop : DropBase
        {
            public int Tier = -1;

            /// <summary>The bag comes with every so many wins.</summary>
            public int MatchWin = -1;
        }
    }

    public sealed class Saga
    {
        [XmlElement("Drop")] public List<Drop> _Drop = [];

        /// <summary>None for a level without a bag.</summary>
        public string GetBagFor(int level) => _Drop.Find(drop => drop.LevelNo == level)?.RewardBagID;

        [XmlType("SagaDrop")]
        public sealed class Drop : DropBase
        {
            /// <summary>Levels count from 1.</summary>
            public int LevelNo = -1;
        }
    }

    public sealed class Bonus
    {
        /// <summary>Only the first one counts.</summary>
        [XmlElement("Drop")] public List<Drop> _Drop = [];

        [XmlType("BonusDrop")]
        public sealed class Drop : DropBase
        {
            /// <summary>From one bag to the next.</summary>
            public float seconds = 60;
        }
    }
}
