namespace Ostrelle.Game;

/// <summary>Tells before the first shot what the round asks for.</summary>
public sealed class UiObjectivePanel : GuiPanel
{
    public static readonly Signal OnObjectiveUIClosed = new();

    protected override void OnHidden()
    {
        base.OnHidden();
        if (isShown) OnObjectiveUIClosed.Raise();
    }
}
