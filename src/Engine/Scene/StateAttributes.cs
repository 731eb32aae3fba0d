namespace Ostrelle.Engine;

/// <summary>
/// Marks a private field as something a template can author, so that a clone takes it over.
/// Public fields and public properties with a plain getter and setter need no mark.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AuthoredAttribute : Attribute;

/// <summary>Marks a public field or property as run-time state, which begins anew in a clone.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RuntimeAttribute : Attribute;

/// <summary>Marks a class-level field or property that <see cref="ClassState.Reset"/> leaves alone, such as an open window.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class LastingAttribute : Attribute;
