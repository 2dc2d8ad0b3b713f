namespace RizizeZUZ;

/// <summary>Disposes several things in order: all of them, even when some fail; then the failures come as one.</summary>
public sealed class CompositeDisposable(params IDisposable?[] disposables) : IDisposable
{
    public void Dispose()
    {
        List<Exception> failures = [];
        foreach (var thing in disposables)
        {
            try { thing?.Dispose(); }
            catch (Exception e) { failures.Add(e); }
        }
        if (failures.Count > 0) throw new AggregateException(failures);
    }
}
