using System;
using System.Collections.Generic;
using System.Numerics;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>On the main camera: blurs what the player sees once into the image behind a window, then switches itself off.</summary>
public sealed class UIGaussianBlurManager : Component, IImageEffect
{
    [Optional] public Image rImg;

    /// <summary>The picture is reduced by 2 to this power in each direction.</summary>
    public int DownSampleNum = 2;
    public float BlurSpreadSize = 3;
    public int BlurIterations = 3;

    /// <summary>Windows lie one above the other, so each keeps its own picture until it closes.</summary>
    private readonly List<(Image Image, RenderTexture Picture)> held = [];
    private Color m_color = Color.White;

    public Action afterRenderFinishCallback { get; set; }

    public void ReStart()
    {
        if (!rImg.IsAlive())
        {
            return;
        }

        m_color = rImg.Color.WithAlpha(1);
        Release(false);
        Enabled = true;
    }

    public void Canclecallback() => afterRenderFinishCallback = null;

    public void OnRenderImage(RenderTexture source, RenderTexture destination)
    {
        ImageEffects.Blit(source, destination);
        if (!rImg.IsAlive())
        {
            Enabled = false;
            Log.Warning(" Cur Rt set to null RawImage!! ");
            return;
        }

        var smaller = 1 << DownSampleNum;
        ImageEffects.AddScreens(source);
        var picture = ImageEffects.Blur(source, smaller, BlurIterations, BlurSpreadSize / smaller);
        held.Add((rImg, picture));
        rImg.Texture = picture;
        rImg.Color = m_color;
        Enabled = false;
        afterRenderFinishCallback?.Invoke();
    }

    protected override void Awake() => App.Resized += ReleaseAll;

    protected override void Start()
    {
        if (!rImg.IsAlive())
        {
            Enabled = false;
        }
    }

    protected override void OnDestroy()
    {
        App.Resized -= ReleaseAll;
        rImg = null;
        held.ForEach(static one => RenderTexture.ReleaseTemporary(one.Picture));
        held.Clear();
    }

    /// <summary>In a window of another shape they would be drawn out.</summary>
    private void ReleaseAll() => Release(true);

    /// <summary>The picture that is taken anew and those that nobody sees any more, or all.</summary>
    private void Release(bool all)
    {
        for (var i = held.Count - 1; i >= 0; i--)
        {
            var (image, picture) = held[i];
            if (all || image == rImg || !image.IsAlive() || !image.GameObject.ActiveInHierarchy)
            {
                if (image.IsAlive())
                {
                    // Another window may come up before the next picture is there: a plain area would hide all behind this one.
                    image.Texture = null;
                    image.Color = image.Color.WithAlpha(0);
                }

                RenderTexture.ReleaseTemporary(picture);
                held.RemoveAt(i);
            }
        }
    }
}

/// <summary>Holds the blurred picture behind a window.</summary>
public sealed class BlurBackgroundImage : Component
{
    [Optional] public Image rImg;

    public Image Get() => rImg;

    public void Run()
    {
        if (rImg.IsAlive())
        {
            return;
        }

        var obj = new GameObject("BlurRawImage", Transform);
        var rect = obj.AddComponent<UIRect>();
        rect.Fill(Vector4.Zero);
        rect.Bleed = true;
        obj.Transform.SetAsLastSibling();
        rImg = obj.AddComponent<Image>();
    }
}
