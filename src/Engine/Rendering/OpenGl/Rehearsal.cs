using System.Diagnostics;

namespace Ostrelle.Engine;

/// <summary>Draws what is about to be seen, tiny and out of sight, so that the driver has it ready when the cover goes.</summary>
internal sealed class Rehearsal(
    WorldPainter painter, ViewPainter views, CanvasPainter canvasPainter, TextureStore textures, PictureBuffers pictures, ShaderStore shaders, DrawingPace pace)
{
    private const int StageSize = 16;

    /// <summary>In bytes, what the driver takes for the first pictures of a new world.</summary>
    private const int FirstRoomSize = 40 << 20;

    /// <summary>A film shows more and more of it.</summary>
    private static readonly TimeSpan firstLooks = TimeSpan.FromSeconds(10);

    private readonly Queue<(Camera Camera, SceneObject?[] Hidden, Action Then)> waiting = [];
    private PictureBuffer? stage;
    private Step step;
    private LibraryMemory.LaidRoom firstRoom;
    private long shown;

    /// <summary>What is still hidden, or yet to be copied, and will need a shader of its own: the first goal must not wait for its confetti.</summary>
    private List<Renderer> newcomers = [];

    /// <summary>How many shadows and things of the first camera have been drawn; none before their pictures are on their way to the card.</summary>
    private (int Shadows, int Things)? drawn;

    private enum Step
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

    public bool IsOver => step == Step.Over;

    public void Add(Camera camera, SceneObject?[] hidden, Action then) => waiting.Enqueue((camera, hidden, then));

    /// <summary>Does a frame's share.</summary>
    /// <returns>Whether the game has just opened what was made ready: that is enough for a frame.</returns>
    public bool GoOn()
    {
        if (IsOver)
        {
            step = Step.Drawing;
            Quality.ShowComing();
            pace.ForgetWorld();
            shown = Stopwatch.GetTimestamp();
            return true;
        }
        if (!waiting.TryPeek(out var next) || !GoOn(next.Camera, next.Hidden)) return false;
        waiting.Dequeue();
        drawn = null;
        newcomers = [];
        Notices.Add(next.Then);
        step = Step.Over;
        return false;
    }

    /// <summary>Called after each frame with a picture.</summary>
    public void EndFrame()
    {
        if (step == Step.Drawing && Stopwatch.GetElapsedTime(shown) > firstLooks) LetGoOfFirstRoom();
    }

    /// <returns>Whether all is done.</returns>
    private bool GoOn(Camera camera, SceneObject?[] hidden)
    {
        switch (step)
        {
            case Step.Drawing:
                if (camera && !DrawPart(camera, hidden) || !DrawCanvases()) return false;
                if (waiting.Count > 1) return true;
                step = Step.Closing;
                return false;
            case Step.Closing:
                stage?.Dispose();
                stage = null;
                painter.RehearseScreen();
                step = Step.Clearing;
                return false;
            case Step.Clearing:
                LetGoOfFirstRoom();
                painter.WantsRoom = true;
                step = Step.MakingRoom;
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

    /// <summary>The driver prepares shaders for the very kind of picture that they draw into.</summary>
    private PictureBuffer FindStage() => stage ??= pictures.New(StageSize, StageSize, pictures.Samples);

    /// <returns>Whether nothing is left to draw.</returns>
    private bool DrawCanvases()
    {
        if (!Quality.IsHurried) return true;
        FindStage().Bind(isFlat: true);
        textures.Forget();
        return canvasPainter.Rehearse(FindStage(), pace.Share);
    }

    /// <returns>Whether nothing is left to draw.</returns>
    private bool DrawPart(Camera camera, SceneObject?[] hidden)
    {
        if (drawn is not null && textures.IsSending) return false;
        List<Renderer> cast = [.. RenderWorld.Renderers.Where(camera.LooksAt)];
        foreach (var tree in hidden)
            if (tree) cast.AddRange(tree.GetAllInChildren<Renderer>(includeInactive: true).Except(cast));
        shaders.Level = Quality.Coming;
        if (drawn is null) newcomers = FindNewcomers(camera, cast);
        // Without it the driver would compile for another kind of picture in its place.
        views.FitShadowMap();
        cast.AddRange(newcomers.Where(static renderer => renderer && !renderer.IsOn));
        views.Prepare(camera, cast);
        if (drawn is not { } done)
        {
            views.SendPictures();
            drawn = (0, 0);
            return false;
        }
        var isOver = views.IssueSome(camera, FindStage(), ref done, pace.Share);
        drawn = done;
        return isOver;
    }

    /// <summary>One for each shader that the camera may see and nothing has been drawn with, nor will be with the cast.</summary>
    private List<Renderer> FindNewcomers(Camera camera, List<Renderer> cast)
    {
        HashSet<(SurfaceShader, ShaderForm, QualityLevel?)> known = [.. shaders.Keys];
        foreach (var renderer in cast) AddNew(renderer);
        var hidden = Scenes.FindAll<Renderer>(includeInactive: true);
        foreach (var template in Bundle.FindTemplates()) hidden.AddRange(template.GetAllInChildren<Renderer>(includeInactive: true));
        return hidden.FindAll(renderer => camera.LooksAt(renderer) && AddNew(renderer));

        bool AddNew(Renderer renderer)
        {
            var before = known.Count;
            var form = ShaderStore.FormOf(renderer, renderer.DrawnMesh);
            foreach (var material in renderer.MaterialList)
            {
                if (!material) continue;
                known.Add(shaders.KeyOf(material.Surface, form));
                if (renderer.CastsShadows && material.Surface.CastsShadow) known.Add(shaders.KeyOf(material.Surface, form | ShaderForm.Shadow));
            }
            return known.Count > before;
        }
    }
}
