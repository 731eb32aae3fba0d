namespace Ostrelle.Game;

public class BlitzData
{
    public MatchData randomBlitz;
}
