namespace Pelmora.Design;

/// <summary>Lets elements spring in one after the other, in the order in which they are read.</summary>
static class InTurn
{
    const float Apart = 0.06f, Seconds = 0.4f;

    /// <summary>Lets all that is seen of a group come.</summary>
    /// <param name="group">What holds the elements.</param>
    /// <param name="after">How long they wait.</param>
    public static void Come(SceneObject group, float after = 0)
    {
        var all = new Timeline();
        foreach (var element in group.Children)
        {
            if (!element.Active) continue;
            all.At(after, element.ScaleTo(1, Seconds, Ease.OutBack, from: 0.8f)).At(after, element.FadeTo(1, Seconds / 3, from: 0));
            after += Apart;
        }
        all.InRealTime().Play();
    }
}
