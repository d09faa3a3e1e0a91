using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace DuridaRuvir;

/// <summary>
/// Windows ends a program as soon as its window has heard that the session is over: what the player has must be written by then.
/// </summary>
[SupportedOSPlatform("windows")]
internal static unsafe partial class SessionEnd
{
    private const int WindowProcedure = -4, EndSession = 0x16;

    private static nint _before;
    private static Action? _keep;

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLong(nint window, int index, nint value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallProcedure(nint procedure, nint window, uint message, nint a, nint b);

    /// <param name="window">The system's own handle of it.</param>
    /// <param name="keep">Writes what the window itself keeps.</param>
    public static void Watch(nint window, Action keep)
    {
        _keep = keep;
        if (window != 0)
            _before = SetWindowLong(window, WindowProcedure, (nint)(delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint>)&Hear);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint Hear(nint window, uint message, nint a, nint b)
    {
        // Zero: the player called it off.
        if (message == EndSession && a != 0)
            try
            {
                Host.Stop();
                _keep?.Invoke();
            }
            catch (Exception e) { Log.Exception(e); }
        return CallProcedure(_before, window, message, a, b);
    }
}
