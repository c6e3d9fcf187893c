namespace Orb.Common.Client.gui.ugui;

/// <summary>Shows the value of a key of the environment.</summary>
public class ParamRichText : Label
{
    string paramToCheck = "";

    public string ParamToCheck
    {
        get => paramToCheck;
        set
        {
            paramToCheck = value;
            UpdateText();
        }
    }
    public void UpdateText() => Text = Env.GetString(paramToCheck);
    protected override void OnStart()
    {
        if (paramToCheck != "") UpdateText();
    }
}
