/*
 * Merges the meshes found below it into one at the start, then switches their objects off so that
 * nothing is drawn twice.
 */
namespace Ostrelle.Game;

/// <summary>Draws all meshes below as one.</summary>
public sealed class MeshCombiner : Component
{
    protected override void OnBegin()
    {
        var parts = Object.GetAllInChildren<MeshRenderer>().FindAll(static part => part.Mesh);
        var whole = Mesh.Merge([.. parts.Select(static part => (part.Mesh, part.Transform.WorldMatrix))]);
        foreach (var part in parts) part.Object.SetActive(false);
        Get<MeshRenderer>().Mesh = whole;
        Object.SetActive(true);
    }
}
