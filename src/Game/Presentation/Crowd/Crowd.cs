namespace Ostrelle.Game;

/// <summary>Hears how the crowd's mood changes; a stand that wants to do something about it does it here.</summary>
public sealed class Crowd : Component
{
    protected override void OnWake()
    {
        CrowdManager.Instance.OnExcitementUpdate.Add(HandleExcitement);
        CrowdManager.Instance.OnLoyaltyUpdate.Add(HandleLoyalty);
    }

    private void HandleExcitement(float excitement) { }

    private void HandleLoyalty(float loyalty) { }
}
