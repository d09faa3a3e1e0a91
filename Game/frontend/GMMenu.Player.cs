namespace DuridaRuvir;

// Who plays: the flag, and with an account the name and the picture as well.
public partial class GMMenu
{
    private Sprite texMyCountry = null!;
    private Label lblName = null!;
    private Picture texPlayerPic = null!;

    private void LayOutPlayer(Node at)
    {
        // Beside the way back, wherever that stands.
        var row = at.Group("Player").At(112, 28).Row(12, Pivot.Left).At(0, 26);
        texPlayerPic = row.Photo(52, 52, radius: 8);
        texPlayerPic.Node.SetActive(false);
        texMyCountry = row.Flag("", 42);
        lblName = row.Heading("", 20);
        row.Add<Squeeze>(static q => q.Room = static () => 400);
    }

    protected virtual void UpdateSocialUI()
    {
        texMyCountry.Name = "flag/" + Globals.PlayerCountry();
        var name = PlayerProgressService.GetSocialName(false);
        lblName.Node.SetActive(name.Length > 0);
        lblName.Raw(UtilExt.LocAjustForLiveText(name));
        var id = PlayerProgressService.GetSocialId();
        if (id.Length == 0) ShowPicture(null);
        else
            PlayerProgressService.GetSocialPic(picture =>
            {
                if (this.Exists() && PlayerProgressService.GetSocialId() == id) ShowPicture(picture);
            });
    }

    private void ShowPicture(Texture? picture)
    {
        texPlayerPic.Texture = picture;
        texPlayerPic.Node.SetActive(picture.Exists());
    }
}
