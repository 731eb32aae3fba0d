/*
 * Checks what a second claim to a folder gets while the first is held: nothing if the holder
 * answers its call, the folder itself if the holder lets go.
 */
namespace Ostrelle.Desktop.Tests;

public sealed class FolderClaimTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("ostrelle-claim-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task A_second_game_calls_for_the_window_of_the_first()
    {
        using var first = FolderClaim.Take(folder);
        Assert.NotNull(first);
        Assert.False(first.IsCalled());
        var second = Task.Run(() => FolderClaim.Take(folder));
        while (!first.IsCalled()) await Task.Delay(10);
        Assert.Null(await second);
        // The IsCalled that returned true has used up the call, and no other may follow.
        await Task.Delay(300);
        Assert.False(first.IsCalled());
    }

    [Fact]
    public async Task Who_starts_the_game_while_it_closes_gets_a_new_one()
    {
        var first = FolderClaim.Take(folder);
        var second = Task.Run(() => FolderClaim.Take(folder));
        // Nobody asks first.IsCalled here, so the second claim goes on waiting until Dispose frees
        // the folder.
        await Task.Delay(500);
        Assert.False(second.IsCompleted);
        first!.Dispose();
        using var next = await second;
        Assert.NotNull(next);
        Assert.False(next.IsCalled());
    }
}
