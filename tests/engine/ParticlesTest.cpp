/*
 * Advances a whole Application and counts the Model components below a source object, one for each
 * particle in the air; the panel test counts drawn quads instead. Bursts last about a second, so
 * the checks stand on both sides of that.
 */
#include "engine/particles/Particles.h"
#include "engine/Application.h"
#include "engine/particles/ParticleLayer.h"
#include "engine/time/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/DrawList.h"
#include "engine/visual/Model.h"

using namespace Engine;

namespace
{
struct ParticlesTest : testing::Test
{
    size_t Shown() const { return source->GetAllInChildren<Model>().size(); }

    Application app;
    Object* source = World::Current().Create("source");
};
}

TEST_F(ParticlesTest, BurstsFlyFromTheObjectOverlapAndEnd)
{
    source->SetPosition({5, 0, 0});
    auto* particles = source->Add<Particles>(
        ParticleEffect{.count = 5, .size = {1, 1}, .direction = 0, .fan = 0, .speed = {2, 2}, .gravity = 8});
    app.Advance(1);
    EXPECT_EQ(Shown(), 0u);
    particles->Play();
    app.Advance(0.5);
    // Half a second at speed 2 along x makes 1, and the fall is 8 * 0.5 * 0.5 / 2 = 1, so (5, 0,
    // 0) becomes (6, -1, 0).
    EXPECT_LT(glm::distance(source->Child(0)->Position(), {6, -1, 0}), 0.01f);
    particles->Play();
    app.Advance(0.4);
    // The first burst is 0.9 seconds old and the second 0.4, so both are in the air.
    EXPECT_EQ(Shown(), 10u);
    app.Advance(0.2);
    EXPECT_EQ(Shown(), 5u);
    app.Advance(0.5);
    EXPECT_EQ(Shown(), 0u);
    EXPECT_FALSE(particles->IsPlaying());
}

TEST_F(ParticlesTest, ALoopRunsWhileItIsShown)
{
    auto* particles = source->Add<Particles>(ParticleEffect{.count = 4, .loops = true});
    particles->Play(); // runs already
    app.Advance(20.1);
    EXPECT_EQ(Shown(), 4u);
    EXPECT_TRUE(particles->IsPlaying());

    source->SetActive(false);
    EXPECT_FALSE(particles->IsPlaying());
    source->SetActive(true);
    EXPECT_EQ(Shown(), 0u);
    app.Advance(0.3);
    // A loop begins empty again and spreads its 4 particles over time.
    EXPECT_EQ(Shown(), 2u);
}

TEST_F(ParticlesTest, WhatIsPlayedOnceLeavesNothingBehind)
{
    Particles::PlayOnce(*source, {0, 1, 0}, {.count = 3});
    app.Advance(0.5);
    EXPECT_EQ(Shown(), 3u);
    app.Advance(0.6);
    EXPECT_EQ(source->ChildCount(), 0u);
}

TEST_F(ParticlesTest, InAPanelTheyFlyWhileTheGameStandsStillAndGoWithThePanel)
{
    const auto drawn = [] {
        DrawList list(Interface::Current().Texts(), 1280, 720);
        Interface::Current().Draw(list);
        return list.Quads(); };
    Canvas* canvas = World::Current().Attach(std::make_unique<Canvas>());
    ParticleLayer* layer = canvas->Attach(std::make_unique<ParticleLayer>());
    // Game time is stopped, so the panel's particles have to fly on unscaled time.
    Time::SetScale(0);
    app.Advance(0.1);
    layer->PlayAt({300, 540}, {.pictures = {"⭐"}, .count = 1, .size = {30, 30}, .drift = {600, 0, 0}});
    app.Advance(0.5);
    const auto quads = drawn();
    ASSERT_EQ(quads.size(), 1u);
    // The centre drifts from x = 300 to 600 in half a second. The picture is drawn at two thirds
    // of the layer's units, so (600, 540) lands at (400, 360).
    EXPECT_LT(glm::distance(quads[0].corner + (quads[0].across + quads[0].down) / 2.0f, {400, 360}), 2);

    canvas->SetActive(false);
    app.Advance(0.1);
    canvas->SetActive(true);
    EXPECT_TRUE(drawn().empty());
}
