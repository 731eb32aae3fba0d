namespace Ostrelle.Game;

/// <summary>Shows the catalogue of all that footballers wear as a text.</summary>
public sealed class SerObjGUI : BaseBehaviour
{
    private DevPanel panel;

    protected override void OnFrame()
    {
        if (!panel) panel = DevPanel.For(this);
        panel.Begin(new Rect(0, 0, Screen.Width, Screen.Height));
        panel.Text(LockerRoomLogic.articleCat ? LockerRoomLogic.articleCat.ToString() : "", Screen.Height - 20);
    }
}
