using System.Net;
using System.Runtime.CompilerServices;

/// <summary>Lets the tests reach this machine directly, also where the way outside leads through a proxy.</summary>
static class Direct
{
    [ModuleInitializer]
    internal static void Begin() => HttpClient.DefaultProxy = new WebProxy();
}
