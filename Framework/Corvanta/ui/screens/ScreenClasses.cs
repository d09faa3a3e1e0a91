namespace DuridaRuvir;

/// <summary>
/// What every screen class can do: <c>PauseScreen.LoadAndShow(this)</c>, <c>PauseScreen.instance</c>, <c>PauseScreen.IsActive()</c>,
/// <c>PauseScreen.LoadAsync()</c>. A class whose opening takes more arguments has a LoadAndShow of its own that keeps them
/// and calls <see cref="BaseScreen.Open{T}"/>.
/// </summary>
public static class ScreenClasses
{
    extension<T>(T) where T : BaseScreen
    {
        /// <summary>The live screen of this class; null until its scene is there.</summary>
        public static T? instance => BaseScreen.Instance<T>();

        /// <summary>Opens the screen, loading its scene the first time. Back and close say where its buttons lead.</summary>
        public static void LoadAndShow(BaseScreen? scrBack, BaseScreen? scrClose = null, Action? onPreShow = null) =>
            BaseScreen.Open<T>(scrBack, scrClose, onPreShow);

        /// <summary>Loads the scene ahead of use; the load is added to the list when one is given.</summary>
        public static void LoadAsync(List<LoadOperation>? lstProgressOps = null) => BaseScreen.Preload<T>(lstProgressOps);

        /// <summary>False for a screen that the game does not have yet: no way to it is shown.</summary>
        public static bool IsThere() => Scenes.LaidOutBy(typeof(T)) is not null;

        /// <summary>The last try to load the screen failed.</summary>
        public static bool CannotLoad() => BaseScreen.CannotLoad<T>();

        /// <summary>The screen exists and is shown.</summary>
        public static bool IsActive() => BaseScreen.Instance<T>() is { Node.ActiveInTree: true };
    }
}
