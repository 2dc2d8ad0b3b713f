using SDL;

namespace Engine.Tests;

public class WindowInputTests
{
    [Theory]
    [InlineData(SDL_Keycode.SDLK_A, Key.A)]
    [InlineData(SDL_Keycode.SDLK_Z, Key.Z)]
    [InlineData(SDL_Keycode.SDLK_0, Key.Digit0)]
    [InlineData(SDL_Keycode.SDLK_9, Key.Digit9)]
    [InlineData(SDL_Keycode.SDLK_KP_ENTER, Key.Enter)]
    public void Keys_are_told_apart(SDL_Keycode native, Key expected)
    {
        var pressed = new SDL_Event { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = native, mod = SDL_Keymod.SDL_KMOD_RSHIFT } };

        Assert.True(WindowInput.TryRead(pressed, 1, out var input));
        Assert.Equal(new(InputKind.KeyDown) { Key = expected, Modifiers = Modifiers.Shift }, input);
    }

    [Fact]
    public void Only_the_primary_button_presses_and_it_does_so_in_pixels()
    {
        static SDL_Event Press(SDLButton button) =>
            new() { button = new() { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = (byte)button, x = 10, y = 20 } };

        Assert.False(WindowInput.TryRead(Press(SDLButton.SDL_BUTTON_RIGHT), 2, out _));
        Assert.True(WindowInput.TryRead(Press(SDLButton.SDL_BUTTON_LEFT), 2, out var input));
        Assert.Equal(new(InputKind.PointerDown) { Position = new(20, 40) }, input);
    }
}
