namespace Ostrelle.Game.Tests;

/// <summary>Portraits of avatars. Without a window their pictures are clear, but they come.</summary>
public sealed class AvPhotoTests : GameTest
{
    private readonly AvPhotoManager photographer;
    private readonly List<Texture> pictures = [];

    public AvPhotoTests()
    {
        var scenes = Bundle.Open(Path.Combine(ShippedData.Files, "main.gpak"), out _);
        photographer = scenes.Get<SceneObject>("Photographer").Clone().Get<AvPhotoManager>();
    }

    [Fact]
    public void Two_requests_of_one_frame_give_two_pictures_and_the_model_stands_as_before()
    {
        var model = new Sitter { pCurrentPositionMode = PositionMode.Home };
        model.pGameObject.Transform.Position = new Vector3(3, 1, 2);
        photographer.TakeAvatarPic(model, pictures.Add);
        photographer.TakeAvatarPic(model, pictures.Add);
        Step();
        // One picture is finished after the first frame, so the second request has to wait its
        // turn instead of sharing the model.
        Assert.Single(pictures);
        Step(3);
        Assert.Equal((2, 256), (pictures.Count, pictures[1].Width));
        Assert.Equal(new Vector3(3, 1, 2), model.pGameObject.Transform.Position);
        // One entry for each picture: the model is put back into its earlier mode after both.
        Assert.Equal([PositionMode.Home, PositionMode.Home], model.Placed);
    }

    /// <summary>Such a picture used to keep all later ones waiting, and with them whoever wanted to leave the locker room.</summary>
    [Fact]
    public void A_model_that_goes_in_the_middle_ends_its_picture_only()
    {
        var model = new Sitter();
        photographer.TakeAvatarPic(model, pictures.Add);
        // The first request is already under way here, while the next one is made for a model that
        // no longer exists.
        model.pGameObject.DestroyNow();
        photographer.TakeAvatarPic(model, pictures.Add);
        photographer.TakeAvatarPic(new Sitter(), pictures.Add);
        Step(5);
        // The callback comes for the lost model too, with a texture that converts to false. False
        // sorts before true, so the check counts two empty pictures and one real one, whatever
        // order they came in.
        Assert.Equal([false, false, true], pictures.Select(static p => (bool)p).Order());
    }

    [Fact]
    public void Whoever_was_placed_elsewhere_meanwhile_stays_there()
    {
        var model = new Sitter { pCurrentPositionMode = PositionMode.LockerRoom };
        photographer.TakeAvatarPic(model, pictures.Add);
        model.pCurrentPositionMode = PositionMode.Home;
        model.pGameObject.Transform.Position = Vector3.UnitX;
        Step(3);
        Assert.Single(pictures);
        Assert.Equal(Vector3.UnitX, model.pGameObject.Transform.Position);
        // Putting him back into the remembered mode would undo the change made while the picture
        // was under way.
        Assert.DoesNotContain(PositionMode.LockerRoom, model.Placed);
    }

    /// <summary>The menu opened while the picture was taken, and for friends and on the menu the player was an empty frame from then on.</summary>
    [Fact]
    public void Nobody_is_photographed_while_he_stands_elsewhere()
    {
        var model = new Sitter();
        photographer.TakeAvatarPic(model, pictures.Add);
        model.pGameObject.Transform.Position = Vector3.UnitX;
        Step();
        // The model was moved after the request, so the first frame delivers nothing, and the
        // picture comes one frame later.
        Assert.Empty(pictures);
        Step();
        Assert.True(Assert.Single(pictures));
        Assert.Equal(Vector3.UnitX, model.pGameObject.Transform.Position);
    }

    /// <summary>
    /// Records the requested modes without acting on them, so pCurrentPositionMode changes only
    /// when a test sets it.
    /// </summary>
    private sealed class Sitter : IAligner
    {
        public List<PositionMode> Placed { get; } = [];

        public PositionMode pCurrentPositionMode { get; set; }

        public SceneObject pGameObject { get; } = new("Model");

        public void SetPositionMode(PositionMode mode) => Placed.Add(mode);

        public void PlayAnimation(string clipName) { }

        public void PlayIdleAnimation() { }

        public void StopAnimation() { }
    }
}
