namespace DuridaRuvir;

// Who plays: the flag, and with an account the name and the picture as well.
public partial class GMMenu
{
    private Sprite texMyCountry = null!;
    private Label lblName = null!;
    private PlayerPhoto texPlayerPic = null!;
    private Badge bdgSettings = null!;
    private Node goSettings = null!;

    private void LayOutPlayer(Node at)
    {
        // Beside the way back, wherever that stands.
        var row = at.Group("Player").At(112, 28).Row(12, Pivot.Left).At(0, 26);
        texPlayerPic = PlayerPhoto.Build(row, 52);
        texMyCountry = row.Flag("", 42);
        lblName = row.Heading("", 20);
        // Only while something waits there.
        var settings = row.Square("settings", nameof(OnBtnSettings)).Named("Settings");
        (goSettings, bdgSettings) = (settings.Node, settings.Badge());
        row.Add<Squeeze>(static q => q.Room = static () => 400);
    }

    protected virtual void UpdateSocialUI()
    {
        texMyCountry.Name = "flag/" + Globals.PlayerCountry();
        var name = PlayerProgressService.GetSocialName(false);
        lblName.Node.SetActive(name.Length > 0);
        lblName.Raw(UtilExt.LocAjustForLiveText(name));
        texPlayerPic.UpdateUI();
        int waiting = UISettings.GetNotificationCount();
        goSettings.SetActive(waiting > 0);
        bdgSettings.SetCount(waiting);
    }
}
