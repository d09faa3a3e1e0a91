/*
 * Follows the volume and state of the SoundManager's audio sources while game time is stepped
 * frame by frame. Each test starts the services, gives an order to SoundManager, SoundList or the
 * music screen, waits, and then reads the sources on the manager's node or its children. Clips
 * consist of a name and a length only, so the timing rests on those lengths. Waits are chosen to
 * end shortly before or after a fade or a clip does, so a changed fade time can upset them.
 */
using DuridaRuvir;

namespace Tests;

public class SoundManagerTests
{
    /// <summary>
    /// Looked up anew at each use, as every Fresh.Run has its own manager. Single also demands that
    /// exactly one source is for music.
    /// </summary>
    private static AudioSource Music =>
        Scenes.FindComponent<SoundManager>()!.Node.Components.OfType<AudioSource>().Single(static a => a.IsMusic);
    /// <summary>Loudness of the music as a share of its full one.</summary>
    private static double Level => Math.Round(Music.Volume / 0.3f, 2);
    /// <summary>
    /// Sixty frames make one second of game time.
    /// </summary>
    private static void Wait(double seconds) => Fresh.Steps((int)Math.Round(seconds * 60));
    private static AudioClip Clip(string name, float length) => new() { Name = name, Length = length };

    private static void Start() => Services.Start();

    [Fact]
    public void Music_makes_room_for_effects_and_comes_back() => Fresh.Run(() =>
    {
        Start();
        var player = SoundManager.Get()!;
        player.PlayMusic(null, 0, true, false);
        Wait(0.1);
        Assert.Equal(1, Level);

        player.PlaySound(Clip("short", 1.5f));
        Wait(0.4);
        Assert.Equal(0.3, Level);
        // Starts 0.4 seconds into the short effect and outlasts it by far. After 2.9 seconds the
        // short one is long over, yet the music must stay at 0.3 until the long one ends as well.
        player.PlaySound(Clip("long", 3));
        Wait(2.9);
        Assert.Equal(0.3, Level);
        Wait(2.2);
        Assert.Equal(1, Level);

        // A menu opens while the music still fades into its pause.
        player.PauseMusic(1);
        Wait(0.5);
        Assert.Equal(0.5, Level, 0.05);
        // Comes when the fade is half done, so the music has to turn back from there and must not
        // be stopped later by the old pause.
        player.UnpauseMusic(1);
        Wait(1.6);
        Assert.Equal((1, true), (Level, Music.IsPlaying));

        player.PauseMusic(1);
        Wait(1.1);
        // An effect that ends during a pause must not bring the music back with it.
        player.PlaySound(Clip("in play", 1));
        Wait(1);
        Assert.Equal((0, false), (Level, Music.IsPlaying));
        player.UnpauseMusic(0);
        Wait(0.1);

        UserSettings.Music = false;
        player.OnMusicSettingChanged();
        Wait(0.5);
        UserSettings.Music = true;
        player.OnMusicSettingChanged();
        Wait(2.1);
        Assert.Equal((1, true), (Level, Music.IsPlaying));
    });

    [Fact]
    public void A_track_plays_again_after_its_end_and_another_hour_brings_the_next() => Fresh.Run(() =>
    {
        Start();
        var player = SoundManager.Get()!;
        player.PlayMusic(null, 0, true, false);
        Assert.Equal("Music-Menu-1", Music.Clip!.Name);
        // Half a second after its end the track is still silent; it begins again within the next
        // two seconds.
        Wait(Music.Clip.Length + 0.5);
        Assert.False(Music.IsPlaying);
        Wait(2);
        Assert.True(Music.IsPlaying);

        // Switched off before the hour is over, so the choice of the next track has to step over
        // this entry.
        player.musicConfigs[1].Enabled = false;
        Wait(3600);
        player.UpdateMusic();
        player.PlayMusic(null, 0, true, false);
        Assert.Equal("Music-Calm-1", Music.Clip!.Name);
    });

    [Fact]
    public void Tracks_that_are_off_stay_silent_and_the_choice_is_kept()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Start();
            var player = SoundManager.Get()!;
            player.PlayMusic(null, 0, true, false);
            MusicSettingsScreen.LoadAndShow(null);
            // Track 1 is the one playing, so switching it off brings the next. Track 3 is not
            // playing, and switching it off changes nothing to be heard. Track 2 is then the last
            // one left, and silence follows.
            Fresh.Play("until MusicSettingsScreen\nwait 0.5\npress Track 1\nwait 1.5");
            Assert.Equal(("Music-Lively-1", true), (Music.Clip!.Name, Music.IsPlaying));
            Fresh.Play("press Track 3\nwait 1.5");
            Assert.Equal("Music-Lively-1", Music.Clip!.Name);
            Fresh.Play("press Track 2\nwait 1.5");
            Assert.False(Music.IsPlaying);
        }, data);
        Fresh.Run(() =>
        {
            Start();
            var player = SoundManager.Get()!;
            player.PlayMusic(null, 0, true, false);
            Wait(3600);
            player.UpdateMusic();
            player.PlayMusic(null, 0, true, false);
            Assert.False(Music.IsPlaying);
            MusicSettingsScreen.LoadAndShow(null);
            // Turning the music off and on again must not wake tracks that were switched off one
            // by one in the launch before. Only Track 3, once allowed again, starts to play.
            Fresh.Play("until MusicSettingsScreen\nwait 0.5\npress Switch\nwait 0.5\npress Switch\nwait 0.5");
            Assert.False(Music.IsPlaying);
            Fresh.Play("press Track 3\nwait 1.5");
            Assert.Equal(("Music-Calm-1", true), (Music.Clip!.Name, Music.IsPlaying));
        }, data);
    }

    [Fact]
    public void Seventeen_effects_leave_only_the_last_and_the_switch_silences_all() => Fresh.Run(() =>
    {
        Start();
        var player = SoundManager.Get()!;
        var playing = Enumerable.Range(0, 17).Select(i => player.PlaySound(Clip("effect " + i, 5))!).ToList();
        // Distinct is needed because a player can be handed out more than once. The seventeenth
        // call has silenced the sixteen before it.
        Assert.Equal(["effect 16"], playing.Distinct().Where(static p => p.IsBusy()).Select(static p => p.clip!.Name));
        UserSettings.Sound = false;
        Fresh.Steps();
        Assert.Equal(0, playing[16].audioSource.Volume);
        Assert.Null(player.PlaySound(Clip("unheard", 1)));
    });

    [Fact]
    public void The_crowd_goes_on_without_a_gap_and_follows_its_level() => Fresh.Run(() =>
    {
        Start();
        SoundList.PlayCrowdBG();
        // The scene is loaded again while the crowd is heard, as happens when the game changes
        // scenes, and the second call has to carry on from there.
        Scenes.Load("SoundList");
        SoundList.PlayCrowdBG();
        SoundList.SetCrowdLevel(1, 1);
        Wait(3);
        double quietest = 1;
        // Looks at every frame of one minute, because a gap between two clips could be as short as
        // a single frame.
        for (int i = 0; i < 60 * 60; i++)
        {
            Fresh.Steps();
            quietest = Math.Min(quietest, Loudness());
        }
        Assert.InRange(quietest, 0.95, 1.05);
        SoundList.StopCrowdBG();
        Wait(1.2);
        Assert.Equal(0, Loudness());

        // Adds up the sources that play, so two clips that fade into each other count as one
        // crowd.
        static double Loudness() => SoundManager.Get()!.Node.Children.Select(static n => n.Need<AudioSource>())
            .Where(static a => a.IsPlaying).Sum(static a => (double)a.Volume);
    });

    [Fact]
    public void Two_sounds_of_one_name_do_not_silence_the_rest() => Fresh.Run(() =>
    {
        Start();
        // The doubled name stands before "after", so a list that gave up at the duplicate would
        // never reach the sound asked for.
        Scenes.Persistent.Add("Sounds", static n => n.Add<SoundList>(static s =>
        {
            foreach (var name in (string[])["twice", "twice", "after"])
                s.svList.Add(new SoundVariation { name = name, clips = [Clip(name, 2)] });
        }));
        SoundList.PlaySoundVariation("after");
        Assert.Contains(SoundManager.Get()!.Node.Children, static n => n.Need<AudioSource>() is { IsPlaying: true, Clip.Name: "after" });
    });
}
