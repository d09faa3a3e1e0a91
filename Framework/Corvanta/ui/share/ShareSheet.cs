namespace DuridaRuvir;

/// <summary>Hands something to other programs, and tells the player where it waits.</summary>
public static class ShareSheet
{
    /// <param name="then">Whether there is something to paste or to find, in a later frame.</param>
    public static void Open(string text, Texture? picture, Action<bool> then) =>
        Platform.Share.Share(new(text.Trim(), picture, Name), answer =>
        {
            if (!answer.Worked) MessageToast.Show(BaseScreen.Loc("toastShareFailed"));
            else if (picture is null) MessageToast.Show(BaseScreen.Loc("LBPrTextCopied"));
            else MessageToast.Show(BaseScreen.Loc(answer.Copied ? "toastShared" : "toastShareOnlySaved"),
                answer.Folder.Length > 0 ? Util.FormatUI(BaseScreen.Loc("toastSharedIn"), answer.Folder) : "", aHoldSecs: 4);
            then(answer.Worked);
        });

    private static string Name =>
        $"{Util.GetAppName()} {Time.UtcNow.ToLocalTime().ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture)}";
}
