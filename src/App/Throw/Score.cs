/*
 * Counts up and shows the number in the Label that must sit on the same object.
 */
namespace Pelmora.Throwing;

/// <summary>Counts the knives that stuck.</summary>
sealed class Score : Component
{
    int knives;

    public void Count()
    {
        Get<Label>()!.Text = $"{++knives}";
        Object.PunchScale(new(0.25f), 0.3f, vibrato: 1).Play();
    }
}
