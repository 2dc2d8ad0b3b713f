using System.Diagnostics.CodeAnalysis;

namespace Pelmora.Engine;

/// <summary>
/// What an object can do. Callbacks come in this order: created, enabled, started, steps, disabled, destroyed;
/// an exception in one is logged and ends only that callback.
/// </summary>
[DynamicallyAccessedMembers(Hooks.Needed)]
public abstract class Component : IMortal
{
    readonly Hook overrides;
    Hook joined;
    bool created, creating;
    Vector2 toldSize;
    CancellationTokenSource? life;

    /// <summary>Makes a component that does nothing until its object comes alive in a scene.</summary>
    protected Component() => overrides = Hooks.Of(GetType());

    /// <summary>The object to which the component belongs.</summary>
    public SceneObject Object { get; internal set; } = null!;

    /// <summary>The component's own switch; its object has another.</summary>
    public bool Active
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Settle();
        }
    } = true;

    /// <summary>Whether the component takes part: created, switched on, and its object active in a scene.</summary>
    public bool IsRunning { get; private set; }

    public bool IsDestroyed { get; private set; }

    internal bool IsDoomed { get; set; }

    /// <summary>Called once, inside the call that brings the object to life, after all authored fields are set.</summary>
    protected virtual void Created() { }

    /// <summary>Called each time the component begins to take part, inside the call that causes it.</summary>
    protected virtual void Enabled() { }

    /// <summary>Called once, before the first step and never inside the call that made the component.</summary>
    protected virtual void Started() { }

    /// <summary>Called every frame.</summary>
    protected virtual void Step() { }

    /// <summary>Called every frame after all steps, routines and motion.</summary>
    protected virtual void LateStep() { }

    /// <summary>Called each time the component ceases to take part; always before <see cref="Destroyed"/>.</summary>
    protected virtual void Disabled() { }

    /// <summary>Called at the end of the component, if it was ever created.</summary>
    protected virtual void Destroyed() { }

    /// <summary>Called when the object's <see cref="SceneObject.Area"/> has another size.</summary>
    protected virtual void Resized() { }

    /// <summary>Called when the object, or one above it, has another parent.</summary>
    protected virtual void ParentChanged() { }

    /// <summary>
    /// Called when the object stands still because the application pauses or an ad covers it (true), and when it goes on (false).
    /// </summary>
    protected virtual void AppPaused(bool paused) { }

    /// <summary>Called when the window gains (true) or loses the keyboard.</summary>
    protected virtual void AppFocused(bool focused) { }

    /// <summary>Called when the application is about to end.</summary>
    protected virtual void AppQuitting() { }

    /// <summary>Called when a solid contact of this object's colliders begins.</summary>
    protected virtual void Touched(Contact contact) { }

    /// <summary>Called when a contact with a trigger begins.</summary>
    protected virtual void Entered(Contact contact) { }

    /// <summary>The component's place among those that start together: lower numbers start first.</summary>
    protected internal virtual int StartOrder => 0;

    /// <summary>"Type of object", as log lines name it.</summary>
    public override string ToString() => $"{GetType().Name} of {Object?.Name ?? "no object"}";

    internal bool IsStarted { get; private set; }

    internal bool Overrides(Hook hook) => (overrides & hook) != 0;

    /// <summary>Called when the component has got an object, which may still be inert.</summary>
    internal virtual void Attached() { }

    /// <summary>Brings the callbacks in line with the switches as they stand now; calling it twice changes nothing.</summary>
    internal void Settle()
    {
        if (IsDestroyed || creating || Object is null) return;
        if (Object.ActiveInScene && !created && !IsDoomed)
        {
            created = creating = true;
            Call(Hook.Created);
            creating = false;
        }
        var run = created && Active && Object.ActiveInScene && !IsDestroyed;
        if (run && !IsRunning && !IsDoomed && !Object.IsDoomed)
        {
            IsRunning = true;
            if (IsStarted) Phases.Join(this);
            else Phases.Starting.Join(this);
            Call(Hook.Enabled);
        }
        else if (!run && IsRunning)
        {
            IsRunning = false;
            Call(Hook.Disabled);
        }
    }

    internal void Start()
    {
        IsStarted = true;
        Phases.Join(this);
        Call(Hook.Started);
    }

    /// <summary>Ends the component: disabled, destroyed, gone. Its object has to forget it unless that ends too.</summary>
    internal void Bury()
    {
        IsDoomed = true;
        if (IsRunning)
        {
            IsRunning = false;
            Call(Hook.Disabled);
        }
        if (created)
        {
            created = false;
            Call(Hook.Destroyed);
        }
        IsDestroyed = true;
        life?.End(this);
    }

    internal bool TryJoin(Hook phase)
    {
        if ((joined & phase) != 0) return false;
        joined |= phase;
        return true;
    }

    internal void Leave(Hook phase) => joined &= ~phase;

    internal void Call(Hook hook, bool value = false)
    {
        if (!Overrides(hook)) return;
        try
        {
            switch (hook)
            {
                case Hook.Created: Created(); break;
                case Hook.Enabled: Enabled(); break;
                case Hook.Started: Started(); break;
                case Hook.Step: Step(); break;
                case Hook.LateStep: LateStep(); break;
                case Hook.Disabled: Disabled(); break;
                case Hook.Destroyed: Destroyed(); break;
                case Hook.Resized: TellSize(); break;
                case Hook.ParentChanged: ParentChanged(); break;
                case Hook.AppPaused: AppPaused(value); break;
                case Hook.AppFocused: AppFocused(value); break;
                case Hook.AppQuitting: AppQuitting(); break;
            }
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }

    /// <summary>Tells the component of a contact, solid or with a trigger.</summary>
    internal void Tell(Contact contact, bool solid)
    {
        try
        {
            if (solid) Touched(contact);
            else Entered(contact);
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }

    void TellSize()
    {
        if (Object.Area is not { } area || area.Size == toldSize) return;
        toldSize = area.Size;
        Resized();
    }

    // What any component can do.

    /// <summary>A token that ends with the component, also when it was never active.</summary>
    public CancellationToken Life
    {
        get
        {
            if (life is null)
            {
                life = new();
                if (IsDestroyed) life.Cancel();
            }
            return life.Token;
        }
    }

    /// <summary>Starts a frame routine; it runs up to its first wait at once. It ends with the component, or when the object is switched off.</summary>
    public Routine Run(IEnumerator<Wait> routine) => Routines.Start(this, routine);

    /// <summary>Calls a method once after some game time.</summary>
    public Routine After(float seconds, Action call) => Run(Repeat(seconds, null, call));

    /// <summary>
    /// Calls a method again and again, the first time after one interval. It rests while the object is switched off, and ends with the
    /// component only.
    /// </summary>
    public Routine Every(float seconds, Action call) => Routines.Start(this, Repeat(seconds, seconds, call), rests: true);

    /// <inheritdoc cref="SceneObject.Get{T}"/>
    public T? Get<T>() where T : class => Object.Get<T>();

    /// <inheritdoc cref="Search.GetInChildren{T}"/>
    public T? GetInChildren<T>(bool inactiveToo = false) where T : class => Object.GetInChildren<T>(inactiveToo);

    /// <inheritdoc cref="Search.GetInParents{T}"/>
    public T? GetInParents<T>(bool inactiveToo = false) where T : class => Object.GetInParents<T>(inactiveToo);

    /// <summary>Removes this component only, at the end of the frame's steps.</summary>
    public void Destroy()
    {
        if (IsDestroyed || IsDoomed) return;
        IsDoomed = true;
        Doomed.Add(this, 0);
    }

    /// <summary>Removes this component only, at once.</summary>
    public void DestroyNow()
    {
        Bury();
        Object?.Forget(this);
    }

    IEnumerator<Wait> Repeat(float first, float? interval, Action call)
    {
        yield return Wait.Seconds(first);
        while (true)
        {
            try { call(); }
            catch (Exception error) { Log.Exception(error, this); }
            if (interval is not { } seconds) break;
            yield return Wait.Seconds(seconds);
        }
    }
}
