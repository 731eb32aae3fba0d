namespace Ostrelle.Game;

/// <summary>What the game knows about another player.</summary>
public class ZVPlayerInfo
{
    public string _UUID;
    public bool _UseAvatarPic;
}
