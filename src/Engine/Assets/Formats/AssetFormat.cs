namespace Ostrelle.Engine;

/// <summary>
/// How one kind of asset is written to a bundle and read back; the baker and the game share it. Deriving a class
/// from <see cref="AssetFormat{T}"/> in this assembly is all that a new kind needs: <see cref="AssetFormats"/> finds it.
/// </summary>
public abstract class AssetFormat
{
    public abstract Type AssetType { get; }

    /// <summary>The kind's name in bundle files.</summary>
    public virtual string Kind => AssetType.Name;

    /// <summary>Its assets refer only to such as stand alone too, and never in a ring, so that several can be read at a time.</summary>
    internal virtual bool StandsAlone => false;

    /// <summary>Its assets weigh so much that those that nobody uses are freed while their bundle is open.</summary>
    internal virtual bool IsReadAgain => false;

    /// <summary>So many bytes are read with the asset. The others stay in the file until <see cref="AssetReader.Rest"/> is called.</summary>
    internal virtual int Head => int.MaxValue;

    internal abstract void WriteAny(BinaryWriter writer, EngineObject asset);

    internal abstract EngineObject? ReadAny(AssetReader reader);
}

/// <inheritdoc/>
public abstract class AssetFormat<T> : AssetFormat where T : EngineObject
{
    public override Type AssetType => typeof(T);

    public abstract void Write(BinaryWriter writer, T asset);

    /// <summary>Reads the asset; none after a message in the log when it can't be made.</summary>
    public abstract T? Read(AssetReader reader);

    internal override void WriteAny(BinaryWriter writer, EngineObject asset) => Write(writer, (T)asset);

    internal override EngineObject? ReadAny(AssetReader reader) => Read(reader);
}

/// <summary>A kind whose content is a text that the game reads when it is first used.</summary>
public abstract class TextualFormat<T> : AssetFormat<T> where T : EngineObject
{
    public override void Write(BinaryWriter writer, T asset) =>
        throw new NotSupportedException($"A {Kind} goes into a bundle as its text.");
}
