using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>
/// Makes the pictures that things are drawn into. Depths count only while one camera draws, so all pictures of one size share the room
/// for them.
/// </summary>
internal sealed class PictureBuffers(GL gl, GpuTrash trash)
{
    private readonly Lock gate = new();
    private readonly Dictionary<(int Width, int Height, int Samples), (uint Id, int Users)> depths = [];
    private readonly int mostSamples = gl.GetInteger(GLEnum.MaxSamples);
    private ScreenPass? layer;

    /// <summary>Points looked at in each pixel of the screen's pictures.</summary>
    public int Samples => Math.Min(Quality.Samples, mostSamples);

    /// <summary>Whether the card can mix what is cut out with what stands behind it.</summary>
    public bool HasSoftEdges => Samples > 1;

    public PictureBuffer New(int width, int height, int samples, int fineness = 1) => new(gl, trash, this, width, height, samples, fineness);

    /// <summary>A picture of this size: the one given or, if it has another, a new one in its place.</summary>
    public PictureBuffer Fit(PictureBuffer? picture, int width, int height, int samples)
    {
        if (picture is not null && (picture.Width, picture.Height, picture.Samples) == (width, height, samples)) return picture;
        picture?.Dispose();
        return New(width, height, samples);
    }

    /// <summary>All set to fill what is drawn into with a finished picture.</summary>
    public ScreenPass PassOf(uint texture, float alpha = 1) => (layer ??= new ScreenPass(gl, "Layer")).Begin().Set("uPicture", texture, 0).Set("uAlpha", alpha);

    /// <summary>The card's number of a buffer that serves until it is given back.</summary>
    public uint TakeDepths(int width, int height, int samples)
    {
        lock (gate)
        {
            var size = (width, height, samples);
            var (id, users) = depths.TryGetValue(size, out var known) ? known : (gl.NewRenderbuffer(width, height, samples, InternalFormat.DepthComponent24), 0);
            depths[size] = (id, users + 1);
            return id;
        }
    }

    /// <summary>Called from any thread.</summary>
    public void GiveBackDepths(int width, int height, int samples)
    {
        lock (gate)
        {
            var size = (width, height, samples);
            var (id, users) = depths[size];
            if (users > 1) depths[size] = (id, users - 1);
            else if (depths.Remove(size)) trash.Add(GpuKind.Renderbuffer, id);
        }
    }
}
