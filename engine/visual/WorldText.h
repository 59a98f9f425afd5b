#pragma once
#include "engine/core/Colour.h"
#include "engine/objects/Component.h"
#include "engine/visual/Picture.h"
#include <string>
#include <optional>

namespace Engine
{
/// Words in the scene, centred on the object and read from its front.
class WorldText : public Component
{
public:
    explicit WorldText(std::string text = {}, float height = 0.2f, Colour colour = {});

    const std::string& Text() const { return _text; }
    void SetText(std::string text);
    void SetPlate(Colour colour);      ///< a pill behind the words, where the scene is too busy to read them
    void ShowPicture(Picture picture); ///< in place of words
    void SetHeight(float metres) { _height = metres; }
    void SetFacesCamera(bool faces) { _facesCamera = faces; } ///< read from everywhere

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Stage;
    void Draw();
    void FollowPainted();

    std::string _text;
    float _height;
    Colour _colour;
    std::optional<Colour> _plate;
    bool _facesCamera = false;
    Picture _picture, _shown; // the old words are shown until the new ones are painted
};
}
