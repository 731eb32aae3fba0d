namespace Ostrelle.Engine;

/// <summary>The element of a template that makes this component: on an object of its own, or on the enclosing one.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ElementAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>True for components that join the enclosing object, as a tween does.</summary>
    public bool Joins { get; init; }

    /// <summary>Further components that the object gets along with this one, and whose members the element may set too.</summary>
    public Type[] With { get; init; } = [];
}

/// <summary>The name of a member in templates, where it differs from the name in code.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class MarkupAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>A list of records whose items stand in the component's element by this name: one "clip" after the other.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ItemsAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>A reference that a template may leave empty.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class OptionalAttribute : Attribute;

/// <summary>A child that the code looks up by its path, with the components that it expects there.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class ChildAttribute(string path, params Type[] components) : Attribute
{
    public string Path { get; } = path;

    public Type[] Components { get; } = components;
}

/// <summary>What the code expects of a field once the template is complete; derive from it to state a rule of your own.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class TemplateRuleAttribute : Attribute
{
    /// <param name="value">What the template has put into the field.</param>
    public abstract void Check(object? value, Action<string> report);
}

/// <summary>A component that wires itself up once the template around it is complete, and says what is missing.</summary>
public interface ITemplated
{
    void OnTemplateRead(Action<string> report);
}
