namespace Ostrelle.Game;

public sealed partial class MatchStake
{
    private static partial void ForgetLoss(string friend)
    {
        var record = PWFStats.Load(friend);
        record.Losses--;
        record.Save(friend);
    }
}
