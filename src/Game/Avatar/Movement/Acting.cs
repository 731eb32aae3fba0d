using System.Collections;

namespace Ostrelle.Game;

/// <summary>Moves the body and the face of one avatar together.</summary>
/// <param name="table">Which expression goes with which movement.</param>
/// <param name="worn">The face that he has now; none before he is dressed.</param>
public sealed class Acting(ClipPlayer body, ClipPlayer face, List<FacialBlendBehaviour> table, SkinnedRenderer head, Func<Face> worn)
{
    private const string Idle = "Idle1";

    /// <summary>How long before its end a clip calls for the next one.</summary>
    private const float EventDelay = 0.1f;

    /// <summary>How long one pastime takes to flow into the next.</summary>
    public const float FadeTime = 0.2f;

    /// <summary>Calls a method of his components whenever one of the clips is about to end.</summary>
    public void AnnounceEnds(string method, params ReadOnlySpan<string> clips)
    {
        foreach (var clip in clips)
            if (body && body[clip] is { } state) state.AddEvent(state.Length - EventDelay, method);
    }

    /// <summary>Cuts to a movement with the expression that belongs to it.</summary>
    public void Play(string clip)
    {
        Express(clip);
        if (!body) return;
        body.Stop();
        body.Play(clip);
    }

    /// <summary>Goes over to another movement from the one that ends.</summary>
    public void GoOnWith(string clip)
    {
        Express(clip);
        if (body) body.FadeTo(clip, FadeTime);
    }

    /// <summary>Walks in and stays.</summary>
    public void Enter(string clip)
    {
        Play(clip);
        if (body) body.PlayQueued(Idle);
    }

    public void Stop()
    {
        Express("");
        if (body) body.Stop();
    }

    /// <summary>Cheers or grieves in one of these ways. Whoever does so already goes on with it, as from a film to the screen after it.</summary>
    public IEnumerator ShowResult(string[] ways, Func<bool> isWanted)
    {
        var way = Array.Find(ways, way => IsAt(way) || IsAt(way + "_Loop")) ?? Chance.Pick(ways);
        return PlayThenLoop(way, way + "_Loop", isWanted);
    }

    /// <summary>A movement once, then its loop for as long as it is wanted.</summary>
    public IEnumerator PlayThenLoop(string clip, string loop, Func<bool> isWanted)
    {
        if (!body || body[clip] is not { } once) yield break;
        if (IsAt(loop))
        {
            Express(loop);
            yield break;
        }
        body.Play(clip);
        Express(clip + "_OneShot");
        yield return Wait.Seconds(once.Length);
        if (!isWanted()) yield break;
        Express(loop);
        body.Play(loop);
    }

    /// <summary>Shows the expression that goes with a movement; with none the face comes to rest.</summary>
    public void Express(string clip)
    {
        if (!worn()) return;
        Footballer.Shape(head, worn());
        if (!face) return;
        if (clip.Length > 0)
            foreach (var family in table)
                if (worn().ID.StartsWith(family._BlendID, StringComparison.Ordinal) && family.Find(clip) is { } found && found)
                {
                    if (face[found.Name] is null) face.Add(found);
                    face.Play(found.Name);
                    // His face may have had its turn in this frame.
                    face.Sample();
                    return;
                }
        face.Stop();
    }

    private bool IsAt(string clip) => body && body[clip] is { Enabled: true };
}
