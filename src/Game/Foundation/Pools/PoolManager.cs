/*
 * Lends out copies of a template by pool name and takes them back by switching them off, so the
 * active flag alone tells which are free. Spawn makes a missing pool, then GetFromPool picks the
 * first inactive copy or adds one when all are in use. Despawn puts a copy back under the common
 * root, and ReleasePool destroys a pool with all its copies.
 */
namespace Ostrelle.Game;

/// <summary>Keeps copies of templates that come and go often. An inactive one is free.</summary>
public static class PoolManager
{
    private const int mDefaultPoolSize = 5;
    private const string NoName = "Error! poolName cannot be empty";

    private static readonly Dictionary<string, List<SceneObject>> mPooledObjects = [];
    private static SceneObject mPoolRoot;

    /// <summary>
    /// The pools are static and outlast a scene, so the root that holds their copies has to survive
    /// scene loads as well.
    /// </summary>
    public static SceneObject pPoolRoot => mPoolRoot ? mPoolRoot : mPoolRoot = new SceneObject("PoolRoot") { SurvivesSceneLoads = true };

    public static bool IsPoolCreated(string inPoolName) => IsNamed(inPoolName) && mPooledObjects.ContainsKey(inPoolName);

    public static bool CreatePool(string inPoolName, int inPoolSize, SceneObject inTemplate)
    {
        // An existing pool gives false without an error and keeps its copies; the size and
        // template passed in are ignored.
        if (!IsNamed(inPoolName) || mPooledObjects.ContainsKey(inPoolName)) return false;
        if (!inTemplate) return Refuse("Error! template cannot be missing");
        // A pool needs at least one copy, because GetFromPool clones the first when it runs out.
        if (inPoolSize <= 0) return Refuse("Error! poolSize should be greater than zero");
        var objects = mPooledObjects[inPoolName] = [];
        // Each copy is switched off at once, or it would count as in use.
        for (var i = 0; i < inPoolSize; i++) Grow(objects, inPoolName, inTemplate).SetActive(false);
        return true;
    }

    /// <summary>A free object, made active; a missing pool is made first.</summary>
    public static SceneObject Spawn(string inPoolName, SceneObject inTemplate)
    {
        if (!IsNamed(inPoolName)) return null;
        if (!mPooledObjects.ContainsKey(inPoolName) && !CreatePool(inPoolName, mDefaultPoolSize, inTemplate)) return null;
        return GetFromPool(mPooledObjects[inPoolName], inPoolName);
    }

    public static SceneObject GetFromPool(List<SceneObject> inObjects, string inPoolName)
    {
        if (inObjects is null) return null;
        foreach (var pooled in inObjects)
        {
            if (!pooled)
            {
                Log.Error("Error! Pool object is null. Do not destroy pooled objects, Call Despawn instead of Destroy.");
                return null;
            }
            if (pooled.ActiveSelf) continue;
            pooled.SetActive(true);
            return pooled;
        }
        // Reached only when every copy is active. The pool doesn't keep its template, so the first
        // copy serves as one; a pool "Hit" with five copies gains "Hit-6". The list stays longer
        // from then on.
        return Grow(inObjects, inPoolName, inObjects[0]);
    }

    /// <summary>
    /// The copy never left its list, so switching it off is enough for the next search to find it.
    /// The caller must name the pool it came from: only the pool's existence is checked.
    /// </summary>
    public static void Despawn(string inPoolName, SceneObject inObject)
    {
        if (!inObject) Log.Error("Error! object cannot be null");
        else if (string.IsNullOrEmpty(inPoolName)) Log.Error($"{NoName} : {inObject.Name}");
        else if (!mPooledObjects.ContainsKey(inPoolName)) Log.Error($"Error Despawning! Pool {inPoolName} not found.");
        else
        {
            inObject.SetActive(false);
            inObject.SetParent(pPoolRoot);
        }
    }

    /// <summary>
    /// Copies still in use are destroyed too, so nobody may hold on to one beyond this call.
    /// Afterwards the name is free for a new pool.
    /// </summary>
    public static bool ReleasePool(string inPoolName)
    {
        if (!IsNamed(inPoolName)) return false;
        if (!mPooledObjects.Remove(inPoolName, out var objects)) return Refuse($"Error! Pool {inPoolName} isnot found.");
        foreach (var pooled in objects)
            if (pooled) pooled.Destroy();
        return true;
    }

    private static SceneObject Grow(List<SceneObject> objects, string name, SceneObject template)
    {
        var copy = template.Clone(pPoolRoot, $"{name}-{objects.Count + 1}");
        objects.Add(copy);
        return copy;
    }

    private static bool IsNamed(string name) => !string.IsNullOrEmpty(name) || Refuse(NoName);

    /// <summary>
    /// The result is always false, so that a check can log its reason and give up in one
    /// expression.
    /// </summary>
    private static bool Refuse(string reason)
    {
        Log.Error(reason);
        return false;
    }
}
