/*
 * Makes converters that read a value as its short type and expand it into the record, and shorten
 * the record again on writing.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Oathfield.Content;

/// <summary>Lets a small record stand in a content file as a bare number, text or list.</summary>
internal static class ShortForm
{
    public static JsonConverter Of<TRecord, TShort>(Func<TShort, TRecord> expand, Func<TRecord, TShort> shorten)
    {
        return new Converter<TRecord, TShort>(expand, shorten);
    }

    private sealed class Converter<TRecord, TShort>(Func<TShort, TRecord> expand, Func<TRecord, TShort> shorten) : JsonConverter<TRecord>
    {
        private JsonConverter<TShort>? inner;

        /// <summary>
        /// Lets a JSON null reach Read, where a missing text or list is refused, instead of
        /// becoming a null record unseen.
        /// </summary>
        public override bool HandleNull => true;

        public override TRecord Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            inner ??= (JsonConverter<TShort>)options.GetConverter(typeof(TShort));
            try
            {
                return expand(inner.Read(ref reader, typeof(TShort), options) ?? throw new FormatException("A value is missing."));
            }
            catch (Exception fault) when (fault is FormatException or ArgumentException or OverflowException)
            {
                // ContentJson.Parse catches only JsonException, so a bad colour such as "#GG0000"
                // has to arrive as one to be reported with its file and line.
                throw new JsonException(fault.Message, fault);
            }
        }

        public override void Write(Utf8JsonWriter writer, TRecord value, JsonSerializerOptions options)
        {
            JsonSerializer.Serialize(writer, shorten(value), options);
        }
    }
}
