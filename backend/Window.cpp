/*
 * Opens an SDL window with an OpenGL ES 3.0 context, moves it in and out of full screen and reads
 * its pixels back for a PNG. The constructor starts SDL and the destructor ends it, so whatever
 * uses the context has to be destroyed first; GameLoop sees to that by declaring its window before
 * its painter. Places and sizes of the window are in SDL's window units, while Pixels gives the
 * units of the graphics device. Full screen has two ways, depending on whether the window has a
 * frame.
 */
#include "backend/Window.h"
#include "backend/picture/Device.h"
#include "engine/core/Log.h"
#include <SDL2/SDL.h>
#include <cairo/cairo.h>
#include <epoxy/gl.h>
#include <fmt/format.h>
#include <cstring>
#include <stdexcept>
#include <utility>
#include <vector>

namespace Backend
{
namespace
{
constexpr glm::ivec2 kLeast(640, 360); // any smaller, and nothing can be read

/// Not every window manager shrinks a window that is larger than its screen; its edges would be out of reach.
glm::ivec2 FitScreen(glm::ivec2 size)
{
    SDL_Rect room{};
    // With 1366 x 700 usable, 1280 x 720 becomes 1280 x 700, and 500 x 300 is raised to 640 x 360.
    // The minimum is applied last, so it wins even on a smaller screen.
    return SDL_GetDisplayUsableBounds(0, &room) == 0 ? glm::max(glm::min(size, {room.w, room.h}), kLeast) : size;
}

SDL_Window* Open(glm::ivec2 size, int samples)
{
    // SDL reads these attributes while it creates the window and its context, so they have to be
    // set before.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
    return SDL_CreateWindow("Marrowby", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                            SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}
}

Window::Window(glm::ivec2 size)
{
    if (SDL_Init(SDL_INIT_VIDEO) != 0) throw std::runtime_error(fmt::format("no display: {}", SDL_GetError()));
    // Without a screen, SDL draws where nobody sees it. That is only for those who ask for it.
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen" && !SDL_getenv("SDL_VIDEODRIVER"))
    {
        // The destructor doesn't run for a constructor that throws, so SDL has to be ended by
        // hand, here and below.
        SDL_Quit();
        throw std::runtime_error("no display: start it from a desktop session");
    }
    size = FitScreen(size);
    // The renderer is only known once there is a context, so the first window finds out whether anti-aliasing is worth its time.
    for (const int samples : {0, 4})
    {
        SDL_Window* window = Open(size, samples);
        void* context = window ? SDL_GL_CreateContext(window) : nullptr;
        if (!context)
        {
            // Copied before the window is destroyed, as that call may replace SDL's error text.
            const std::string reason = SDL_GetError();
            if (window) SDL_DestroyWindow(window);
            // The second attempt failed, but the first window still works and stays.
            if (_context) break; // no anti-aliasing here
            SDL_Quit();
            throw std::runtime_error(fmt::format("no OpenGL ES 3.0: {}", reason));
        }
        if (_context)
        {
            // The plain window goes only now that its anti-aliased successor is complete.
            SDL_GL_DeleteContext(_context);
            SDL_DestroyWindow(_window);
        }
        _window = window;
        _context = context;
        // Asks the context that was just created, which SDL has made current. A software renderer
        // keeps the first window, without anti-aliasing.
        if (DrawsInSoftware()) break;
    }
    SDL_SetWindowMinimumSize(_window, kLeast.x, kLeast.y);
    // A failed second attempt may have left a different context current, or none.
    SDL_GL_MakeCurrent(_window, _context);
}

Window::~Window()
{
    SDL_GL_DeleteContext(_context);
    SDL_DestroyWindow(_window);
    SDL_Quit();
}

glm::ivec2 Window::Pixels() const
{
    glm::ivec2 pixels(0);
    SDL_GL_GetDrawableSize(_window, &pixels.x, &pixels.y);
    return pixels;
}

void Window::Show() { SDL_GL_SwapWindow(_window); }
void Window::SetTurnsPerFrame(int turns) { SDL_GL_SetSwapInterval(turns); }

/// Without a window manager a window has no frame, and nothing else could enlarge or shrink it.
void Window::SetFullScreen(bool isFull)
{
    int top = 0, left = 0, bottom = 0, right = 0;
    SDL_GetWindowBordersSize(_window, &top, &left, &bottom, &right);
    if (isFull && top + left + bottom + right == 0)
    {
        // The old place has to be noted before SetPlace overwrites it.
        _unframed = Place();
        SetPlace(Display());
    }
    SDL_SetWindowFullscreen(_window, isFull ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    // The exchange empties the note, so an old place can't be restored again later. A window with
    // a frame has no note, and SDL alone brings it back.
    if (!isFull && _unframed) SetPlace(*std::exchange(_unframed, std::nullopt));
}

bool Window::CoversDisplay() const { return Place().size == Display().size; }

Window::Area Window::Place() const
{
    Area area{};
    SDL_GetWindowPosition(_window, &area.corner.x, &area.corner.y);
    SDL_GetWindowSize(_window, &area.size.x, &area.size.y);
    return area;
}

void Window::SetPlace(const Area& area)
{
    SDL_SetWindowSize(_window, area.size.x, area.size.y);
    SDL_SetWindowPosition(_window, area.corner.x, area.corner.y);
}

Window::Area Window::Display() const
{
    SDL_Rect bounds{};
    SDL_GetDisplayBounds(std::max(SDL_GetWindowDisplayIndex(_window), 0), &bounds);
    return {{bounds.x, bounds.y}, {bounds.w, bounds.h}};
}

void Window::Browse(const std::string& url)
{
    if (SDL_OpenURL(url.c_str()) != 0) Engine::Log::Error("{} can't be shown: {}", url, SDL_GetError());
}

bool Window::SavePicture(const std::string& path) const
{
    const glm::ivec2 size = Pixels();
    std::vector<uint8_t> pixels(size_t(size.x) * size_t(size.y) * 4);
    // Drawing may have left another framebuffer bound; 0 is the window's own.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_RGB24, size.x, size.y);
    uint8_t* rows = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    for (int y = 0; y < size.y; ++y)
        for (int x = 0; x < size.x; ++x)
        {
            const uint8_t* from = &pixels[(size_t(size.y - 1 - y) * size_t(size.x) + size_t(x)) * 4]; // the lowest row comes first
            // Cairo's RGB24 is a 32-bit number with red in bits 16 to 23 and the top byte unused,
            // so opacity is dropped: 255, 128, 0 becomes 0xFF8000.
            const uint32_t colour = uint32_t(from[0]) << 16 | uint32_t(from[1]) << 8 | from[2];
            std::memcpy(rows + y * stride + x * 4, &colour, 4);
        }
    // Cairo has to be told when its pixels were changed without its functions.
    cairo_surface_mark_dirty(surface);
    const bool written = cairo_surface_write_to_png(surface, path.c_str()) == CAIRO_STATUS_SUCCESS;
    cairo_surface_destroy(surface);
    return written;
}
}
