/*
 * Generate picks the patterns and announces them, and Follow compares each recognized line with
 * the one that is due. The field next is both the count of patterns done and the index of the one
 * wanted.
 */
namespace Ostrelle.Game;

/// <summary>Wants several patterns drawn one after the other. A wrong one, and all begins anew.</summary>
public sealed class GestureSequence : Component
{
    public static readonly Signal<GestureSequence> OnGenerate = new();

    public readonly Signal<int> OnSuccess = new();
    public readonly Signal OnComplete = new();

    public GestureRecognizer recognizer;
    public int sequenceLength = 4;

    private int next;

    [Runtime] public GestureSpline[] Templates { get; private set; } = [];

    public void Generate()
    {
        next = 0;
        Templates = [.. Enumerable.Range(0, sequenceLength).Select(_ => Chance.Pick(recognizer.Templates))];
        OnGenerate.Raise(this);
    }

    protected override void OnBegin()
    {
        recognizer.OnGesture.Add(Follow);
        Generate();
    }

    private void Follow(DrawnGesture gesture)
    {
        // A finished sequence ignores further lines until Generate is called, and next never
        // points past the end.
        if (next == Templates.Length) return;
        if (gesture.Template != Templates[next])
        {
            Generate();
            return;
        }
        // Listeners get the index before it goes up: 0 to 3 for four patterns, with OnComplete
        // after the last.
        OnSuccess.Raise(next++);
        if (next == Templates.Length) OnComplete.Raise();
    }
}
