namespace Gravenmoor.Engine;

/// <summary>Colours of one figure by the names its shader gives them. They ride in the look, so that a flash costs no draw call.</summary>
public sealed class PropertyBlock
{
    private Color whiteColor = Color.White;
    private float white;

    public Color Tint { get; private set; } = Color.White;
    public float Brightness { get; private set; } = 1;

    public void SetFloat(string name, float value)
    {
        switch (name)
        {
            case "_White": white = value; break;
            case "_Brightness": Brightness = value; break;
        }
    }

    public float GetFloat(string name) => name switch
    {
        "_White" => white,
        "_Brightness" => Brightness,
        _ => 0,
    };

    public void SetColor(string name, Color value)
    {
        switch (name)
        {
            case "_WhiteColor": whiteColor = value; break;
            case "_Color": Tint = value; break;
        }
    }

    public Color GetColor(string name) => name == "_WhiteColor" ? whiteColor : Tint;

    public Look Apply(Look look)
    {
        look.Tint *= Tint;
        look.Brightness *= Brightness;
        if (white > 0)
        {
            look.Flash = whiteColor.WithAlpha(whiteColor.A * white);
        }

        return look;
    }
}
