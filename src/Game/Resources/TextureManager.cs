using System.Collections.Generic;
using System.IO;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Sprites by the source path that content records name, until the player is back in the hall.</summary>
public sealed class TextureManager
{
    private static TextureManager instance;

    private readonly Dictionary<string, Sprite> cacheSpriteDict = [];
    private readonly Dictionary<string, Sprite> cacheSpriteTextureDict = [];

    public static TextureManager Instance => instance ??= new TextureManager();

    /// <summary>A sprite that the build has packed, or null.</summary>
    public Sprite GetSprite(string sourcePath)
    {
        if (string.IsNullOrEmpty(sourcePath))
        {
            return null;
        }

        if (!cacheSpriteDict.TryGetValue(sourcePath, out var sprite))
        {
            sprite = Sprites.Find(Path.ChangeExtension(sourcePath, null));
            cacheSpriteDict.Add(sourcePath, sprite);
        }

        return sprite;
    }

    /// <summary>The copy for windows of a drawing that the battle shows small, if there is one.</summary>
    public Sprite GetLargeSprite(string sourcePath) =>
        string.IsNullOrEmpty(sourcePath) ? null : GetSprite(sourcePath + AtlasIndex.Large) ?? GetSprite(sourcePath);

    /// <summary>A large picture that lies among the resources by itself, or null.</summary>
    public Sprite GetSpriteFromResource(string sourcePath)
    {
        if (string.IsNullOrEmpty(sourcePath))
        {
            return null;
        }

        if (!cacheSpriteTextureDict.TryGetValue(sourcePath, out var sprite))
        {
            var path = Path.ChangeExtension(sourcePath, null);
            sprite = Common.Resources.Exists(path + ".png") ? Sprite.FromTexture(Texture.Load(path + ".png")) : Sprites.Find(path);
            cacheSpriteTextureDict.Add(sourcePath, sprite);
        }

        return sprite;
    }

    public void DeInit()
    {
        cacheSpriteDict.Clear();
        cacheSpriteTextureDict.Clear();
    }
}
