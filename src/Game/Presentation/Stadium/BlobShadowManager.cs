/*
 * Clones a template for each shadow requested, sized by its type, and registers it by the
 * transform it follows, so that the same transform later finds and destroys it; in between, the
 * shadow moves itself.
 */
namespace Ostrelle.Game;

public enum BlobShadowType
{
    Player, Ball, LargeObject,
}

/// <summary>Lends blob shadows to whatever moves over the ground.</summary>
public sealed class BlobShadowManager : Singleton<BlobShadowManager>
{
    public SceneObject BlobShadowTemplate;

    /// <summary>Metres across.</summary>
    [Runtime] public Dictionary<BlobShadowType, float> shadowSizes = [];
    [Runtime] public Dictionary<Transform, BlobShadow> registeredShadows = [];
    [Runtime] public int shadowCount;

    /// <summary>
    /// The height counts only if useInitialPosition is false; otherwise the shadow keeps the height
    /// at which its clone woke.
    /// </summary>
    public void RequestShadow(BlobShadowType type, Transform target, bool useInitialPosition, float manualGroundHeight = 0.015f)
    {
        shadowCount++;
        var shadow = BlobShadowTemplate.Clone().Get<BlobShadow>();
        shadow.Initialize(shadowSizes[type], target, useInitialPosition, manualGroundHeight);
        shadow.Object.SetParent(ContentLoader.Instance.contentParent);
        registeredShadows.TryAdd(target, shadow);
    }

    public static void RevokeShadow(Transform target)
    {
        if (!HasInstance()) return;
        if (!target)
        {
            ZVDebug.LogError("_RevokeShadow transform is null");
            return;
        }
        var manager = Instance;
        manager.shadowCount--;
        // The entry goes even when its shadow no longer exists, which the second check tests
        // before destroying.
        if (manager.registeredShadows.Remove(target, out var shadow) && shadow) shadow.Object.Destroy();
    }

    protected override void OnWake()
    {
        RegisterSingleton(this);
        // A type without a size here makes the lookup in RequestShadow throw.
        shadowSizes = new() { [BlobShadowType.Player] = 1.655f, [BlobShadowType.Ball] = 0.645f, [BlobShadowType.LargeObject] = 2.5f };
    }
}
