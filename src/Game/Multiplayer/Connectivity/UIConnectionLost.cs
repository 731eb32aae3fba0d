namespace Ostrelle.Game;

/// <summary>An opponent who can't be reached, and the seconds that are left to him.</summary>
public sealed class UIConnectionLost : Component
{
    public Label mName;
    public Label mTimer;

    public void Show(Player player)
    {
        var left = (player.pLastOutOfFocus.AddSeconds(player.pPlayerTtl) - ZVMultiplayerManager.pRoomTime).TotalSeconds;
        (mName.Text, mTimer.Text) = (player.Name, $"{Math.Max(0, (int)left):00}s");
    }
}
