using System.Collections.Concurrent;
using System.Diagnostics;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Brings textures to the graphics card when they are first drawn, and binds them.</summary>
internal sealed class TextureStore(GL gl, GpuTrash trash, PictureBuffers pictures)
{
    /// <summary>A picture that was drawn so lately may only be hidden for a moment.</summary>
    private const long Moment = 5_000;

    /// <summary>In bytes. A new screen may have many pictures: so much of them comes with a frame.</summary>
    private const long MostNew = 3 << 20;

    /// <summary>In bytes: less isn't worth giving back.</summary>
    private const long Much = 16 << 20;

    /// <summary>In milliseconds. The game may have to wait for 20 of them each time.</summary>
    private const long BetweenGivingBack = 60_000;

    private readonly uint[] bound = new uint[8];

    private readonly List<WeakReference<Texture>> drawn = [];
    private readonly ConcurrentQueue<(Texture Picture, bool IsNear, TaskCompletionSource IsThere)> sent = new();
    private long now;

    /// <summary>Bytes that have been let go since the system last got them back, and when that was.</summary>
    private long free, givenBack = -BetweenGivingBack;

    /// <summary>Bytes of new pictures for which there is still time in this frame.</summary>
    private long newRoom;

    /// <summary>Makes a texture readable at one of the places for a material's textures.</summary>
    /// <param name="isNear">Whether it may be drawn at its own size, as those of widgets are.</param>
    public void Bind(Texture texture, int place, bool isNear) => Bind(Find(texture, place, isNear), place);

    /// <summary>The card's number for a texture, which is brought there through one of the places if need be.</summary>
    public uint Find(Texture texture, int place = 0, bool isNear = true)
    {
        if (texture is RenderTexture target) return PictureOf(target).Texture;
        var gpu = IsReady(texture, isNear) ? (GpuTexture)texture.Gpu! : Prepare(texture, place, isNear);
        gpu.LastUse = now;
        return gpu.Id;
    }

    /// <summary>
    /// Whether widgets can have their picture in this frame already. Where the processor draws, new ones come a few with each, as soon as they
    /// are unpacked; without one that covers much, what stands behind it would flash up.
    /// </summary>
    public bool HasTimeFor(Texture picture, bool coversMuch) =>
        picture.Gpu is not null || picture is RenderTexture || coversMuch || !Quality.IsHurried
        || newRoom >= Math.Min(picture.SizeInBytes, MostNew) && IsUnpacked(picture);

    /// <summary>Has a picture unpacked, and brings it to the card if that is done and there is time.</summary>
    /// <returns>Whether it is there.</returns>
    public bool Bring(Texture picture, bool isNear, bool hasTime)
    {
        if (picture is RenderTexture || IsReady(picture, isNear)) return true;
        if (!IsUnpacked(picture) || !hasTime) return false;
        Find(picture, isNear: isNear);
        return true;
    }

    /// <summary>Pictures are still on their way.</summary>
    public bool IsSending => !sent.IsEmpty;

    /// <summary>Has a picture brought to the card in one of the next frames.</summary>
    /// <param name="isNear">As for <see cref="Bind(Texture, int, bool)"/>.</param>
    public Task Send(Texture picture, bool isNear)
    {
        var isThere = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        sent.Enqueue((picture, isNear, isThere));
        return isThere.Task;
    }

    /// <summary>Called before each frame: takes as many as there is time for, and one at least unless it is still being unpacked.</summary>
    public void TakeSent(TimeSpan time)
    {
        var start = Stopwatch.GetTimestamp();
        newRoom = MostNew;
        while (Stopwatch.GetElapsedTime(start) < time && sent.TryPeek(out var first) && IsUnpacked(first.Picture) && sent.TryDequeue(out var next))
        {
            if (next.Picture) Find(next.Picture, isNear: next.IsNear);
            next.IsThere.SetResult();
        }
    }

    /// <summary>
    /// Called before each frame. Who comes back to a screen soon finds its pictures where they were; without a card they fill the game's own
    /// memory, so he has to be quicker. What made room is sent anew when it is drawn again.
    /// </summary>
    /// <param name="time">Milliseconds that pass only while pictures are seen.</param>
    public void LetGoOfUnused(long time)
    {
        now = time;
        var (patience, room) = Quality.IsDrawnByProcessor ? (20_000, 64 << 20) : (180_000, 256 << 20);
        while (FindOldestUnused(out var size) is { Gpu: GpuTexture gpu } oldest && (size > room || now - gpu.LastUse > patience))
        {
            gpu.Delete();
            oldest.Gpu = null;
            free += oldest.SizeInBytes;
        }
    }

    /// <summary>
    /// Gives the system back what pictures and meshes have left in the game's own memory: an hour of play would add up to a hundred megabytes
    /// of such holes.
    /// </summary>
    /// <param name="isCovered">Nobody waits for the next pictures: otherwise it has to be much.</param>
    /// <returns>Whether it has: that takes 20 ms.</returns>
    public bool GiveBackHoles(bool isCovered)
    {
        if (!Quality.IsDrawnByProcessor || !isCovered && (free < Much || !trash.IsEmpty || now - givenBack < BetweenGivingBack)) return false;
        if (!LibraryMemory.GiveBackAll()) return false;
        (free, givenBack) = (0, now);
        return true;
    }

    /// <summary>Others may have bound their own textures since.</summary>
    public void Forget() => Array.Clear(bound);

    public PictureBuffer PictureOf(RenderTexture target)
    {
        if (target.Gpu is not PictureBuffer picture)
        {
            // The processor would compile all shaders anew for several samples.
            var (samples, fineness) = target.DepthBits == 0 ? (1, 1) : Quality.IsDrawnByProcessor ? (1, 2) : (Math.Min(4, gl.GetInteger(GLEnum.MaxSamples)), 1);
            target.Gpu = picture = pictures.New(target.Width, target.Height, samples, fineness);
            Forget();
        }
        return picture;
    }

    /// <param name="size">The bytes of all that are unused.</param>
    private Texture? FindOldestUnused(out long size)
    {
        size = 0;
        var (oldest, oldestUse) = (default(Texture), now - Moment);
        for (var i = drawn.Count - 1; i >= 0; i--)
        {
            if (!drawn[i].TryGetTarget(out var texture) || texture is not { Gpu: GpuTexture gpu }) drawn.RemoveAt(i);
            else if (now - gpu.LastUse > Moment)
            {
                size += texture.SizeInBytes;
                if (gpu.LastUse < oldestUse) (oldest, oldestUse) = (texture, gpu.LastUse);
            }
        }
        return oldest;
    }

    private static bool IsUnpacked(Texture picture) => picture.Prepare() is not { IsValueCreated: false };

    private static bool IsReady(Texture texture, bool isNear) =>
        texture.Gpu is GpuTexture gpu && texture.ChangedRows.To == 0 && gpu.Anisotropy == Quality.Anisotropy && (gpu.IsWhole || !isNear && Quality.IsHurried);

    private void Bind(uint id, int place)
    {
        if (bound[place] == id) return;
        Activate(place);
        gl.BindTexture(TextureTarget.Texture2D, bound[place] = id);
    }

    /// <summary>Works at the texture's own place, so that its neighbours stay bound.</summary>
    private GpuTexture Prepare(Texture texture, int place, bool isNear)
    {
        Activate(place);
        bound[place] = 0;
        if (texture.Gpu is not GpuTexture gpu || !gpu.IsWhole || texture.ChangedRows.To > 0 && !gpu.IsMask)
        {
            if (texture.Gpu is null) drawn.Add(new WeakReference<Texture>(texture));
            texture.Gpu = null; // Or its picture wouldn't be made ready again.
            texture.Gpu = gpu = new GpuTexture(gl, trash, texture, isWhole: isNear || !Quality.IsHurried);
            newRoom -= texture.SizeInBytes;
        }
        else if (texture.ChangedRows.To > 0) gpu.Upload(gl, texture, texture.ChangedRows.From, texture.ChangedRows.To);
        else gl.BindTexture(TextureTarget.Texture2D, gpu.Id);
        gpu.Filter(gl, Quality.Anisotropy);
        texture.ChangedRows = default;
        return gpu;
    }

    private void Activate(int place) => gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.FirstTextureUnit + place);
}
