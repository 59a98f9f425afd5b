#include "engine/visual/PictureStore.h"
#include <algorithm>
#include <unordered_map>

namespace Engine
{
struct Picture::Drawn
{
    explicit Drawn(Face face) : face(std::move(face)) {}
    ~Drawn();
    Face face;
    mutable std::vector<uint16_t> layers;
};

struct PictureStore::Layers
{
    std::unordered_map<std::string, std::weak_ptr<const Picture::Drawn>> byDescription;
    std::vector<const Picture::Drawn*> owners{nullptr}; // of each layer; the first stays blank
    struct Waiting { const Picture::Drawn* drawn; bool showsGround = false; };
    std::vector<Waiting> unpainted; // in the order in which they were seen
};

namespace
{
/// All that a description says, as bytes.
std::string KeyOf(const Picture::Face& face)
{
    std::string key;
    const auto add = [&](const auto& plain) { key.append(reinterpret_cast<const char*>(&plain), sizeof(plain)); };
    add(face.ground), add(face.below), add(face.width), add(face.sharpness);
    for (const Picture::Mark& mark : face.marks)
    {
        key += char(mark.index());
        if (const auto* text = std::get_if<Picture::Text>(&mark))
        {
            add(text->text.size()), add(text->at), add(text->size), add(text->colour);
            key += text->text;
        }
        else std::visit([&](const auto& plain) {
            if constexpr (!std::is_same_v<std::decay_t<decltype(plain)>, Picture::Text>) add(plain); }, mark);
    }
    return key;
}

void Paint(const Picture::Face& face, std::span<const uint16_t> layers, const PictureStore::Upload& upload)
{
    constexpr int kSide = PictureStore::kSide;
    const int overlap = layers.size() > 1 ? PictureStore::kOverlap : 0, own = kSide - 2 * overlap, width = own * int(layers.size());
    const std::vector<uint8_t> pixels = PaintFace(face, width, kSide);
    std::vector<uint8_t> part(size_t(kSide) * size_t(kSide) * 4);
    int left = -overlap;
    for (uint16_t layer : layers)
    {
        for (int y = 0; y < kSide; ++y)
            for (int x = 0; x < kSide; ++x)
                std::copy_n(&pixels[size_t(y * width + std::clamp(left + x, 0, width - 1)) * 4], 4, &part[size_t(y * kSide + x) * 4]);
        upload(layer, part);
        left += own;
    }
}
}

PictureStore::Layers& PictureStore::All()
{
    static Layers* layers = new Layers; // pictures may live until the very end of the program
    return *layers;
}

std::shared_ptr<const Picture::Drawn> PictureStore::Find(Picture::Face&& face)
{
    std::weak_ptr<const Picture::Drawn>& known = All().byDescription[KeyOf(face)];
    std::shared_ptr<const Picture::Drawn> drawn = known.lock();
    if (!drawn) known = drawn = std::make_shared<Picture::Drawn>(std::move(face));
    return drawn;
}

const Picture::Face* Picture::Description() const { return _drawn ? &_drawn->face : nullptr; }

Picture::Picture(Face face) : _drawn(PictureStore::Find(std::move(face))) {}

Picture::Drawn::~Drawn()
{
    PictureStore::Layers& all = PictureStore::All();
    std::erase_if(all.unpainted, [this](const auto& waiting) { return waiting.drawn == this; });
    for (uint16_t layer : layers) all.owners[layer] = nullptr;
    all.byDescription.erase(KeyOf(face));
}

std::span<const uint16_t> PictureStore::LayersOf(const Picture& picture)
{
    if (!picture) return {};
    const Picture::Drawn& drawn = *picture._drawn;
    if (!drawn.layers.empty()) return drawn.layers;
    Layers& all = All();
    for (int i = 0; i < std::clamp(drawn.face.sharpness, 1, 8); ++i)
    {
        auto free = std::find(all.owners.begin() + 1, all.owners.end(), nullptr);
        if (free == all.owners.end()) free = all.owners.insert(free, nullptr);
        *free = &drawn;
        drawn.layers.push_back(uint16_t(free - all.owners.begin()));
    }
    all.unpainted.push_back({&drawn});
    return drawn.layers;
}

int PictureStore::LayerCount() { return int(All().owners.size()); }

void PictureStore::PaintNew(const Upload& upload, const Deadline& until)
{
    std::vector<Layers::Waiting>& unpainted = All().unpainted;
    size_t painted = 0;
    for (; painted < unpainted.size() && !until.IsOver(); ++painted)
        Paint(unpainted[painted].drawn->face, unpainted[painted].drawn->layers, upload);
    unpainted.erase(unpainted.begin(), unpainted.begin() + long(painted));
}

void PictureStore::ShowGrounds(const Upload& upload)
{
    for (Layers::Waiting& waiting : All().unpainted)
    {
        if (std::exchange(waiting.showsGround, true)) continue;
        const Colour ground = waiting.drawn->face.ground;
        const glm::vec4 ink = glm::vec4(ground.Rgb() * ground.a, ground.a) * 255.0f;
        std::vector<uint8_t> pixels(size_t(kSide) * kSide * 4);
        for (size_t i = 0; i < pixels.size(); ++i) pixels[i] = uint8_t(ink[int(i % 4)]);
        for (uint16_t layer : waiting.drawn->layers) upload(layer, pixels);
    }
}

void PictureStore::PaintAgain()
{
    Layers& all = All();
    all.unpainted.clear();
    for (const Picture::Drawn* drawn : all.owners)
        if (drawn && std::ranges::find(all.unpainted, drawn, &Layers::Waiting::drawn) == all.unpainted.end())
            all.unpainted.push_back({drawn});
}
}
