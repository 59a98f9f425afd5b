// The market's products on shelves, twenty-four at a time: bench-goods PICTURE.png [FIRST PRODUCT]
#include "backend/Window.h"
#include "backend/picture/SceneRenderer.h"
#include "engine/Application.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "engine/visual/Sky.h"
#include "game/economy/EconomyContent.h"
#include "game/models/street/Solids.h"

using namespace Marrowby;

int main(int count, char** arguments)
{
    Engine::Application app;
    Backend::Window window({1600, 900});
    Engine::Screen::SetSize(window.Pixels());
    Backend::SceneRenderer renderer;
    Engine::Object* top = Engine::World::Current().Create("goods");
    top->Add<Engine::Sky>();

    constexpr int kShelves = 3, kOnAShelf = 8;
    constexpr float kApart = 0.34f, kHigh = 0.47f;
    const std::vector<Item> items = EconomyContent::Load().items.items;
    // A negative number or a word counts as 0. Turned straight into size_t, a negative one would
    // wrap to a huge index.
    const size_t first = count > 2 ? size_t(std::max(0, std::atoi(arguments[2]))) : 0;
    Solids boards = {{.position = {0, 0.8f, -0.25f}, .size = {4.2f, 2.2f, 0.05f}, .colour = 0xF3E4CC}};
    for (int shelf = 0; shelf < kShelves; ++shelf)
    {
        // The shelves stand at 1.2, 0.73 and 0.26. Each board lies half its thickness lower, so
        // that its top is at y, where the products stand.
        const float y = 1.2f - float(shelf) * kHigh;
        boards.push_back({.position = {0, y - 0.01f, 0}, .size = {4, 0.02f, 0.4f}, .colour = 0xEBC592});
        for (int i = 0; i < kOnAShelf; ++i)
        {
            // Counts on from shelf to shelf: with 24 as the first product, the second place on the
            // middle shelf gets 24 + 8 + 1 = 33. Places past the last product stay empty.
            const size_t product = first + size_t(shelf * kOnAShelf + i);
            // Eight products 0.34 apart run from 1.19 to -1.19, which centres the row on its
            // board.
            if (product < items.size()) items[product].model.Copy(top)->SetLocalPosition({1.19f - float(i) * kApart, y, 0});
        }
    }
    Place(*top, Thing("boards", boards), {});

    Engine::Object* eye = top->AddChild("eye");
    eye->Add<Engine::Camera>();
    eye->SetPose({0, 1.16f, 1.5f}, Engine::FromEuler({12, 180, 0}));
    app.Frame(1 / 60.0);
    renderer.Draw(window.Pixels());
    if (count > 1) window.SavePicture(arguments[1]);
    window.Show();
}
