/*
 * Loads the shared clip template once, on first use, and finds clips in it by name, ignoring case.
 * Lookups reach it through pAnim3D, which calls Init, so callers need no setup. If loading fails,
 * lookups give null and the name list holds only "None".
 */
namespace Ostrelle.Game;

/// <summary>Clips that all screens may share, from the built-in template "AnimLib".</summary>
public static class Anim3DLibrary
{
    public const string mAssetPath = "content/builtin/AnimLib.ui.xml";

    private static Anim3D mAnim3D;
    private static bool mInitialized;

    public static Anim3D pAnim3D
    {
        get
        {
            Init();
            return mAnim3D;
        }
    }

    /// <summary>"None" and then all names in order.</summary>
    public static string[] pAnimNames => pAnim3D ? ["None", .. mAnim3D._Anims.Select(clip => clip._Name).Order()] : ["None"];

    public static void Init()
    {
        if (mInitialized) return;
        // Set before the load, so a load that failed is not tried again on each access.
        mInitialized = true;
        mAnim3D = Load();
    }

    public static Anim3D Load()
    {
        var library = ResourceManager.LoadFromResources<SceneObject>("AnimLib");
        if (!library)
        {
            ZVDebug.LogError("Anim3DLibrary:: There is no library at " + mAssetPath);
            return null;
        }
        var clips = library.Get<Anim3D>();
        if (!clips) ZVDebug.LogError("Anim3DLibrary:: Could not find Anim3D component under " + library.Name);
        return clips;
    }

    /// <summary>
    /// Hands out the library's own clip, not a copy; Clone it before changing values.
    /// </summary>
    public static AnimBase GetAnim(string name) => pAnim3D ? mAnim3D._Anims.Find(clip => clip.IsNamed(name)) : null;

    public static bool Exists(string name) => GetAnim(name) is not null;
}
