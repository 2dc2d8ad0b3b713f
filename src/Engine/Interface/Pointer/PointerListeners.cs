namespace Pelmora.Engine;

// What a component can be told of the pointer, one interface each. Who wants another element to deal with an event
// calls the same method there.

/// <summary>Is told that it was pressed.</summary>
public interface IPointerDown
{
    /// <summary>The pointer went down on the element, or on something in it that doesn't listen.</summary>
    void PointerDown(Pointer pointer);
}

/// <summary>Is told that the press on it ended, wherever the pointer is by then.</summary>
public interface IPointerUp
{
    /// <summary>The pointer that was pressed on the element went up.</summary>
    void PointerUp(Pointer pointer);
}

/// <summary>Can be clicked: pressed and released on the same element, without a drag between.</summary>
public interface IClick
{
    /// <summary>It was clicked.</summary>
    void Click(Pointer pointer);
}

/// <summary>Can be dragged. A press inside becomes its drag once the pointer has moved far enough, and is no click any more.</summary>
public interface IDrag
{
    /// <summary>The pointer has moved far enough; the way up to here comes with the first <see cref="Drag"/>.</summary>
    void BeginDrag(Pointer pointer);

    /// <summary>The pointer moved on.</summary>
    void Drag(Pointer pointer);

    /// <summary>The pointer was released.</summary>
    void EndDrag(Pointer pointer);
}

/// <summary>Listens to the wheel.</summary>
public interface IWheel
{
    /// <summary>The wheel turned over the element.</summary>
    void Wheel(Pointer pointer);
}
