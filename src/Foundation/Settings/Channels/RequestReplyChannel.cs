namespace RizizeZUZ;

/// <summary>Answers the requests of a channel.</summary>
public interface IRequestResponder<TRequest, TReply>
{
    /// <summary>Answers a request later.</summary>
    Task<TReply> RequestAsync(TRequest requestData);

    /// <summary>Answers a request at once.</summary>
    TReply Request(TRequest requestData);
}

/// <summary>Links who asks with the one who answers.</summary>
public class RequestReplyChannel<TRequest, TReply> : SettingsAsset
{
    IRequestResponder<TRequest, TReply>? responder;

    IRequestResponder<TRequest, TReply> Responder => responder ?? throw new InvalidOperationException("Responder not bound");

    /// <summary>Says who answers from now on; fails while somebody else does.</summary>
    public void BindResponder(IRequestResponder<TRequest, TReply> responder)
    {
        if (this.responder is not null) throw new InvalidOperationException("Responder already bound");
        ArgumentNullException.ThrowIfNull(responder);
        this.responder = responder;
    }

    /// <summary>Ends the service of who answers now.</summary>
    public void UnbindResponder(IRequestResponder<TRequest, TReply> responder)
    {
        ArgumentNullException.ThrowIfNull(responder);
        if (Responder != responder) throw new InvalidOperationException("Responder mismatch");
        this.responder = null;
    }

    /// <summary>Asks for an answer later.</summary>
    public Task<TReply> RequestAsync(TRequest request) => Responder.RequestAsync(request);

    /// <summary>Asks for an answer at once.</summary>
    public TReply Request(TRequest request) => Responder.Request(request);
}
