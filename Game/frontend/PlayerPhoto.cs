namespace DuridaRuvir;

/// <summary>The player's picture, once his account has brought one; until then nothing is there and nothing moves.</summary>
public sealed class PlayerPhoto : Component
{
    private Picture picture = null!;

    /// <summary>Makes room beside it, or takes the room back.</summary>
    public Action<bool>? Shown { get; set; }

    public static PlayerPhoto Build(Node at, float size, float radius = 8)
    {
        var made = at.Photo(size, size, radius: radius);
        made.Node.SetActive(false);
        return made.Node.Add<PlayerPhoto>(p => p.picture = made);
    }

    public void UpdateUI()
    {
        var id = PlayerProgressService.GetSocialId();
        if (id.Length == 0) Show(null);
        else
            PlayerProgressService.GetSocialPic(found =>
            {
                if (this.Exists() && PlayerProgressService.GetSocialId() == id) Show(found);
            });
    }

    private void Show(Texture? found)
    {
        picture.Texture = found;
        picture.Node.SetActive(found.Exists());
        Shown?.Invoke(found.Exists());
    }
}
