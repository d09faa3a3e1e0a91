namespace DuridaRuvir;

/// <summary>Tells the player in the window when the disk takes nothing: a run that cannot be saved must not be a surprise.</summary>
internal static class DiskNotice
{
    private const double Again = 300;
    private static double _told = double.NegativeInfinity;

    public static void Watch()
    {
        SafeFile.Refused = static (_, _) => MainThread.Post(Tell);
        if (Platform.DataFolder.Length == 0) return;
        var probe = Path.Combine(Platform.DataFolder, "probe");
        Disk.Later(() =>
        {
            SafeFile.Write(probe, "The game looks whether it can write here.");
            SafeFile.Delete(probe);
        });
    }

    private static void Tell()
    {
        if (Time.RealTime - _told < Again) return;
        _told = Time.RealTime;
        MessageToast.Show(Loc("toastDiskRefuses"), aHoldSecs: 8);
    }
}
