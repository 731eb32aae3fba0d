using System.Collections;

namespace Ostrelle.Game;

/// <summary>Helpers for trees of scene objects.</summary>
public static partial class Utilities
{
    /// <summary>The names from the root down, joined by backslashes.</summary>
    public static string GetObjectPath(SceneObject inObject) => inObject ? inObject.Path.Replace('/', '\\') : null;

    public static SceneObject FindChildTransform(SceneObject obj, string tname) =>
        FindChildTransform(obj, tname, inactive: false, exactMatch: true);

    /// <summary>The object itself or the first one below it, depth first, with this name or with this in its name.</summary>
    public static SceneObject FindChildTransform(SceneObject obj, string tname, bool inactive, bool exactMatch)
    {
        if (!obj) return null;
        if (exactMatch ? obj.Name == tname : obj.Name.Contains(tname)) return obj;
        foreach (var child in GetChildList(obj, inactive))
            if (FindChildTransform(child, tname, inactive, exactMatch) is { } match) return match;
        return null;
    }

    public static List<SceneObject> GetChildList(SceneObject inObject, bool includeInactive) =>
        inObject ? [.. inObject.Children.Where(child => includeInactive || child.Active)] : null;

    public static void SetLayerRecursively(SceneObject obj, int newLayer) => obj.SetLayerOfTree(newLayer);

    /// <summary>The camera that draws last, the loading screen's left out.</summary>
    public static Camera GetCameraWithMaxDepth()
    {
        Camera top = null;
        foreach (var camera in Scenes.FindAll<Camera>())
            if (camera.Object.Layer != Layers.Number("LoadingScreen") && camera.Depth > (top ? top.Depth : -1)) top = camera;
        return top;
    }

    /// <summary>Calls a method of whatever stands above an object, so many steps up.</summary>
    public static void SendMessageUpwards(SceneObject go, string methodName, int depth, object argument = null) => go.SendToAncestors(depth, methodName, argument);

    public static IEnumerator WaitAndDelete(float waitTime, SceneObject inObject)
    {
        yield return Wait.Seconds(waitTime);
        if (inObject) inObject.Destroy();
    }

    public static IEnumerator WaitAndActivate(float waitTime, SceneObject inObject, bool active)
    {
        yield return Wait.Seconds(waitTime);
        if (inObject) inObject.SetActive(active);
    }

    public static IEnumerator WaitAndActivateAfterFrameEnd(SceneObject inObject, bool active)
    {
        yield return Wait.EndOfFrame;
        if (inObject) inObject.SetActive(active);
    }

    /// <summary>A copy of the template at the parent's own place.</summary>
    public static SceneObject AddChild(SceneObject parent, SceneObject template) => AddChild(parent, template, null);

    /// <summary>Places a loaded template under a parent and gives the component that drives it.</summary>
    public static T Instantiate<T>(SceneObject inObject, string inName, SceneObject inParent) where T : class
    {
        var copy = AddChild(inParent, inObject, inName);
        return copy ? copy.Get<T>() : null;
    }

    public static void CreateDirectoryRecursively(string path) => FileUtilities.CreateDirectoryRecursively(path);

    /// <summary>-1 when there is no such level.</summary>
    public static int GetQualityIndexByName(string qualityName)
    {
        for (var i = 0; i < Quality.Names.Count; i++)
            if (Quality.Names[i].Equals(qualityName, StringComparison.OrdinalIgnoreCase)) return i;
        return -1;
    }

    public static float Lerp(float from, float to, float time) => Maths.LerpUnclamped(from, to, time);

    public static Vector3 Lerp(Vector3 from, Vector3 to, float time) => from + (to - from) * time;

    private static SceneObject AddChild(SceneObject parent, SceneObject template, string name)
    {
        if (!template) return null;
        return template.Clone(parent, name, copy =>
        {
            if (!parent) return;
            copy.Transform.LocalPosition = Vector3.Zero;
            copy.Transform.LocalRotation = Quaternion.Identity;
            copy.Transform.LocalScale = Vector3.One;
        });
    }
}
