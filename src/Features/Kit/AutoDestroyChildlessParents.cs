namespace TovraSDK;

/// <summary>Removes its object as soon as nothing lies below it.</summary>
public sealed class AutoDestroyChildlessParents : Component
{
    protected override void Step()
    {
        if (Object.Children.Count == 0) Object.Destroy();
    }
}
