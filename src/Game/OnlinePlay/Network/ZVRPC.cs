/*
 * Marks methods only; the compiler rejects it on anything else.
 */
namespace Ostrelle.Game;

[AttributeUsage(AttributeTargets.Method)]
public sealed class ZVRPC : Attribute;
