namespace Ostrelle.Engine;

/// <summary>The assets that ship inside the program's data and are there from the first frame.</summary>
public static class BuiltIn
{
    public const string FileName = "builtin.gpak";

    private static Bundle? bundle;

    public static T? Get<T>(string name) where T : EngineObject => (T?)Get(typeof(T), name);

    public static EngineObject? Get(Type type, string name) => Open() is { } open ? open.Get(type, name) : null;

    /// <summary>Reads what a template names, beside the frame.</summary>
    public static void ReadAhead(string name) => Open()?.ReadAhead(name);

    internal static Bundle? Open()
    {
        if (bundle) return bundle;
        bundle = Bundle.Open(Path.Combine(ShippedData.Folder, FileName), out var error);
        if (error.Length > 0) Log.Error(error);
        return bundle;
    }
}
