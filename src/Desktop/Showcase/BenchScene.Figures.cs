/*
 * Three routines for the table of benches, which the Director starts by name. Walk and
 * PoseOpponent light a stage first, then clone a footballer from the shared bundle and add the
 * components under test. DrawGestures waits for the game's data, then clones its bench from a
 * bundle under a new screen root.
 */
using System.Collections;
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>Benches for what moves by itself, and for what a finger draws.</summary>
internal static partial class BenchScene
{
    private static IEnumerator Walk()
    {
        Light(new Vector3(0, 0.95f, 0));
        var players = FigureScene.Open(Footballer.Bundle);
        var figure = players.Get<SceneObject>(Footballer.Template)!.Clone();
        figure.Add<ClipMachine>(machine => machine.Graph = players.Get<ClipGraph>("Walker"));
        figure.Add<PlayerControlScript>(static keys => keys.meshMoveSpeed = 1);
        var middle = new SceneObject("Middle", figure) { Transform = { LocalPosition = new Vector3(0, 0.95f, 0) } };
        // The target is handed over by name, so Middle must keep the name given here. Light has to
        // run earlier, because its stage brings the camera that Camera.Main finds.
        Camera.Main!.Object.Add<ObLookAt>(eye => eye._LookAtObjectName = middle.Name);
        yield break;
    }

    private static IEnumerator PoseOpponent()
    {
        Light(new Vector3(0, 0.95f, 0));
        var players = FigureScene.Open(Footballer.Bundle);
        // Poses turn him back to how his place stands.
        var place = new SceneObject("Place") { Transform = { LocalEuler = new Vector3(0, 180, 0) } };
        var figure = players.Get<SceneObject>(Footballer.Template)!.Clone(place);
        var clips = figure.Add<ClipPlayer>(player =>
        {
            foreach (var clip in (string[])["Idle1", "Warmup", "Warmup_Knee", "Win_Loop", "Loss", "Loss_Loop"]) player.Add(players.Get<Clip>(clip)!);
        });
        // The aligner plays its poses through this clip player, so the clips are added before it
        // gets hold of it.
        var opponent = figure.Add<ChallengerModelAligner>(aligner => aligner._Animation = clips);
        new SceneObject("Bench").Add<OpponentBench>(bench => bench.opponent = opponent);
        opponent.SetPositionMode(PositionMode.ChallengeAcceptedFromLeft);
        yield break;
    }

    private static IEnumerator DrawGestures()
    {
        yield return ReadData();
        FigureScene.Open("match.gpak").Get<SceneObject>(nameof(GestureBench))!.Clone(ScreenStage.AddRoot(new SceneObject("Screens")));
    }
}
