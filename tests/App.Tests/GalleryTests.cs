namespace Pelmora.Tests;

public class GalleryTests
{
    [Fact]
    public void Each_page_works_without_a_complaint_and_rests_out_of_view()
    {
        using var app = new Headless();
        AppScenes.AddAll();
        app.Load("gallery");
        var pages = Scenes.FindByName("Pages")!.Children.Select(place => place.Children[0]).ToList();
        var next = Scenes.FindByName("Next")!.Get<Button>()!;
        for (var i = 0; i < pages.Count; i++)
        {
            app.Run(2);
            Assert.Equal([pages[i]], pages.Where(page => page.Active));
            next.Clicked.Raise();
        }
        Assert.DoesNotContain(app.Lines, line => line.Level != LogLevel.Info && !line.Text.Contains("terms agreement dialog"));
    }
}
