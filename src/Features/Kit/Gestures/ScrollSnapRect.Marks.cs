namespace TovraSDK;

public sealed partial class ScrollSnapRect
{
    readonly List<Image?> marks = [];
    int selected;

    /// <summary>Marks a page as the selected one, and tells so if it is another.</summary>
    public void SetPageSelection(int aPageIndex)
    {
        if (aPageIndex == selected) return;
        if (marks.Count > 0)
        {
            if (selected >= 0) Mark(selected, unselectedPage!);
            Mark(aPageIndex, selectedPage!);
        }
        OnCurrentPage(selected = aPageIndex);
    }

    void FindMarks()
    {
        marks.Clear();
        if (selectedPage is null || unselectedPage is null) return;
        if (pageSelectionIcons?.Children is not { } icons || icons.Count != pageCount)
        {
            Log.Warning("Different count of pages and selection icons - will not show page selection", this);
            return;
        }
        selected = -1;
        foreach (var icon in icons)
        {
            if (icon.Get<Image>() is null) Log.Warning($"Page selection icon at position {marks.Count} is missing Image component", this);
            marks.Add(icon.Get<Image>());
            icon.LocalScale = Vector2.One;
        }
    }

    void Mark(int page, Sprite sprite)
    {
        if (marks[page] is not { } mark) return;
        mark.Sprite = sprite;
        mark.UseNaturalSize();
    }
}
