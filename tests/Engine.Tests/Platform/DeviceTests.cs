/*
 * Checks the identity that a player's device shows to services, which is kept in the file
 * device-id of his folder, and what the device tells about its machine. UserFolder.Enter makes the
 * folder the current directory of the whole process, so the tests that call it remember the old
 * directory and go back before they delete anything. ClassState.Reset followed by UserFolder.Enter
 * stands for a new run of the game: what is equal afterwards has come from the disk.
 */
namespace Ostrelle.Engine.Tests;

public sealed class DeviceTests : EngineTest
{
    [Fact]
    public void The_id_stays_in_the_players_folder_and_is_no_number()
    {
        var home = Environment.CurrentDirectory;
        var folder = Directory.CreateTempSubdirectory("ostrelle").FullName;
        try
        {
            UserFolder.Enter(folder);
            var (id, key) = (Device.Id, Device.Key);
            Assert.Matches("^[0-9a-f]{32}$", id);
            Assert.Matches("^[0-9a-f]{32}$", key);
            // The pattern above would also take 32 digits; this asks for at least one letter from
            // a to f.
            Assert.Contains(id, char.IsAsciiLetter);
            Preferences.Set("a", 1);
            Preferences.Flush();
            ClassState.Reset();
            UserFolder.Enter(folder);
            Assert.Equal((id, key, 1), (Device.Id, Device.Key, Preferences.GetInt("a")));
            Assert.True(Directory.Exists(Files.Data));
            // A file with one line holds an id without a key: the id has to stay, and a key of 32
            // characters has to join it.
            File.WriteAllText(Path.Combine(folder, "device-id"), id);
            ClassState.Reset();
            UserFolder.Enter(folder);
            Assert.Equal((id, 32), (Device.Id, Device.Key.Length));
            // 32 ones fit the pattern but hold no letter, so this stored id has to give way to
            // another.
            File.WriteAllText(Path.Combine(folder, "device-id"), new string('1', 32));
            ClassState.Reset();
            UserFolder.Enter(folder);
            Assert.Contains(Device.Id, char.IsAsciiLetter);
        }
        finally
        {
            // The folder can only go once it is no longer the current directory, which Windows
            // would refuse to delete.
            Environment.CurrentDirectory = home;
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Whoever runs a service could come to all others in the player's name.</summary>
    [Fact]
    public void Each_public_service_sees_a_key_of_its_own()
    {
        const string own = "0123456789abcdef0123456789abcdef\nfedcba9876543210fedcba9876543210";
        var home = Environment.CurrentDirectory;
        var folder = Directory.CreateTempSubdirectory("ostrelle").FullName;
        var file = Path.Combine(folder, "device-id");
        try
        {
            File.WriteAllText(file, own);
            var seen = new Dictionary<string, string>();
            // Each service comes twice, the second time in reverse order, so an identity that hung
            // on the order of visits would show.
            foreach (var service in (string[])["", "first.example", "second.example", "third.example", "second.example", "first.example", ""])
            {
                ClassState.Reset();
                UserFolder.Enter(folder);
                Device.Service = service;
                var identity = $"{Device.Id}\n{Device.Key}";
                // On the first visit the default is the identity itself, which passes; on the
                // second it is compared with the one seen before.
                Assert.Equal(identity, seen.GetValueOrDefault(service, identity));
                seen[service] = identity;
            }
            // Both may know him by the key that he had for all until now.
            Assert.Equal((own, own), (seen[""], seen["first.example"]));
            // Four services make three identities, as the empty name and first.example share the
            // old one.
            Assert.Equal(3, seen.Values.Distinct().Count());
            Assert.StartsWith(own, File.ReadAllText(file));
            if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));

            // On a disk that is only read, the key that is there still serves, and a new one would be another in each run.
            File.WriteAllText(file, own);
            // A folder that has the name of the file written first makes each attempt to save
            // fail.
            Directory.CreateDirectory(file + ".new");
            // The id takes places 0 to 31 and the line break place 32, so the key begins at 33.
            foreach (var (service, key) in new[] { ("first.example", own[33..]), ("", own[33..]) })
            {
                Device.Service = service;
                Assert.Equal(key, Device.Key);
            }
            // The third line names first.example with its id and key. The old key is thereby given
            // away, and second.example gets an empty one while no new key can be stored.
            File.WriteAllText(file, own + $"\nfirst.example {own.Replace('\n', ' ')}");
            Device.Service = "second.example";
            Assert.Equal("", Device.Key);
            Assert.Null(Device.TakeNewId());
            Directory.Delete(file + ".new");

            Device.Service = "second.example";
            var (refused, ownKey) = (Device.Id, Device.Key);
            Device.TakeNewId();
            ClassState.Reset();
            UserFolder.Enter(folder);
            // No service is set yet after the restart, and there the refused id still holds: only
            // second.example got a new one.
            Assert.Equal(refused, Device.Id);
            Device.Service = "second.example";
            // For second.example the id is new but the key is the same, and the refused id still
            // counts as the device's own.
            Assert.Equal((false, ownKey, true), (Device.Id == refused, Device.Key, Device.HasId(refused)));
        }
        finally
        {
            Environment.CurrentDirectory = home;
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>His service refuses whoever comes without a key.</summary>
    [Fact]
    public void Whose_folder_cannot_be_written_has_a_key_for_this_run_and_leaves_nothing_behind()
    {
        var home = Environment.CurrentDirectory;
        var file = Path.GetTempFileName();
        try
        {
            // The path leads through a file, so no folder can be made there and another has to
            // serve until Leave.
            UserFolder.Enter(Path.Combine(file, "Ostrelle"));
            Assert.Matches("^[0-9a-f]{32}$", Device.Key);
            var folder = Environment.CurrentDirectory;
            Assert.NotEqual(home, folder);
            UserFolder.Leave();
            Assert.False(Directory.Exists(folder));
        }
        finally
        {
            Environment.CurrentDirectory = home;
            File.Delete(file);
        }
    }

    [Fact]
    public void The_machine_tells_what_it_is()
    {
        Assert.InRange(Device.SystemMemory, 256, 1 << 24);
        Assert.NotEqual("", Device.OperatingSystem);
        Assert.NotEqual("", Device.Language);
        // The override decides, whatever network the machine that runs the tests has.
        Device.NetworkOverride = false;
        Assert.False(Device.HasNetwork);
    }
}
