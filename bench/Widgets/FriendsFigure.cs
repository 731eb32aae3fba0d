namespace Ostrelle.Bench;

/// <summary>A figure of the list of friends, for a player who has a thousand of them.</summary>
internal abstract class FriendsFigure : Figure
{
    private const float FrameTime = 1f / 60;

    public override double Measure()
    {
        Transfer.ReadsInPlace = true;
        ResourceManager.Init();
        FrameLoop.Step(FrameTime);
        var isLoaded = false;
        ResourceManager.Load("countryflags.gpak", (inEvent, _, _, _) => isLoaded |= inEvent == ResourceEvent.COMPLETE);
        while (!isLoaded) FrameLoop.Step(FrameTime);
        UserData.Load();
        new SceneObject("Friends").Add<FriendManager>();
        for (var i = 0; i < 1000; i++)
            FriendManager.AddFriend(new ZVPlayerInfo { _UUID = $"friend {i}", _BuddyCode = $"c{i}", _Name = $"Name {i}", _IsGuest = i % 7 == 0, _Country = i % 2 == 0 ? "DE" : "BR" });
        var screens = Bundle.Open(Path.Combine(ShippedData.Files, "playwithfriends.gpak"), out var error) ?? throw new InvalidOperationException(error);
        var tab = screens.Get<SceneObject>("Friends")!.Clone(WidgetRoot.Create().Object).Get<UiFriends>()!;
        for (var i = 0; i < 30; i++) FrameLoop.Step(FrameTime);
        return Measure(tab);
    }

    protected abstract double Measure(UiFriends tab);

    protected static void Scroll(UiFriends tab, float way)
    {
        tab._FriendsMenu._ScrollView.MoveBy(new Vector2(0, way));
        FrameLoop.Step(FrameTime);
    }
}

/// <summary>Until the list stands: the friends are sorted by who is there and by the matches against them.</summary>
internal sealed class FriendsFillMs : FriendsFigure
{
    public override string Name => "friends-1000-fill-ms";

    public override double Aim => 4;

    protected override double Measure(UiFriends tab) => Best(20, () =>
    {
        tab.AddFriends();
        Scroll(tab, 0);
    });
}

/// <summary>A frame in which the list moves so fast that each one brings a new row.</summary>
internal sealed class FriendsScrollMs : FriendsFigure
{
    private const int Frames = 120;

    public override string Name => "friends-1000-scroll-ms";

    public override double Aim => 1;

    protected override double Measure(UiFriends tab)
    {
        var down = true;
        return Best(10, () =>
        {
            for (var i = 0; i < Frames; i++) Scroll(tab, down ? 176 : -176);
            down = !down;
        }) / Frames;
    }
}
