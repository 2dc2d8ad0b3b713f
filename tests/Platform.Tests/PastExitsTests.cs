/*
 * Checks the marks that runs leave in a folder: Watch puts one there for this process, the app's
 * end removes it, and Read reports those of other runs.
 */
namespace Platform.Tests;

public class PastExitsTests
{
    [Fact]
    public void Only_runs_that_did_not_come_to_their_end_leave_a_mark()
    {
        // A process id that no running process is expected to have.
        const int Dead = int.MaxValue;
        var folder = Directory.CreateTempSubdirectory("pelmora-");
        string Mark(int process) => Path.Combine(folder.FullName, "runs", $"{process}");
        using (new Headless(storage: folder.FullName))
        {
            Assert.Empty(PastExits.Read());
            PastExits.Watch();
            File.Create(Mark(Dead)).Dispose();
            // The name isn't a plain number, so Read has to pass it over.
            File.Create(Mark(0) + ".txt").Dispose();
            Assert.Equal([new(4, null, Dead)], PastExits.Read());
            Assert.True(File.Exists(Mark(Environment.ProcessId)));
        }
        Assert.False(File.Exists(Mark(Environment.ProcessId)));
        folder.Delete(recursive: true);
    }
}
