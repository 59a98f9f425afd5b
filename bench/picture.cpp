// Draws the demo store in a window and says how long a frame takes: bench-picture [PICTURE.png [PLACE [FRAMES]]]
#include "backend/Window.h"
#include "backend/picture/SceneRenderer.h"
#include "bench/DemoStore.h"
#include "engine/Application.h"
#include "engine/visual/Screen.h"
#include <chrono>
#include <epoxy/gl.h>
#include <malloc.h>

// Builds the demo store, poses the camera at one of eight places and times each draw on the wall
// clock. Processor time is gathered separately over the whole loop and averaged at the end.
int main(int count, char** arguments)
{
    mallopt(M_TRIM_THRESHOLD, 1 << 30); // software GL gets its memory anew each frame otherwise
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    Engine::Application app;
    Backend::Window window({1280, 720});
    window.SetTurnsPerFrame(0);
    Engine::Screen::SetSize(window.Pixels());
    Backend::SceneRenderer renderer;
    Engine::Object* top = Engine::World::Current().Create("demo");
    Engine::Camera* camera = Demo::AddStore(*top);

    struct Place { glm::vec3 eye, euler; };
    constexpr Place kPlaces[] = {{{0.25f, 1.62f, -3.65f}, {7.2f, -1.6f, 0}}, {{-0.4f, 1.6f, 2.2f}, {10, -70, 0}},
                                 {{-3, 1.6f, -4.6f}, {14, -20, 0}},          {{2.3f, 1.6f, -2.4f}, {20, 0, 0}},
                                 {{-0.3f, 1.5f, -1.9f}, {6, 0, 0}},          {{12, 9, -14}, {28, -38, 0}},
                                 {{-2.6f, 1.7f, -5.4f}, {10, -8, 0}},        {{-11, 3, -9}, {-4, 30, 0}}};
    constexpr int kWithEffects = 6; // and those after it
    // Without arguments it stands at place 0 and draws 60 frames. atoi turns text that isn't a
    // number into 0.
    const int place = count > 2 ? std::atoi(arguments[2]) : 0, frames = count > 3 ? std::atoi(arguments[3]) : 60;
    camera->Owner()->SetPose(kPlaces[place % 8].eye, Engine::FromEuler(kPlaces[place % 8].euler));
    if (place >= kWithEffects) Demo::ShowEffects(*top);

    std::vector<double> times;
    // Others may use the machine: processor time says more then. This thread prepares triangles, all together fill the picture.
    const auto processor = [](clockid_t clock) {
        timespec time;
        clock_gettime(clock, &time);
        return double(time.tv_sec) * 1000 + double(time.tv_nsec) / 1e6; };
    double allThreads = 0, thisThread = 0;
    for (int i = 0; i < frames; ++i)
    {
        app.Frame(1 / 60.0);
        // The baseline is read after the second app.Frame, so the first draw, whatever it has to
        // set up, stays out of the averages. With 60 frames they cover 59 draws, hence the divisor
        // frames - 1 below.
        if (i == 1) allThreads = processor(CLOCK_PROCESS_CPUTIME_ID), thisThread = processor(CLOCK_THREAD_CPUTIME_ID);
        const auto before = std::chrono::steady_clock::now();
        renderer.Draw(window.Pixels());
        // GL may only queue the commands. Without waiting for them here, the clock would stop
        // before the picture is done.
        glFinish();
        times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - before).count());
        // Saving and showing come after the time was taken, so they don't lengthen it. They do
        // count in the processor totals.
        if (i + 1 == frames && count > 1) window.SavePicture(arguments[1]);
        window.Show();
    }
    allThreads = (processor(CLOCK_PROCESS_CPUTIME_ID) - allThreads) / (frames - 1);
    thisThread = (processor(CLOCK_THREAD_CPUTIME_ID) - thisThread) / (frames - 1);
    // Must be read before sorting, which loses the order of the frames.
    const double first = times[0];
    std::ranges::sort(times);
    size_t solids = 0;
    for (const Engine::Model* model : top->GetAllInChildren<Engine::Model>()) solids += model->Solids().size();
    // The middle of the sorted times is the median, which a few slow frames hardly move. Of 60
    // times it is the one at index 30.
    std::printf("%zu solids, a frame takes %.1f ms (best %.1f, the first %.0f); processor time: this thread %.1f, all threads %.1f\n",
                solids, times[times.size() / 2], times[0], first, thisThread, allThreads);
}
