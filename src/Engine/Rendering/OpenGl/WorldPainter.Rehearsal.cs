using System.Diagnostics;

namespace Ostrelle.Engine;

/// <summary>Draws what is about to be seen, tiny and out of sight, so that the driver has it ready when the cover goes.</summary>
internal sealed partial class WorldPainter
{
    private const int StageSize = 16;

    /// <summary>In bytes, what the driver takes for the first pictures of a new world.</summary>
    private const int FirstRoomSize = 40 << 20;

    /// <summary>A film shows more and more of it.</summary>
    private static readonly TimeSpan firstLooks = TimeSpan.FromSeconds(10);

    /// <summary>What a frame that is seen gives to it at most, as long as no single thing takes longer.</summary>
    private static readonly TimeSpan rehearsalShare = TimeSpan.FromMilliseconds(12);

    /// <summary>For things that get their mesh only when they wake.</summary>
    private readonly Mesh standIn = Primitives.Plane();

    private readonly Queue<(Camera Camera, SceneObject?[] Hidden, Action Then)> rehearsals = [];
    private PictureBuffer? stage;

    private Rehearsal rehearsal;

    private LibraryMemory.LaidRoom firstRoom;
    private long shown;

    /// <summary>What is still hidden, or yet to be copied, and will need a shader of its own: the first goal must not wait for its confetti.</summary>
    private List<Renderer> newcomers = [];

    /// <summary>How many shadows and things of the first camera have been drawn; none before their pictures are on their way to the card.</summary>
    private (int Shadows, int Things)? rehearsed;

    private TimeSpan RehearsalShare => PictureLife > rehearsalShare ? PictureLife : rehearsalShare;

    public void Rehearse(Camera camera, SceneObject?[] hidden, Action then) => rehearsals.Enqueue((camera, hidden, then));

    /// <returns>Whether the game has just opened what was made ready: that is enough for a frame.</returns>
    private bool RehearsePart()
    {
        if (rehearsal == Rehearsal.Over)
        {
            rehearsal = Rehearsal.Drawing;
            Quality.ShowComing();
            seenBy = null;
            shown = Stopwatch.GetTimestamp();
            return true;
        }
        if (!rehearsals.TryPeek(out var next) || !IsReady(next.Camera, next.Hidden)) return false;
        rehearsals.Dequeue();
        rehearsed = null;
        newcomers = [];
        Notices.Add(next.Then);
        rehearsal = Rehearsal.Over;
        return false;
    }

    /// <summary>Goes on with what is to be done, and tells whether that was all.</summary>
    private bool IsReady(Camera camera, SceneObject?[] hidden)
    {
        switch (rehearsal)
        {
            case Rehearsal.Drawing:
                if (camera && !DrawPart(camera, hidden) || !RehearseCanvases()) return false;
                if (rehearsals.Count > 1) return true;
                rehearsal = Rehearsal.Closing;
                return false;
            case Rehearsal.Closing:
                CloseStage();
                rehearsal = Rehearsal.Clearing;
                return false;
            case Rehearsal.Clearing:
                LetGoOfFirstRoom();
                wantsRoom = true;
                rehearsal = Rehearsal.MakingRoom;
                return false;
            default:
                if (firstRoom == default) firstRoom = LibraryMemory.Lay(FirstRoomSize, isBeside: true);
                return firstRoom.IsFilled;
        }
    }

    private void LetGoOfFirstRoom()
    {
        firstRoom.Dispose();
        firstRoom = default;
    }

    private bool RehearseCanvases()
    {
        if (!Quality.IsHurried) return true;
        stage ??= pictures.New(StageSize, StageSize, Samples);
        stage.Bind(isFlat: true);
        textures.Forget();
        return canvasPainter.Rehearse(stage, RehearsalShare);
    }

    private void CloseStage()
    {
        stage?.Dispose();
        stage = null;
        world ??= FitWorld();
        // The frame itself is drawn over it.
        Polish();
        layers.Rehearse(Picture);
    }

    /// <summary>True when nothing is left to draw.</summary>
    private bool DrawPart(Camera camera, SceneObject?[] hidden)
    {
        if (rehearsed is not null && textures.IsSending) return false;
        List<Renderer> cast = [.. RenderWorld.Renderers.Where(camera.LooksAt)];
        foreach (var tree in hidden)
            if (tree) cast.AddRange(tree.GetAllInChildren<Renderer>(includeInactive: true).Except(cast));
        level = Quality.Coming;
        if (rehearsed is null) newcomers = FindNewcomers(camera, cast);
        // Without it the driver would compile for another kind of picture in its place.
        FitShadowMap();
        cast.AddRange(newcomers.Where(static renderer => renderer && !renderer.IsOn));
        Prepare(camera, cast);
        if (rehearsed is not var (shadowCount, count))
        {
            SendPictures();
            rehearsed = (0, 0);
            return false;
        }
        var start = Stopwatch.GetTimestamp();
        textures.Forget();
        if (CastsShadows)
        {
            BeginShadows(shadowMap!);
            shadowCount = DrawFrom(shadowCount, shadows, shadowDraws, ShaderForm.Shadow, start);
            EndShadows();
        }
        // The driver prepares shaders for the very kind of picture that they draw into.
        stage ??= pictures.New(StageSize, StageSize, Samples);
        BeginView(camera, stage, isFlat: false);
        count = DrawFrom(count, view, viewDraws, ShaderForm.Plain, start);
        rehearsed = (shadowCount, count);
        if (count < view.Count || (CastsShadows && shadowCount < shadows.Count)) return false;
        if (camera.Clear == ClearMode.Sky && Atmosphere.Current.Sky is { } sky) DrawBackdrop(sky);
        return true;
    }

    /// <summary>One thing may have five large ones, too many for a frame.</summary>
    private void SendPictures()
    {
        HashSet<Material> materials = [];
        foreach (ref readonly var item in view.Items)
            if (materials.Add(item.Material))
                foreach (var picture in item.Material.Pictures)
                    if (picture.Gpu is null) _ = textures.Send(picture, isNear: false);
    }

    /// <summary>One for each shader that the camera may see and nothing has been drawn with, nor will be with the cast.</summary>
    private List<Renderer> FindNewcomers(Camera camera, List<Renderer> cast)
    {
        HashSet<(SurfaceShader, ShaderForm, QualityLevel?)> known = [.. programs.Keys];
        foreach (var renderer in cast) AddNew(renderer);
        var hidden = Scenes.FindAll<Renderer>(includeInactive: true);
        foreach (var template in Bundle.FindTemplates()) hidden.AddRange(template.GetAllInChildren<Renderer>(includeInactive: true));
        return hidden.FindAll(renderer => camera.LooksAt(renderer) && AddNew(renderer));

        bool AddNew(Renderer renderer)
        {
            var before = known.Count;
            var form = FormOf(renderer, renderer.DrawnMesh);
            foreach (var material in renderer.MaterialList)
            {
                if (!material) continue;
                known.Add(KeyOf(material.Surface, form));
                if (renderer.CastsShadows && material.Surface.CastsShadow) known.Add(KeyOf(material.Surface, form | ShaderForm.Shadow));
            }
            return known.Count > before;
        }
    }

    private enum Rehearsal
    {
        Drawing,

        /// <summary>What is done with the whole picture takes as long as a part of the drawing.</summary>
        Closing,

        /// <summary>What loading has left goes in a frame of its own.</summary>
        Clearing,

        /// <summary>The old world goes on meanwhile.</summary>
        MakingRoom,

        /// <summary>Who has waited hears of it in the next frame.</summary>
        Over,
    }

    /// <summary>
    /// Goes on behind those that have been drawn until the time is over, and tells how far it has come: by one at least, or a slow machine
    /// would never get there.
    /// </summary>
    private int DrawFrom(int first, DrawList list, DrawCall[] draws, ShaderForm form, long start)
    {
        for (var i = 0; i < list.Count; i += draws[i].Copies)
        {
            if (i < first) continue;
            DrawItems(list, i, i + draws[i].Copies, draws, form);
            if (Stopwatch.GetElapsedTime(start) > RehearsalShare) return i + draws[i].Copies;
        }
        return list.Count;
    }
}
