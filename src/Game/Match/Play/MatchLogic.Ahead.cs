using System.Collections;

namespace Ostrelle.Game;

/// <summary>What the first match needs is made ready while the player still looks at the menu.</summary>
public sealed partial class MatchLogic
{
    private bool isReadAhead;

    public void GetReady()
    {
        if (isReadAhead || scenarioLogic) return;
        isReadAhead = true;
        UtBehaviour.RunRoutine(ReadAhead());
    }

    /// <summary>One template a frame.</summary>
    private static IEnumerator ReadAhead()
    {
        for (var code = CodeAhead.Start(); !code.IsCompleted;) yield return null;
        // The player's record is written with each try; what writes it is made with the first text.
        _ = Task.Run(static () => Utilities.Serialize(new PersistentData()));
        foreach (var template in PracticePitch.Templates.Select(static name => $"{Footballer.Bundle}/{name}").Append(CutsceneMatchStart.Opening).Append(CutsceneMatchStart.WarmUp))
            yield return new AssetLoad<SceneObject>(template);
    }
}
