using System;
using System.Numerics;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>On the main camera: blurs its picture once into the image behind a window, then switches itself off.</summary>
public sealed class UIGaussianBlurManager : Component, IImageEffect
{
    [Optional] public Image rImg;

    /// <summary>The picture is reduced by 2 to this power in each direction.</summary>
    public int DownSampleNum = 2;
    public float BlurSpreadSize = 3;
    public int BlurIterations = 3;

    private RenderTexture m_rt;
    private Color m_color = Color.White;

    public Action afterRenderFinishCallback { get; set; }

    public void ReStart()
    {
        if (!rImg.IsAlive())
        {
            return;
        }

        m_color = rImg.Color.WithAlpha(1);
        Release();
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

        if (m_rt != null)
        {
            return;
        }

        var smaller = 1 << DownSampleNum;
        m_rt = ImageEffects.Blur(source, smaller, BlurIterations, BlurSpreadSize / smaller);
        rImg.Texture = m_rt;
        rImg.Color = m_color;
        Enabled = false;
        afterRenderFinishCallback?.Invoke();
    }

    protected override void Start()
    {
        if (!rImg.IsAlive())
        {
            Enabled = false;
        }
    }

    protected override void OnDestroy()
    {
        Release();
        rImg = null;
    }

    private void Release()
    {
        if (m_rt != null)
        {
            if (rImg.IsAlive() && rImg.Texture == m_rt)
            {
                rImg.Texture = null;
            }

            RenderTexture.ReleaseTemporary(m_rt);
            m_rt = null;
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
