namespace Pelmora.Platform;

/// <summary>A named value of an analytics event: a text, a whole number or a fraction.</summary>
public readonly record struct AnalyticsParameter
{
    public AnalyticsParameter(string name, string value) => (Name, Value) = (name, value);

    public AnalyticsParameter(string name, long value) => (Name, Value) = (name, value);

    // What is no number on the wire goes as a text.
    public AnalyticsParameter(string name, double value) => (Name, Value) = (name, double.IsFinite(value) ? value : $"{value}");

    public string Name { get; }

    public object Value { get; }
}
