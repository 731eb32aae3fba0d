/*
 * Lists the scene's renderers, filtered by three check boxes when OnClickRefresh runs. The buttons
 * for the whole list flip a flag and pass the change to ForAll, which applies it to the renderers
 * found and then repaints the rows.
 */
namespace Ostrelle.Game.DebugPerformance;

/// <summary>The list of what is drawn, with its shadows.</summary>
public sealed class SceneRenderers : SceneObjects
{
    private static readonly string[] leftOut = ["Art_UI1", "Splashie"];

    public CheckBox _SMRToggle;
    public CheckBox _PSRToggle;
    public CheckBox _MRToggle;
    public bool _Active = true;
    public bool _ReceiveSahdows = true;
    public bool _ShadowCasting = true;

    private List<Renderer> mAllRenderers = [];
    private List<SceneRenderer> mRendererObjects = [];

    public override void OnClickRefresh()
    {
        mAllRenderers = FindAllInScene<Renderer>();
        // The filter applies to the rows; mAllRenderers keeps the ones it hides, so ForAll changes
        // those as well.
        mRendererObjects = Fill<SceneRenderer, Renderer>(mAllRenderers.Where(IsListed), static drawn => drawn.Name, static (row, drawn) => row.Init(drawn));
    }

    public void OnChangeStateAll()
    {
        _Active = !_Active;
        ForAll(drawn => drawn.Object.SetActive(_Active));
    }

    public void OnChangeReceiveShadowsAll()
    {
        _ReceiveSahdows = !_ReceiveSahdows;
        ForAll(drawn => drawn.ReceivesShadows = _ReceiveSahdows);
    }

    public void OnChangeCastShadowsAll()
    {
        _ShadowCasting = !_ShadowCasting;
        ForAll(drawn => drawn.CastsShadows = _ShadowCasting);
    }

    private bool IsListed(Renderer drawn)
    {
        // Particles and trails share a check box, and kinds not named here pass whatever the boxes
        // say.
        var isWanted = drawn switch
        {
            SkinnedRenderer => _SMRToggle.Value,
            ParticleSystem or Trail => _PSRToggle.Value,
            MeshRenderer => _MRToggle.Value,
            _ => true,
        };
        // Logged before the names in leftOut are checked, so Splashie can appear in the log
        // without a row.
        if (isWanted) Log.Message($"{drawn.Object.Path} {drawn.GetType().Name}");
        return isWanted && !leftOut.Contains(drawn.Name);
    }

    private void ForAll(Action<Renderer> change)
    {
        foreach (var drawn in mAllRenderers)
            if (drawn) change(drawn);
        foreach (var row in mRendererObjects) row.OnPropertyUpdated();
    }
}
