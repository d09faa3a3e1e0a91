namespace DuridaRuvir;

/// <summary>Where the player sizes the display in play. The game's own screen says what there is to size.</summary>
public abstract class UICustomizeHUDBase : BaseScreen
{
    protected override bool TakesBanner => false;

    protected override void Wake()
    {
        screenName = "CustomizeHUD";
        base.Wake();
    }

    public override void Show()
    {
        base.Show();
        PopulateUI();
    }

    protected virtual void PopulateUI() { }
    protected void OnBtnBack() => Hide(true);
}
