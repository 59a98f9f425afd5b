#pragma once
#include <vector>

namespace Engine
{
class Model;
class Outline;
class WorldText;

/// What a window shows of the scene. Without a window there is none, and models only keep their solids.
class Stage
{
public:
    Stage();
    ~Stage();
    Stage(const Stage&) = delete;
    static Stage* Current();

    void Enter(Model& model);
    void Leave(Model& model);
    void Change(Model& model);
    void Enter(Outline& outline) { _outlines.push_back(&outline); }
    void Leave(Outline& outline) { std::erase(_outlines, &outline); }
    void Enter(WorldText& text) { _texts.push_back(&text); }
    void Leave(WorldText& text) { std::erase(_texts, &text); }

private:
    std::vector<Model*> _models;
    std::vector<Outline*> _outlines;
    std::vector<WorldText*> _texts;
};
}
