namespace Pelmora.Engine;

// What a component can be told of the pointer, one interface each. Who wants another element to deal with an event
// calls the same method there.

/// <summary>Is told when its element is pressed.</summary>
public interface IPointerDown
{
    /// <summary>The pointer went down on the element, or on something in it that doesn't listen.</summary>
    void PointerDown(Pointer pointer);
}

/// <summary>
/// Is told when the press on its element ends: with a release, wherever the pointer is by then, or because it became the drag of
/// another element.
/// </summary>
public interface IPointerUp
{
    /// <summary>The press on the element has ended.</summary>
    void PointerUp(Pointer pointer);
}

/// <summary>Can be clicked: pressed and released on the same element, without a drag between.</summary>
public interface IClick
{
    /// <summary>The element was clicked.</summary>
    void Click(Pointer pointer);
}

/// <summary>Can be dragged. A press inside becomes its drag once the pointer has moved far enough, and is no click any more.</summary>
public interface IDrag
{
    /// <summary>The drag begins: the pointer has moved far enough. The way up to here comes with the first <see cref="Drag"/>.</summary>
    void BeginDrag(Pointer pointer);

    /// <summary>The pointer moved on in the drag.</summary>
    void Drag(Pointer pointer);

    /// <summary>The drag has ended.</summary>
    void EndDrag(Pointer pointer);
}

/// <summary>Listens to the wheel.</summary>
public interface IWheel
{
    /// <summary>The wheel turned over the element.</summary>
    void Wheel(Pointer pointer);
}
