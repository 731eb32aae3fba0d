/*
 * Builds a ribbon for each pattern whenever a sequence is generated, and lets one blink when its
 * pattern has been drawn. All ribbons hang under one object, which the next Draw replaces as a
 * whole.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>Draws the patterns of a sequence in rows; those that were drawn blink.</summary>
public sealed class GestureSequenceRenderer : Component
{
    private const float BlinkTime = 0.15f;
    private const int PatternSize = 640;

    public GestureSequence sequence;

    /// <summary>Draws one pattern.</summary>
    public GestureRibbon _Template;
    public float GestureScale = 2;

    /// <summary>From one pattern to the next, in sizes of a pattern.</summary>
    public Vector2 GestureSpacing = new(1.25f, 1);
    public int MaxGesturesPerRaw = 1;

    private SceneObject shown;

    protected override void OnWake()
    {
        // Attached on waking, because GestureSequence already generates in its OnBegin.
        GestureSequence.OnGenerate.Add(this, Draw);
        sequence.OnSuccess.Add(this, Blink);
    }

    private void Draw(GestureSequence generated)
    {
        if (shown) shown.Destroy();
        shown = new SceneObject("Gesture Templates", Object, widget: true);
        var count = generated.Templates.Length;
        // The rows are rounded up: 4 patterns at 3 to a row make (4 + 2) / 3 = 2 rows.
        var (columns, rows) = (Math.Min(count, MaxGesturesPerRaw), (count + MaxGesturesPerRaw - 1) / MaxGesturesPerRaw);
        for (var i = 0; i < count; i++)
        {
            var ribbon = Utilities.AddChild(shown, _Template.Object).Get<GestureRibbon>();
            ribbon.Name = generated.Templates[i].Name;
            // Centres the grid on the parent. With 4 patterns at 3 to a row, the first is at (-1,
            // 0.5) and the fourth at (-1, -0.5); spacing, size and scale make that (-1600, 640)
            // and (-1600, -640).
            var place = new Vector2(i % MaxGesturesPerRaw - (columns - 1) / 2f, (rows - 1) / 2f - i / MaxGesturesPerRaw) * GestureSpacing * PatternSize * GestureScale;
            (ribbon.Transform.LocalPosition, ribbon.Transform.LocalScale) = (new Vector3(place, 0), new Vector3(GestureScale));
            ribbon.Object.SetActive(true);
            ribbon.Begin(generated.Templates[i]);
            ribbon.Show(0, 1);
        }
    }

    /// <summary>
    /// Draw adds the ribbons in the order of Templates, so the sequence's index also finds the
    /// child.
    /// </summary>
    private void Blink(int index) => StartRoutine(Blink(shown.Children[index]));

    private static IEnumerator Blink(SceneObject pattern)
    {
        // Even steps hide and odd ones show, so an even number of steps leaves the pattern
        // visible, here after 6 * 0.15 = 0.9 seconds. The test of pattern ends the blinking if a
        // new sequence has removed it meanwhile.
        for (var i = 0; i < 6 && pattern; i++)
        {
            pattern.SetActive(i % 2 == 1);
            yield return Wait.Seconds(BlinkTime);
        }
    }
}
