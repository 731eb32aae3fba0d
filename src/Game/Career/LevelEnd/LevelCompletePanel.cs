/*
 * UpdateText switches the widgets on with their text and plays the clips gathered in OnWake;
 * OnAnimDone switches things off again as the clips end.
 */
namespace Ostrelle.Game;

/// <summary>Flashes a text over the screen.</summary>
public sealed class LevelCompletePanel : GuiPanel
{
    public List<ZVWidget> _Widgets = [];
    public SceneObject _LevelCompleteTextPanel;

    private List<Anim3D> mLabelAnims = [];

    public void UpdateText(string text)
    {
        Object.SetActive(true);
        _LevelCompleteTextPanel.SetActive(true);
        foreach (var widget in _Widgets)
        {
            widget.Object.SetActive(true);
            widget.SetText(text);
        }
        foreach (var clips in mLabelAnims) clips.PlayAnim();
    }

    public override void OnAnimDone(Anim3D anim, string clipName)
    {
        base.OnAnimDone(anim, clipName);
        // Only the end of "Pop" takes the widgets away; the end of any clip hides the text panel.
        if (clipName == "Pop")
            foreach (var widget in _Widgets) widget.Object.SetActive(false);
        _LevelCompleteTextPanel.SetActive(false);
    }

    protected override void OnWake()
    {
        base.OnWake();
        foreach (var widget in _Widgets) widget.Object.SetActive(false);
        // Inactive children count too, as the widgets have just been switched off.
        mLabelAnims = GetAllInChildren<Anim3D>(includeInactive: true);
        _LevelCompleteTextPanel.SetActive(false);
    }
}
