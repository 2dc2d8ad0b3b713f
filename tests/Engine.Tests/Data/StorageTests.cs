namespace Engine.Tests;

public class StorageTests
{
    [Fact]
    public void A_file_is_replaced_as_a_whole_in_folders_made_for_it()
    {
        using var folder = new TestFolder();
        var path = folder["a/b/file"];
        Storage.Write(path, "a long first content"u8);
        Storage.Write(path, "second"u8);

        Assert.Equal("second", File.ReadAllText(path));
        Assert.Equal([path], Directory.GetFiles(folder["a/b"]));
    }

    [Fact]
    public void A_full_disk_leaves_the_old_file_and_ends_nothing()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has a file that is always full.");
        using var folder = new TestFolder();
        using var log = new LogRecorder();
        var path = folder["file"];
        Assert.True(Storage.Write(path, "first"u8));
        File.CreateSymbolicLink($"{path}.{Environment.ProcessId}.new", "/dev/full");
        Assert.False(Storage.Write(path, "second"u8));

        Assert.Equal("first", File.ReadAllText(path));
        Assert.Equal([path], Directory.GetFiles(folder.Path));
        Assert.StartsWith("file could not be saved: No space left", log.Lines.Single());
    }

    [Fact]
    public void A_player_can_have_a_data_folder_of_their_own()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has this variable.");
        var usual = Environment.GetEnvironmentVariable("XDG_DATA_HOME");
        Environment.SetEnvironmentVariable("XDG_DATA_HOME", "/not/there/yet");
        try
        {
            Assert.Equal("/not/there/yet/Pelmora", Storage.UsualFolder);
        }
        finally
        {
            Environment.SetEnvironmentVariable("XDG_DATA_HOME", usual);
        }
    }
}
