namespace Ostrelle.Game;

/// <summary>Who made the game.</summary>
public sealed class CreditsPanel : GuiPanel
{
    public SceneObject _Licences;

    /// <summary>It comes with what players get; a developer has none.</summary>
    private static string Licences => Path.Combine(ShippedData.Folder, "licences.txt");

    public void OnClickBack() => Hide(true);

    public void OnClickLicences() => Application.OpenFile(Licences);

    protected override void OnWake()
    {
        base.OnWake();
        _Licences.SetActive(File.Exists(Licences));
    }
}
