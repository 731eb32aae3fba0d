namespace Ostrelle.Engine;

/// <summary>Runs the game's callbacks: an exception is logged and ends that callback only.</summary>
internal static class Guard
{
    public static void Run<T>(T target, Action<T> call)
    {
        try
        {
            call(target);
        }
        catch (Exception e)
        {
            Log.Exception(e, target as EngineObject);
        }
    }

    public static void Run<T, TArgument>(T target, TArgument argument, Action<T, TArgument> call)
    {
        try
        {
            call(target, argument);
        }
        catch (Exception e)
        {
            Log.Exception(e, target as EngineObject);
        }
    }
}
