using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Gravenmoor.Engine;

/// <summary>How the engine's resources are read; written while building, as finding it out at run time would hold up the first room.</summary>
[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(RoomView))]
[JsonSerializable(typeof(Dictionary<string, SoundEvent>))]
[JsonSerializable(typeof(List<ParticleEmitterText>))]
internal sealed partial class EngineJson : JsonSerializerContext;
