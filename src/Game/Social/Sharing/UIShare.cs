namespace Ostrelle.Game;

/// <summary>Makes a button share a text of the tables, with an address.</summary>
public sealed class UIShare : BaseBehaviour
{
    public string MessageKey = "";
    public string SubjectKey = "";

    /// <summary>The game's own page if none is given.</summary>
    public string Url = "";

    protected override void OnWake() => EventListener.Of(Object).Clicked.Add(this, Share);

    private void Share(SceneObject button) => GUISocialShare.Share(
        Localization.Get(MessageKey), Localization.Get(SubjectKey), Url.Length > 0 ? Url : GameDataConfig.GetString("FBShareUrl", ""));
}
