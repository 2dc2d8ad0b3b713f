namespace Pelmora.Tests;

public class ProfileTests
{
    [Fact]
    public void By_keyboard_alone_a_player_takes_an_avatar_and_a_name()
    {
        using var run = new AccountRun();
        var account = run.Open();
        var profile = account.GetInChildren<UserProfileHandler>()!;
        Edit();
        run.App.Type("Ada Lovelace");
        run.App.Tap(Key.Tab);
        run.App.Type("ada l");
        run.App.Tap(Key.Enter);
        run.Answer("Error", "Okay"); // There is no avatar yet.
        run.Choose("Avatar");
        run.Choose("Save");
        run.Answer("Error", "Okay"); // No blanks in a user name.
        Assert.True(profile.Window.IsOpen);
        profile.Window.editUserNameField.Text = "ada.l";
        run.Choose("Save");
        run.App.Until(() => !profile.Window.IsOpen, 1 / 60.0);

        Assert.Equal(("Ada Lovelace", "@ada.l"), (profile.displayNameField.Text, profile.userNameField.Text));
        var avatar = profile.userAvatar;
        run.App.Until(() => avatar.image.Sprite != avatar.unavailable);
        Assert.Equal(avatar.AvatarInfo, DashboardManager.Instance!.settingsButtonAvatar.AvatarInfo);

        Edit();
        Assert.Equal(avatar.AvatarInfo, profile.Window.avatarPreview.AvatarInfo);
        run.App.Tap(Key.Escape);
        Assert.False(profile.Window.IsOpen);

        void Edit()
        {
            run.Choose("Edit");
            run.App.Until(() => profile.Window.IsOpen, 1 / 60.0);
            run.App.Run(0.5);
        }
    }

    [Fact]
    public void Without_a_list_of_avatars_the_window_stays_closed_until_the_next_try()
    {
        using var run = new AccountRun(isGuest: true);
        var profile = run.Open().GetInChildren<UserProfileHandler>()!;
        run.Between.Functions = name => name == "tovrasdk-listAvatars" ? new() { ["categories"] = new List<object?>() } : null;
        run.Choose("Edit");
        run.Answer("Oops!", "Okay");
        Assert.False(profile.Window.IsOpen);
    }

    [Fact]
    public void Music_and_effects_follow_their_switches()
    {
        using var run = new AccountRun(isGuest: true);
        var music = DashboardMusic.Instance!.Source;
        run.App.Until(() => music.Volume == 1, 1 / 60.0);
        Assert.True(music.IsPlaying && music.Loop);

        var own = run.Open().GetInChildren<GameSettings>()!.Object;
        Beside("Music", own).On = false;
        Assert.Equal((0, false), (music.Volume, SoundEffects.IsMuted));
        Beside("Effects", own).On = false;
        Assert.Equal((0, true), (music.Volume, SoundEffects.IsMuted));

        // The game's own settings have the same switches.
        UIController.Instance!.ToDashboard();
        run.App.Run(1);
        run.Choose("Settings");
        var panel = SettingUI.intance!.UIParent;
        Assert.Equal([false, false], panel.GetAllInChildren<Switch>().Select(one => one.On));
        Beside("Music", panel).On = true;
        Assert.Equal((1, true), (music.Volume, SoundEffects.IsMuted));
        Beside("Effects", panel).On = true;
        Assert.Equal((1, false), (music.Volume, SoundEffects.IsMuted));
        SettingUI.intance.CloseUI();
        run.Open();
        Assert.True(Beside("Music", own).On && Beside("Effects", own).On);

        static Switch Beside(string name, SceneObject all) => all.GetAllInChildren<Switch>().Single(one => one.Object.Parent!.Name == name);
    }
}
