namespace Ostrelle.Game;

/// <summary>Content paths and published versions use these names.</summary>
public enum Platform
{
    NONE = 0, iOS = 1, Android = 2, Windows = 3, StandAlone = 4, Amazon = 5, Samsung = 6, Tizen = 7, FBArcade = 8, Web = 9,
}
