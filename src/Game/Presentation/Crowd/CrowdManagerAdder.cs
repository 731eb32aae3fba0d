namespace Ostrelle.Game;

/// <summary>Hands the crowd of a stadium to the manager when the stadium begins.</summary>
public sealed class CrowdManagerAdder : Component
{
    public const string CrowdShader = "Grask!/Unlit/SpriteRampColor";

    /// <summary>The crowd's materials on all active renderers of a tree.</summary>
    public static List<Material> FindMaterials(SceneObject stadium) =>
    [
        .. from renderer in stadium.GetAllInChildren<Renderer>()
           from material in renderer.Materials
           where material && material.Shader == CrowdShader
           select material,
    ];

    protected override void OnBegin() => CrowdManager.Instance.UpdateCrowdMaterials(FindMaterials(Object));
}
