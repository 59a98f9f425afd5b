/*
 * Shares one drawing between all pictures of equal description and gives it room in the layers
 * when it is first asked for. The constructor looks the description up; SlotsOf takes slots and
 * puts the drawing on the list of unpainted ones. From there PaintNew paints it at once, or
 * TakeOrders lets other threads do it and Finish strikes it off. The drawing's destructor gives
 * everything back. The shared state has no lock; an Order carries its own number and slots.
 */
#include "engine/visual/PictureStore.h"
#include "engine/text/Texts.h"
#include <algorithm>
#include <bit>
#include <unordered_map>

namespace Engine
{
struct Picture::Drawn
{
    explicit Drawn(Face face) : face(std::move(face)) {}
    ~Drawn();
    Face face;
    mutable std::vector<PictureSlot> slots;
};

struct PictureStore::Layers
{
    // Weak, so that the map keeps no picture alive. A drawing erases its own entry when it dies,
    // and the loops over this map rely on that when they use lock().
    std::unordered_map<std::string, std::weak_ptr<const Picture::Drawn>> byDescription;
    struct Layer
    {
        int rows = 0;         // of each of its slots
        bool isClear = false; // from afar neighbours shine through, which would show around words without a ground
        // Bit n stands for the slot that begins at row n * rows; with at least 64 rows each there
        // are four at most.
        uint8_t taken = 0;    // a bit for each slot
    };
    std::vector<Layer> layers{{.taken = 1}}; // the first stays blank
    struct Waiting
    {
        const Picture::Drawn* drawn;
        // True from the start for a picture that still shows words in the old language, so that
        // ShowGrounds doesn't wipe them out.
        bool showsGround = false;
        uint64_t order = 0; // the one that another thread is working on
    };
    std::vector<Waiting> unpainted; // in the order in which they were seen
    uint64_t lastOrder = 0;

    int language = 0;               // Texts::Version() of what is painted

    PictureSlot Take(int rows, bool isClear);
    void FollowLanguage();
    Order Begin(Waiting& waiting);
    void Paint(Waiting& waiting, const Upload& upload);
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
        // Kind and text length go in before the contents, so that two different lists of marks
        // can't run together into the same bytes.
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

/// As many as make its pixels about square: more would cost memory and only blur it, because smaller versions are chosen earlier.
int PartsFor(const Picture::Face& face)
{
    constexpr int kMost = 8;
    constexpr float kSpare = 0.05f; // too little to notice
    return std::clamp(face.sharpness, 1, std::clamp(int(std::ceil(face.width - kSpare)), 1, kMost));
}

/// Limited for the same reason.
int RowsFor(const Picture::Face& face, int parts)
{
    constexpr int kSide = PictureSlot::kSide, kFewest = kSide / 4;
    constexpr float kSqueeze = 1.15f; // too little to notice
    // A tag 2.25 wide in one part has 256 / 2.25 = 114 pixels to a height: 128 * 1.15 = 147 is
    // more, so 256 is halved, but 64 * 1.15 = 74 isn't, so it stays at 128.
    int rows = kSide;
    while (rows > kFewest && float(rows / 2) * kSqueeze > float(kSide * parts) / face.width) rows /= 2;
    return rows;
}

bool HasLiveTerms(const Picture::Face& face)
{
    return std::ranges::any_of(face.marks, [](const Picture::Mark& mark) {
        const auto* text = std::get_if<Picture::Text>(&mark);
        return text && HasLiveTerm(text->text); });
}
}

void PictureStore::Order::Paint(const Upload& upload) const
{
    constexpr int kSide = PictureSlot::kSide;
    // Three slots give 3 * 240 = 720 pixels of picture; each slot also repeats 8 pixels of its
    // neighbours at either side.
    const int overlap = slots.size() > 1 ? PictureSlot::kOverlap : 0, own = kSide - 2 * overlap, width = own * int(slots.size());
    const int rows = slots[0].rows, rim = slots[0].Rim(), height = rows - 2 * rim;
    const std::vector<uint8_t> pixels = face.Paint(width, height);
    std::vector<uint8_t> part(size_t(kSide) * size_t(rows) * 4);
    int left = -overlap;
    for (const PictureSlot& slot : slots)
    {
        for (int y = 0; y < rows; ++y)
        {
            const uint8_t* row = &pixels[size_t(std::clamp(y - rim, 0, height - 1) * width) * 4];
            for (int x = 0; x < kSide; ++x) std::copy_n(row + std::clamp(left + x, 0, width - 1) * 4, 4, &part[size_t(y * kSide + x) * 4]);
        }
        // The buffer is filled anew for the next slot, so the upload must be done with it when it
        // returns.
        upload(slot, part);
        left += own;
    }
}

// Prefers a gap in a layer of the same kind, then an empty layer, which may change its kind, and
// only then adds one. With 64 rows and taken = 1011 in binary, two ones from the right make the
// new slot start at row 128.
PictureSlot PictureStore::Layers::Take(int rows, bool isClear)
{
    auto layer = std::ranges::find_if(layers, [&](const Layer& l) {
        return l.taken && l.rows == rows && l.isClear == isClear && std::countr_one(l.taken) * rows < PictureSlot::kSide; });
    if (layer == layers.end()) layer = std::ranges::find(layers, 0, &Layer::taken);
    if (layer == layers.end()) layer = layers.insert(layer, Layer());
    const int free = std::countr_one(layer->taken);
    *layer = {.rows = rows, .isClear = isClear, .taken = uint8_t(layer->taken | 1 << free)};
    return {.layer = uint16_t(layer - layers.begin()), .top = uint16_t(free * rows), .rows = uint16_t(rows)};
}

/// The old words stay until the new ones are painted over them.
void PictureStore::Layers::FollowLanguage()
{
    if (std::exchange(language, Texts::Version()) == Texts::Version()) return;
    for (const auto& [description, known] : byDescription)
    {
        const auto drawn = known.lock();
        if (drawn->slots.empty() || !HasLiveTerms(drawn->face)) continue;
        // One that waits already loses its number: an order under way is then refused by Finish,
        // and TakeOrders hands it out again.
        const auto waiting = std::ranges::find(unpainted, drawn.get(), &Waiting::drawn);
        if (waiting == unpainted.end()) unpainted.push_back({drawn.get(), true});
        else waiting->order = 0;
    }
}

PictureStore::Order PictureStore::Layers::Begin(Waiting& waiting)
{
    waiting.order = ++lastOrder;
    return {waiting.order, FacePainter(waiting.drawn->face), waiting.drawn->slots};
}

void PictureStore::Layers::Paint(Waiting& waiting, const Upload& upload)
{
    const Order order = Begin(waiting);
    order.Paint(upload);
    // This erases the entry, so the reference to it is dead afterwards.
    Finish(order);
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
    // The list holds plain pointers, so the entry must go before the drawing does.
    std::erase_if(all.unpainted, [this](const auto& waiting) { return waiting.drawn == this; });
    for (const PictureSlot& slot : slots) all.layers[slot.layer].taken &= uint8_t(~(1 << slot.top / slot.rows));
    all.byDescription.erase(KeyOf(face));
}

std::span<const PictureSlot> PictureStore::SlotsOf(const Picture& picture)
{
    if (!picture) return {};
    const Picture::Drawn& drawn = *picture._drawn;
    if (!drawn.slots.empty()) return drawn.slots;
    const int parts = PartsFor(drawn.face);
    // Near the limit it asks for wholly empty layers, even if a shared one had a gap. Nothing is
    // kept then, so the next call tries again.
    if (LayerCount() + parts > kMostLayers && std::ranges::count(All().layers, 0, &Layers::Layer::taken) < parts) return {};
    for (int i = 0; i < parts; ++i) drawn.slots.push_back(All().Take(RowsFor(drawn.face, parts), drawn.face.ground.a < 1));
    All().unpainted.push_back({&drawn});
    return drawn.slots;
}

bool PictureStore::IsPainted(const Picture& picture)
{
    const auto isIt = [&](const Layers::Waiting& waiting) { return waiting.drawn == picture._drawn.get(); };
    // Asking also gives a new picture its slots and queues it, so SlotsOf must come first. One
    // without slots counts as painted: there is nothing to wait for.
    return SlotsOf(picture).empty() || std::ranges::none_of(All().unpainted, isIt);
}

int PictureStore::LayerCount() { return int(All().layers.size()); }

// Also paints what other threads are working on; their orders are then refused, as Begin gives a
// new number.
void PictureStore::PaintNew(const Upload& upload)
{
    Layers& all = All();
    all.FollowLanguage();
    while (!all.unpainted.empty()) all.Paint(all.unpainted.front(), upload);
}

std::vector<PictureStore::Order> PictureStore::TakeOrders(size_t most)
{
    Layers& all = All();
    all.FollowLanguage();
    std::vector<Order> orders;
    // Entries stay in the list until Finish, so that IsPainted remains false meanwhile.
    for (Layers::Waiting& waiting : all.unpainted)
        if (!waiting.order && orders.size() < most) orders.push_back(all.Begin(waiting));
    return orders;
}

bool PictureStore::Finish(const Order& order)
{
    return std::erase_if(All().unpainted, [&](const Layers::Waiting& waiting) { return waiting.order == order.number; }) > 0;
}

void PictureStore::ShowGrounds(const Upload& upload)
{
    for (Layers::Waiting& waiting : All().unpainted)
    {
        if (std::exchange(waiting.showsGround, true)) continue;
        const Colour ground = waiting.drawn->face.ground;
        const glm::u8vec4 ink(glm::vec4(ground.Rgb() * ground.a, ground.a) * 255.0f);
        const std::vector<glm::u8vec4> pixels(size_t(PictureSlot::kSide) * waiting.drawn->slots[0].rows, ink);
        for (const PictureSlot& slot : waiting.drawn->slots) upload(slot, {&pixels[0][0], pixels.size() * 4});
    }
}

void PictureStore::PaintAgain()
{
    Layers& all = All();
    // Orders under way lose their entries and are refused; slots stay as they are.
    all.unpainted.clear();
    for (const auto& [description, known] : all.byDescription)
        if (const auto drawn = known.lock(); !drawn->slots.empty()) all.unpainted.push_back({drawn.get()});
}
}
