/*
 * Wraps one unchanging string as an asset.
 */
namespace Ostrelle.Engine;

public sealed class TextAsset(string text) : Asset
{
    public string Text { get; } = text;

    /// <summary>
    /// A UTF-16 char takes two bytes, so "abc" gives 6.
    /// </summary>
    public override long SizeInBytes => Text.Length * 2L;
}
