/*
 * Drags the shipped locker room camera round an avatar and checks where it stops. It is never
 * handed the avatar, which therefore has to be there and in place before Init.
 */
namespace Ostrelle.Game.Tests;

public sealed class LockerRoomCameraTests : GameTest
{
    /// <summary>A drag straight up used to send the camera round him without end.</summary>
    [Theory]
    [InlineData(9, 0, 165)]
    [InlineData(-9, 0, 145)]
    [InlineData(0, 9, 145)]
    public void It_goes_round_the_avatar_as_far_as_it_may(float x, float y, float end)
    {
        var avatar = new SceneObject("Avatar").Add<PlayerModelAligner>();
        avatar.Transform.Position = new Vector3(0, -300, 0);
        var camera = Bundle.Open(Path.Combine(ShippedData.Files, "main.gpak"), out _).Get<SceneObject>("LockerCamera").Clone();
        camera.SetActive(true);
        camera.Get<LockerRoomCamera>().Init();
        var distance = Vector3.Distance(camera.Transform.Position, avatar.Transform.Position);
        // Far more drags than needed to reach the limit, so the final angle shows the stop and not
        // the speed.
        for (var i = 0; i < 300; i++)
        {
            UserInput.OnDragEvent.Raise(new Vector2(x, y));
            Step();
        }
        Assert.InRange(Maths.ToEuler(camera.Transform.Rotation).Y, end - 2, end + 2);
        // Turning must not bring it nearer or farther.
        Assert.Equal(distance, Vector3.Distance(camera.Transform.Position, avatar.Transform.Position), 0.01f);
    }
}
