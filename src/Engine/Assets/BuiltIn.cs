namespace Ostrelle.Engine;

/// <summary>The assets that ship inside the program's data and are there from the first frame.</summary>
public static class BuiltIn
{
    public static T? Get<T>(string name) where T : EngineObject => throw new NotImplementedException();
}
