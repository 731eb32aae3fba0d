namespace Ostrelle.Game;

/// <summary>For what only authors are to see.</summary>
public sealed class HideOnPlay : BaseBehaviour
{
    public bool hideOnPlay = true;

    protected override void OnBegin()
    {
        if (hideOnPlay) renderer.Enabled = false;
    }
}
