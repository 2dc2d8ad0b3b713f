namespace TovraSDK;

/// <summary>Makes springing limbs of all marked objects, so that nobody has to set them up one by one.</summary>
public sealed class SpringBoneAssigner : Component
{
    /// <summary>The manager that gets the limbs.</summary>
    public required SpringManager springManager { get; init; }

    /// <inheritdoc cref="SpringBone.boneAxis"/>
    public Vector2 targetBoneAxis { get; init; } = Vector2.UnitY;

    /// <summary>Marks all below the marked objects, too; answers those that were marked before.</summary>
    public IReadOnlyList<SpringBoneInstance> GetParentInstances()
    {
        var marks = Scenes.FindAll<SpringBoneInstance>();
        foreach (var mark in marks) mark.MarkChildren();
        return marks;
    }

    /// <summary>Makes a limb of each marked object, and takes the mark away.</summary>
    public void MarkChildren()
    {
        var colliders = Scenes.FindAll<SpringCollider>();
        springManager.springBones = Scenes.FindAll<SpringBoneInstance>().ConvertAll(mark =>
        {
            mark.Destroy();
            return mark.Object.Add(new SpringBone { child = mark.Object.Children[0], boneAxis = targetBoneAxis, colliders = colliders });
        });
    }

    /// <summary>Takes all marks and limbs away.</summary>
    public void RemoveAllSprings()
    {
        springManager.springBones = [];
        foreach (var mark in Scenes.FindAll<SpringBoneInstance>()) mark.Destroy();
        foreach (var bone in Scenes.FindAll<SpringBone>()) bone.Destroy();
    }
}

/// <summary>Marks an object that is to become a springing limb.</summary>
public sealed class SpringBoneInstance : Component
{
    /// <summary>Marks all objects below this one that have something below them.</summary>
    public void MarkChildren()
    {
        foreach (var child in Object.Children)
        {
            if (child.Children.Count > 0 && child.Get<SpringBoneInstance>() is null) child.Add<SpringBoneInstance>().MarkChildren();
        }
    }
}
