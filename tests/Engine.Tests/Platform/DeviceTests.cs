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
            Assert.Contains(id, char.IsAsciiLetter);
            Preferences.Set("a", 1);
            Preferences.Flush();
            ClassState.Reset();
            UserFolder.Enter(folder);
            Assert.Equal((id, key, 1), (Device.Id, Device.Key, Preferences.GetInt("a")));
            Assert.True(Directory.Exists(Files.Data));
            File.WriteAllText(Path.Combine(folder, "device-id"), new string('1', 32));
            ClassState.Reset();
            UserFolder.Enter(folder);
            Assert.Contains(Device.Id, char.IsAsciiLetter);
        }
        finally
        {
            Environment.CurrentDirectory = home;
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void The_machine_tells_what_it_is()
    {
        Assert.InRange(Device.SystemMemory, 256, 1 << 24);
        Assert.NotEqual("", Device.OperatingSystem);
        Assert.NotEqual("", Device.Language);
        Device.NetworkOverride = false;
        Assert.False(Device.HasNetwork);
    }
}
