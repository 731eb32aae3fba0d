namespace Ostrelle.Engine;

/// <summary>A method that <see cref="SceneObject.Call"/> may reach: others than the game itself choose what is called.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CallableAttribute : Attribute;
