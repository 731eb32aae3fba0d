namespace Ostrelle.Game;

/// <summary>The way to the people who help players; each edition of the game has its own.</summary>
public class SupportManager
{
    private static SupportManager mInstance;

    public static void Init<T>() where T : SupportManager, new() => mInstance = new T();

    public static SupportManager GetInstance() => mInstance;
}

public sealed class TizoSupport : SupportManager;
