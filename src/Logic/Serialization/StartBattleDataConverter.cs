using System.Text.Json;
using System.Text.Json.Serialization;
using pto;

namespace GameLogic;

/// <summary>Keeps a start record in saved text as the bytes in which it travels.</summary>
internal sealed class StartBattleDataConverter : JsonConverter<CStartBattleData>
{
    public override CStartBattleData Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        CStartBattleData.Deserialize(reader.GetBytesFromBase64());

    public override void Write(Utf8JsonWriter writer, CStartBattleData value, JsonSerializerOptions options) =>
        writer.WriteBase64StringValue(CStartBattleData.SerializeToBytes(value));
}
