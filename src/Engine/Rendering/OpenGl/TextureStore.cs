using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Brings textures to the graphics card when they are first drawn, and binds them.</summary>
internal sealed class TextureStore(GL gl, GpuTrash trash)
{
    /// <summary>Who comes back to a screen so soon finds its pictures where they were.</summary>
    private const long Patience = 180_000;

    private readonly uint[] bound = new uint[8];

    /// <summary>Those that can be unpacked again.</summary>
    private readonly List<WeakReference<Texture>> packed = [];
    private long now;

    /// <summary>Makes a texture readable at one of the places for a material's textures.</summary>
    public void Bind(Texture texture, int place) => Bind(Find(texture, place), place);

    /// <summary>The card's number for a texture, which is brought there through one of the places if need be.</summary>
    public uint Find(Texture texture, int place = 0)
    {
        if (texture is RenderTexture target) return PictureOf(target).Texture;
        var gpu = IsReady(texture) ? (GpuTexture)texture.Gpu! : Prepare(texture, place);
        gpu.LastUse = now;
        return gpu.Id;
    }

    /// <summary>Called before each frame. What hasn't been drawn for minutes makes room, and is unpacked anew when it is drawn again.</summary>
    public void LetGoOfUnused(long time)
    {
        now = time;
        for (var i = packed.Count - 1; i >= 0; i--)
        {
            if (!packed[i].TryGetTarget(out var texture)) packed.RemoveAt(i);
            else if (texture is { IsPacked: true, Gpu: GpuTexture gpu } && now - gpu.LastUse > Patience)
            {
                gpu.Delete();
                texture.Gpu = null;
                packed.RemoveAt(i);
            }
        }
    }

    /// <summary>Others may have bound their own textures since.</summary>
    public void Forget() => Array.Clear(bound);

    public PictureBuffer PictureOf(RenderTexture target)
    {
        if (target.Gpu is not PictureBuffer picture)
        {
            // The processor would compile all shaders anew for several samples.
            var (samples, fineness) = Quality.IsDrawnByProcessor ? (1, 2) : (Math.Min(4, gl.GetInteger(GLEnum.MaxSamples)), 1);
            target.Gpu = picture = new PictureBuffer(gl, trash, target.Width, target.Height, samples, fineness);
            Forget();
        }
        return picture;
    }

    private static bool IsReady(Texture texture) =>
        texture.Gpu is GpuTexture gpu && texture.ChangedRows.To == 0 && gpu.Anisotropy == Quality.Anisotropy;

    private void Bind(uint id, int place)
    {
        if (bound[place] == id) return;
        Activate(place);
        gl.BindTexture(TextureTarget.Texture2D, bound[place] = id);
    }

    /// <summary>Works at the texture's own place, so that its neighbours stay bound.</summary>
    private GpuTexture Prepare(Texture texture, int place)
    {
        Activate(place);
        bound[place] = 0;
        if (texture.Gpu is not GpuTexture gpu)
        {
            texture.Gpu = gpu = new GpuTexture(gl, trash, texture);
            if (texture.IsPacked) packed.Add(new WeakReference<Texture>(texture));
        }
        else if (texture.ChangedRows.To > 0) gpu.Upload(gl, texture, texture.ChangedRows.From, texture.ChangedRows.To);
        else gl.BindTexture(TextureTarget.Texture2D, gpu.Id);
        gpu.Filter(gl, Quality.Anisotropy);
        texture.ChangedRows = default;
        return gpu;
    }

    private void Activate(int place) => gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.FirstTextureUnit + place);
}
