namespace Ostrelle.Game;

/// <summary>An opponent who can't be reached, and the seconds that are left to him.</summary>
public sealed class UIConnectionLost : Component
{
    public Label mName;
    public Label mTimer;

    public void Show(Player player) => (mName.Text, mTimer.Text) = (player.Name, $"{player.SecondsToReturn:00}s");
}
