namespace Engine.Tests;

public class TextBlockTests
{
    [Fact]
    public void Marks_take_no_room_and_unknown_ones_are_text()
    {
        float Width(string text, bool marked = true, bool bold = false) => new TextBlock { Text = text, Marked = marked, Bold = bold }.Measure().X;

        Assert.Equal(Width("Win 50 now"), Width("Win <color=#FFD24A>50</color> now"), 0.01f);
        Assert.Equal(Width("Win", bold: true), Width("<b>Win</b>"), 0.01f);
        Assert.NotEqual(Width("Win"), Width("<b>Win</b>"));
        Assert.Equal(Width("1 <2> 3", marked: false), Width("1 <2> 3"));
        Assert.True(Width("<b>Win</b>", marked: false) > Width("<b>Win</b>") * 2);
    }

    [Fact]
    public void Colours_hold_for_their_part_only()
    {
        var pieces = new TextBlock { Text = "a<color=red>b<color=#00FF00>c</color>d</color>e" }.Pieces;
        Assert.Equal([null, Pixels.Red, Pixels.Green, Pixels.Red, null], pieces.Select(piece => piece.Color));
    }

    [Theory]
    [InlineData("one two three", "one |two |three")]
    [InlineData("one-two three", "one-|two |three")]
    [InlineData("a\n\nb", "a||b")]
    [InlineData("unbreakable", "unbre|akable")]
    [InlineData("a://b?c=defgh", "a://b?|c=|defgh")]
    [InlineData("日本語日本語", "日本|語日|本語")]
    public void Lines_end_where_the_width_does(string text, string lines)
    {
        var width = text[0] == '日' ? new TextBlock { Text = "日本", Size = 10 }.Measure().X + 1 : 31; // Which font has these letters depends on the machine.
        var block = new TextBlock { Text = text, Size = 10, Wraps = true, Box = new(width, 0) };
        var starts = Enumerable.Range(0, text.Length).Where(i => i > 0 && block.Caret(i).Y < block.Caret(i - 1).Y);
        var found = text;
        foreach (var start in starts.Reverse()) found = found.Insert(start, "|");
        Assert.Equal(lines, found.Replace("\n|", "|"));
    }

    [Fact]
    public void Best_fit_shrinks_only_as_far_as_needed()
    {
        var text = new TextBlock { Text = "A rather long caption", Size = 60, SmallestSize = 10, Box = new(300, 80) };
        var whole = new TextBlock { Size = 60 }.Caret(0).Height;
        float Shrinking() => text.Caret(0).Height / whole;
        Assert.InRange(Shrinking() * text.Measure().X, 290, 300);

        text.Wraps = true;
        var wrapped = Shrinking();
        text.Box = new(3000, 80);
        Assert.Equal((1, true), (Shrinking(), wrapped is > 0.5f and < 1));

        text.Box = new(100, 1000);
        Assert.Equal("caption".Length, text.Text.Length - text.IndexAt(default));
    }

    [Fact]
    public void The_caret_goes_by_whole_letters()
    {
        const string text = "fi🔪e\u0301x";
        var block = new TextBlock { Text = text, Size = 20, Box = new(400, 30), Align = Align.Left };
        List<int> places = [0];
        while (places[^1] < text.Length) places.Add(TextBlock.Next(text, places[^1]));

        Assert.Equal([0, 1, 2, 4, 6, 7], places);
        Assert.Equal(places, places.Select(place => block.IndexAt(block.Caret(place).Center)));
        Assert.Equal(places[..^1], places[1..].Select(place => TextBlock.Previous(text, place)));
        Assert.True(places.Zip(places[1..]).All(pair => block.Caret(pair.First).X < block.Caret(pair.Second).X));
        Assert.Equal(block.Measure().X, block.Caret(text.Length).X, 0.01f);
    }

    [Theory]
    [InlineData("שלום, עולם!", "םלוע ,םולש!")]
    [InlineData("דוד (כהן)", ")ןהכ( דוד")]
    [InlineData("דוד 12:30 כהן", "ןהכ 12:30 דוד")]
    [InlineData("a דוד-כהן (b) 5%", "a ןהכ-דוד (b) 5%")]
    [InlineData("<b>דוד</b>, כהן", "ןהכ ,דוד")]
    [InlineData("דוד\nכהן a", "דוד|ןהכ a")]
    [InlineData("שלום עולם טוב", "םולש |םלוע |בוט")]
    public void Words_from_the_right_stand_in_their_order(string text, string seen)
    {
        var block = new TextBlock { Text = text, Size = 20, Wraps = true, Box = new(text.EndsWith("טוב") ? 60 : 400, 100), Align = Align.Left };
        var glyphs = new List<Glyph>();
        TextShaper.Shape(text, bold: false, marked: true, glyphs);
        var lines = glyphs.Where(glyph => !glyph.EndsLine).GroupBy(glyph => block.Caret(glyph.Index).Y)
            .Select(line => string.Concat(line.OrderBy(glyph => block.Covered(glyph.Index, glyph.Index + 1)[0].Left).Select(glyph => glyph.Character)));
        Assert.Equal(seen, string.Join('|', lines));
    }

    [Fact]
    public void Letters_join_and_brackets_turn_whatever_marks_are_between()
    {
        static ushort[] Shapes(string text)
        {
            var glyphs = new List<Glyph>();
            TextShaper.Shape(text, bold: false, marked: true, glyphs);
            return [.. glyphs.Select(glyph => glyph.Shape)];
        }
        Assert.Equal(Shapes("محمد"), Shapes("مح<color=red>م</color>د"));
        Assert.NotEqual(Shapes("محمد"), "محمد".SelectMany(letter => Shapes($"{letter}")));
        Assert.Equal(Shapes(")("), Shapes("א(ב)")[1..].Where((_, i) => i != 1));
    }

    [Fact]
    public void A_place_is_found_and_covered_where_it_is_seen()
    {
        const string text = "ab שלום cd";
        var block = new TextBlock { Text = text, Size = 20, Box = new(400, 30), Align = Align.Left };
        for (var i = 0; i < text.Length; i++) Assert.Equal(i is 7 ? 3 : i, block.IndexAt(block.Caret(i).Center)); // Both ends of the word lie there.

        Assert.Equal((0, block.Measure().X), Assert.Single(block.Covered(0, text.Length)));
        Assert.Equal((2, (block.Caret(5).X, block.Caret(3).X)), (block.Covered(1, 5).Count, block.Covered(1, 5)[^1]));

        block.Text = "a👍🏽b";
        var (before, after) = (block.Caret(1).Center, block.Caret(5).Center);
        Assert.Equal((1, 5), (block.IndexAt(Vector2.Lerp(before, after, 0.4f)), block.IndexAt(Vector2.Lerp(before, after, 0.6f))));
    }

    [Fact]
    public void Text_is_painted_in_its_box()
    {
        var block = new TextBlock { Text = "Ж♥", Size = 20, Box = new(60, 40), Align = Align.BottomRight };
        var picture = Texture.Draw(60, 40, painter => painter.Text(block, default, Color.White));

        Assert.Contains('W', picture.Row(10));
        Assert.All([picture.Row(10)[..20], picture.Row(30)], row => Assert.DoesNotContain('W', row));
    }
}
