namespace Ostrelle.Game;

/// <summary>The base of every screen and popup.</summary>
public class GuiPanel : BaseBehaviour
{
    public bool isShown;

    public virtual void Show(bool animate)
    {
        isShown = true;
        Object.SetActive(true);
    }

    public virtual void Hide(bool animate)
    {
        isShown = false;
        Object.SetActive(false);
    }
}
