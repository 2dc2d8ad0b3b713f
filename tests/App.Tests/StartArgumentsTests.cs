using System.Diagnostics;
using Pelmora.Start;

namespace Pelmora.Tests;

public class StartArgumentsTests
{
    [Theory]
    [InlineData("--log push.message_id=1 action=a=b action=c", "", "push.message_id=1 action=a=b")]
    [InlineData("--link app://x push.message_id=1 action=testAction", "app://x", "")]
    [InlineData("push.message_id=1 app://x --scenario none", "app://x", "")]
    [InlineData("--link push.message_id=1", "", "")]
    [InlineData("--link", "", "")]
    public void A_start_brings_a_link_and_nothing_else_or_what_a_notification_has(string arguments, string link, string extras)
    {
        using var app = new Headless();
        new StartArguments(arguments.Split(' ')).Deliver();
        Assert.Equal((link, extras), (Links.Launch, string.Join(' ', Device.LaunchExtras.Select(pair => $"{pair.Key}={pair.Value}"))));
    }

    [Theory]
    [InlineData("--scenario")]
    [InlineData("--scenario first")]
    [InlineData("--scenario -1")]
    [InlineData("--scenario 1 --results /no/such/file")]
    [InlineData("--results file")]
    [InlineData("--data --log")]
    [InlineData("--shot nowhere 1 file.png")]
    [InlineData("--shot gallery soon file.png")]
    [InlineData("--shot gallery 1 file.png 540")]
    [InlineData("--shot gallery 1 file.png 0x960")]
    [InlineData("--other")]
    [InlineData("other")]
    public async Task What_makes_no_sense_ends_the_program_with_one_sentence(string arguments)
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Pelmora"), arguments) { RedirectStandardError = true };
        using var program = Process.Start(start)!;
        Assert.Matches(@"^[^\n]+\.\r?\n$", await program.StandardError.ReadToEndAsync());
        await program.WaitForExitAsync();
        Assert.Equal(1, program.ExitCode);
    }
}
