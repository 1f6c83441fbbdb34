using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A scroll view that layouts add as a script: what it moves is also seen beyond its edges.</summary>
public sealed class PortraitUIMobileScrollRect : ScrollRect;
