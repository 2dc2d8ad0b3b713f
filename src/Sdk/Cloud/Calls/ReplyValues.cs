using System.Globalization;

namespace TovraSDK;

/// <summary>
/// How single values are read from a reply of the back end. A missing key reads as null. Whole numbers arrive as long and
/// fractions as double; what converts takes either.
/// </summary>
public static class ReplyValues
{
    static readonly CultureInfo format = CultureInfo.InvariantCulture;

    extension(IReadOnlyDictionary<string, object?> data)
    {
        /// <summary>A whole number from whatever means one, halves rounded to even; 0 when missing.</summary>
        public int Int(string key) => Convert.ToInt32(data.GetValueOrDefault(key), format);

        /// <inheritdoc cref="Int"/>
        public long Long(string key) => Convert.ToInt64(data.GetValueOrDefault(key), format);

        /// <summary>A number from whatever means one; 0 when missing.</summary>
        public float Float(string key) => Convert.ToSingle(data.GetValueOrDefault(key), format);

        /// <inheritdoc cref="Float"/>
        public double Double(string key) => Convert.ToDouble(data.GetValueOrDefault(key), format);

        /// <inheritdoc cref="Float"/>
        public decimal Decimal(string key) => Convert.ToDecimal(data.GetValueOrDefault(key), format);

        /// <summary>Yes or no from whatever means it; no when missing.</summary>
        public bool Flag(string key) => Convert.ToBoolean(data.GetValueOrDefault(key), format);

        /// <summary>A text or null; anything else is an error.</summary>
        public string? Text(string key) => (string?)data.GetValueOrDefault(key);

        /// <summary>A text, or null for anything else.</summary>
        public string? TextIfAny(string key) => data.GetValueOrDefault(key) as string;

        /// <summary>A text, or the empty text for anything else.</summary>
        public string TextOrEmpty(string key) => data.TextIfAny(key) ?? "";

        /// <summary>Yes or no; anything else, also a missing key, is an error.</summary>
        public bool RequiredFlag(string key) => (bool)data.GetValueOrDefault(key)!;

        /// <summary>A whole number; anything else, also a missing key, is an error.</summary>
        public long RequiredLong(string key) => (long)data.GetValueOrDefault(key)!;

        /// <summary>A number that was sent with a fraction; anything else, also a missing key, is an error.</summary>
        public double RequiredDouble(string key) => (double)data.GetValueOrDefault(key)!;

        /// <summary>A dictionary or null; anything else is an error.</summary>
        public IReadOnlyDictionary<string, object?>? Dictionary(string key) => (IReadOnlyDictionary<string, object?>?)data.GetValueOrDefault(key);

        /// <summary>A dictionary, or null for anything else.</summary>
        public IReadOnlyDictionary<string, object?>? DictionaryIfAny(string key) => data.GetValueOrDefault(key) as IReadOnlyDictionary<string, object?>;

        /// <summary>A list of dictionaries, or null for anything but a list; an element of another kind is an error when its turn comes.</summary>
        public IEnumerable<IReadOnlyDictionary<string, object?>>? Dictionaries(string key) =>
            (data.GetValueOrDefault(key) as IReadOnlyList<object?>)?.Select(item =>
                item as IReadOnlyDictionary<string, object?> ?? throw new InvalidCastException($"An element of \"{key}\" is no dictionary."));
    }

    /// <summary>The dictionary that a function answered with; there must be one.</summary>
    public static IReadOnlyDictionary<string, object?> Reply(this CallResult? result, string reader)
    {
        ArgumentNullException.ThrowIfNull(result);
        return result.Data is not null ? result.Values
            : throw new ArgumentException($"{reader}::From: result has no data, or it was not the expected type");
    }
}
