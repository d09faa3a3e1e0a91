namespace DuridaRuvir;

public static class TipButton
{
    private const string Words = "Coach's tip";

    /// <summary>
    /// A button laid out for a video. Where the game's own coach speaks in its place, it shows his face and says so.
    /// </summary>
    /// <param name="gives">What comes of it, below.</param>
    public static Button AsTip(this Button b, string gives = "")
    {
        // What it shows is a gift.
        b.Node.Need<ButtonFace>().OnlyNamesPrice = true;
        if (Platform.Adverts.RewardsAreAdverts) return b;
        if (b.Node.GetAllBelow<Sprite>(includeInactive: true).Find(static s => s.Name == "icon/video") is { } icon)
        {
            float size = icon.Width + 8;
            var face = icon.Node.Parent!.Photo(size, size, radius: MathF.Round(size * 0.12f)).Named("Coach");
            face.Node.Add<LateFace>();
            face.Node.SiblingIndex = icon.Node.SiblingIndex;
            if (icon.Node.Parent!.Get<Table>() is null) face.At(icon.Node.LocalPosition.X - 4, -icon.Node.LocalPosition.Y - 4);
            icon.Node.DestroyNow();
        }
        foreach (var words in b.Node.GetAllBelow<Label>(includeInactive: true))
        {
            var follows = words.Get<UILocalize>();
            if (words.Text is not ("Watch videos" or "Toss again") && follows?.key != "Watch") continue;
            (words.Text, follows!.key) = (Words, Words);
            if (words.Node.Parent!.Get<Table>() is not null)
            {
                words.Size = Math.Max(words.Size, 18);
                if (gives.Length > 0) words.Node.Parent!.Text(gives, 17, Face.Bold).LineHeight = 1;
            }
            else
            {
                // Where a price would stand there is room for a number.
                words.Node.LocalPosition -= new Vector3(0, words.Size * 0.3f, 0);
                words.Size = 19;
            }
        }
        // One tip is enough for everything.
        b.Node.FindDeep("Amount")?.SetActive(false);
        return b;
    }
}
