/*
 * Gives widget tests an upright screen, a scripted pointer and a root for their widgets. The
 * constructor sets the screen's size before it creates the root, and derived tests then build
 * their scene with Add. A test writes pointer actions into Pointer and calls Play, which runs
 * frames until they are used up.
 */
namespace Ostrelle.Engine.Tests;

/// <summary>A screen of 864 by 1536 units on as many pixels, with its middle at (432, 768).</summary>
public abstract class WidgetTest : EngineTest
{
    protected static readonly Vector2 Middle = new(432, 768);

    protected WidgetTest()
    {
        (Screen.Width, Screen.Height) = (864, 1536);
        Pointer = ScriptedInput.Install();
        Root = WidgetRoot.Create();
    }

    protected ScriptedInput Pointer { get; }

    protected WidgetRoot Root { get; }

    protected static T Add<T>(SceneObject parent, Vector2 size, Vector2 at = default, Action<T>? author = null) where T : Component, new()
    {
        // Only an object made as a widget has a WidgetTransform, which the next line relies on.
        // Size and place are set before the component comes, so it finds them when it is added.
        var o = new SceneObject(typeof(T).Name, parent, widget: true);
        ((WidgetTransform)o.Transform).Size = size;
        o.Transform.LocalPosition = new Vector3(at, 0);
        return o.Add(author);
    }

    protected T Add<T>(Vector2 size, Vector2 at = default, Action<T>? author = null) where T : Component, new() =>
        Add(Root.Object, size, at, author);

    /// <summary>Plays the script to its end.</summary>
    protected void Play()
    {
        // Steps at least once, so an empty script still gives one frame.
        do Step();
        while (Pointer.Remaining > 0);
    }
}
