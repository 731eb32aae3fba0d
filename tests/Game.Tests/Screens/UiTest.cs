namespace Ostrelle.Game.Tests;

/// <summary>A screen of 864 by 1536 units on as many pixels, with its middle at (432, 768), and sounds into nothing.</summary>
public abstract class UiTest : GameTest
{
    protected UiTest()
    {
        (Screen.Width, Screen.Height) = (864, 1536);
        Pointer = ScriptedInput.Install();
        Root = WidgetRoot.Create();
    }

    protected ScriptedInput Pointer { get; }

    protected WidgetRoot Root { get; }

    /// <summary>Makes a component on a widget object of its own; <paramref name="author"/> sets what a template would.</summary>
    protected T Make<T>(Action<T> author = null, SceneObject parent = null, Vector2 size = default) where T : Component, new()
    {
        var o = SceneObject.Template(typeof(T).Name, widget: true);
        ((WidgetTransform)o.Transform).Size = size;
        o.Add(author);
        o.WakeTree(parent ? parent : Root.Object);
        return o.Get<T>();
    }

    /// <summary>Wakes the screen that a template's text describes.</summary>
    protected T Read<T>(string markup, Action<SpriteWidget> paint = null) where T : Component
    {
        var template = TemplateLoader.Load(markup, "test", static (_, _) => null, new TemplateLibrary());
        Assert.Empty(template.Messages);
        if (paint is not null) template.Root!.GetAllInChildren<SpriteWidget>(includeInactive: true).ForEach(paint);
        template.Root!.WakeTree(Root.Object);
        return template.Root.Get<T>();
    }

    protected void PressBack()
    {
        Pointer.Hit(Key.Escape);
        Step(2);
    }
}
