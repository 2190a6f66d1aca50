/*
 * Take first drains the SDL event queue, turning pointer, key and text events into InputEvents for
 * the show, and window events into calls on the window, World and Application. Answer then carries
 * requests the other way: it compares InputQueue and Application with the values it last applied,
 * and calls SDL only where they differ. Once DisplayLoss has happened, neither half does anything
 * more and IsHidden is true.
 */
using System.Numerics;
using Engine;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Passes the window's events on to the game, and the game's requests on to the window.</summary>
internal sealed unsafe class WindowEvents(Window window, IShow show)
{
    private readonly ClickToFront _clickToFront = new();
    /// <summary>
    /// _isMinimised follows the window's events, while _takesText and _keepsAwake, like _textArea,
    /// hold what Answer last applied. Setting those elsewhere would make it skip a needed SDL call.
    /// </summary>
    private bool _isMinimised, _takesText, _keepsAwake;
    private Rect _textArea;

    /// <summary>
    /// Whether the window can't be seen: it is minimised, covered by other windows (if the system reports that), or its display has closed.
    /// </summary>
    public bool IsHidden => _isMinimised || DisplayLoss.HasHappened || (SDL_GetWindowFlags(window.Handle) & SDL_WindowFlags.SDL_WINDOW_OCCLUDED) != 0;

    public void Take()
    {
        // The loss is tested before each poll, so if it happens while an event is handled, the
        // remaining events stay unread.
        SDL_Event e;
        while (!DisplayLoss.HasHappened && SDL_PollEvent(&e)) Take(e);
        // Tested again, because the loop also ends on a loss, and Answer would then still pass the
        // window to SDL.
        if (!DisplayLoss.HasHappened) Answer();
    }

    public void TellSize() => show.Resize(new Vector2(window.Size.Width, window.Size.Height), window.Density);

    private void Take(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                Application.RequestClose();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
            // The other screen, or its new mode, may have another refresh rate.
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED or SDL_EventType.SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED:
                // The window goes first, because TellSize reads the size and density from it.
                window.Resize();
                TellSize();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                window.ShowAgain();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                _isMinimised = true;
                break;
            // A minimised window can come back in more than one way, so each of these events ends
            // the minimised state.
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED or SDL_EventType.SDL_EVENT_WINDOW_SHOWN:
                _isMinimised = false;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                _clickToFront.TellFront();
                World.TellFocus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                _clickToFront.TellBehind();
                World.TellFocus(false);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                show.Post(new InputEvent(InputKind.PointerMoved) { Position = At(e.motion.x, e.motion.y) });
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                TakeButton(e.button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // Only the position is scaled by the density; the wheel's amounts are passed on as
                // SDL gives them.
                show.Post(new InputEvent(InputKind.Wheel) { Position = At(e.wheel.mouse_x, e.wheel.mouse_y), Wheel = new Vector2(e.wheel.x, e.wheel.y) });
                break;
            // Stands above the general key case, so that presses of F11 and their repeats aren't
            // posted to the game. Holding the key toggles once; its release falls to the next case
            // and is posted.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when e.key.key == SDL_Keycode.SDLK_F11:
                if (!e.key.repeat) window.ToggleFullScreen();
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                show.Post(new InputEvent(e.key.down ? InputKind.KeyDown : InputKind.KeyUp)
                {
                    Key = SDL_GetKeyName(e.key.key) ?? "",
                    Modifiers = Modifiers(e.key.mod),
                    IsRepeat = e.key.repeat,
                });
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                show.Post(new InputEvent(InputKind.Text) { Text = e.text.GetText() ?? "" });
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                show.Post(new InputEvent(InputKind.EditingText) { Text = e.edit.GetText() ?? "" });
                break;
        }
    }

    private void TakeButton(in SDL_MouseButtonEvent e)
    {
        // Other buttons, such as side buttons, become null and post nothing.
        PointerButton? button = e.Button switch
        {
            SDLButton.SDL_BUTTON_LEFT => PointerButton.Left,
            SDLButton.SDL_BUTTON_RIGHT => PointerButton.Right,
            SDLButton.SDL_BUTTON_MIDDLE => PointerButton.Middle,
            _ => null,
        };
        // && skips the call on a release, so only presses ask _clickToFront. It is asked before
        // the button is checked, so a press of an unmapped button counts too.
        bool isBlind = e.down && _clickToFront.Take();
        if (button is { } known) show.Post(new InputEvent(e.down ? InputKind.PointerDown : InputKind.PointerUp) { Position = At(e.x, e.y), Button = known, IsBlind = isBlind });
    }

    /// <summary>Applies what the game has requested from the window since the last frame.</summary>
    private void Answer()
    {
        if (_takesText != InputQueue.WantsText)
        {
            _takesText = InputQueue.WantsText;
            if (_takesText) SDL_StartTextInput(window.Handle);
            else SDL_StopTextInput(window.Handle);
        }
        if (_textArea != InputQueue.TextArea)
        {
            _textArea = InputQueue.TextArea;
            // Undoes the scaling of At, because SDL expects window coordinates: at a density of 2,
            // an X of 300 becomes 150. The casts drop fractions.
            float points = 1 / window.Density;
            var area = new SDL_Rect { x = (int)(_textArea.X * points), y = (int)(_textArea.Y * points), w = (int)(_textArea.Width * points), h = (int)(_textArea.Height * points) };
            SDL_SetTextInputArea(window.Handle, &area, 0);
        }
        // Any step added below this return would run only when NeverSleeps has changed.
        if (_keepsAwake == Application.NeverSleeps) return;
        _keepsAwake = Application.NeverSleeps;
        if (_keepsAwake) SDL_DisableScreenSaver();
        else SDL_EnableScreenSaver();
    }

    /// <summary>
    /// SDL reports window coordinates; at a density of 2, (100, 50) becomes (200, 100).
    /// </summary>
    private Vector2 At(float x, float y) => new Vector2(x, y) * window.Density;

    private static KeyModifiers Modifiers(SDL_Keymod keys)
    {
        var held = KeyModifiers.None;
        // Each SDL mask joins the bits of the left and right key, so testing against zero accepts
        // either one.
        if ((keys & SDL_Keymod.SDL_KMOD_SHIFT) != 0) held |= KeyModifiers.Shift;
        if ((keys & SDL_Keymod.SDL_KMOD_CTRL) != 0) held |= KeyModifiers.Control;
        if ((keys & SDL_Keymod.SDL_KMOD_ALT) != 0) held |= KeyModifiers.Alt;
        if ((keys & SDL_Keymod.SDL_KMOD_GUI) != 0) held |= KeyModifiers.System;
        return held;
    }
}
