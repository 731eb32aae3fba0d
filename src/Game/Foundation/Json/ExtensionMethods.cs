namespace Ostrelle.Game;

/// <summary>Records to JSON and back, and where an object stands.</summary>
public static class ExtensionMethods
{
    /// <summary>The record as JSON text; a text as a quoted JSON string.</summary>
    public static string ToJson<T>(this T obj) => Json.Write(obj);

    /// <summary>The record in a JSON text; malformed text throws.</summary>
    public static T FromJson<T>(this string obj) => Json.Read<T>(obj);

    /// <summary>The names from the root down to the object, joined by backslashes.</summary>
    public static string GetObjectPath(this SceneObject obj) => Utilities.GetObjectPath(obj);

    public static string GetObjectPath(this Component obj) => obj ? Utilities.GetObjectPath(obj.Object) : null;
}
