// Sounds: writes all sounds of the game into assets/sound and its music into assets/music. Run it in the root of the repository
// after changing a recipe.

using Pelmora.Sounds;

var folder = Directory.CreateDirectory(Path.Combine("assets", "sound"));
foreach (var sound in GameSounds.All.Concat(RewardSounds.All))
    WavFile.Write(Path.Combine(folder.FullName, sound.Name + ".wav"), sound.Finish());

WavFile.Write(Path.Combine(Directory.CreateDirectory(Path.Combine("assets", "music")).FullName, "dashboard.wav"), DashboardMusic.Whole);
