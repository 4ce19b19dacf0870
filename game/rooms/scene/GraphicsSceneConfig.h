// What a room consists of: the things in it, each with its looks, its price, and what must be owned before
// it.
//
// Places are pixels of the room's picture: (0, 0) is its upper left corner, x grows to the right and y
// upward, so that y is negative in all of it. What the player owns is kept in the progress (RoomsBackend.h),
// and is read from there each time.
#pragma once

#include "engine/draw/Sprite.h"
#include "game/home/progress/RoomsBackend.h"
#include "game/rooms/scene/SceneObjectsDB.h"

class DecoratingScene;

struct GraphicsSceneConfig {
  static constexpr int lightDepth = 1000;  // in front of all things

  // Part of the area where a touch hits a thing. The plane says how near the thing is at each point.
  struct Triangle {
    struct PlaneZSetup {
      float dc = 0, ac = 0, bc = 0;
    };

    PlaneZSetup planeZSetup;
    Vector2 p1{0}, p2{0}, p3{0};

    float GetZ(Vector2 at) const { return planeZSetup.dc - at.x * planeZSetup.ac - at.y * planeZSetup.bc; }
    bool Contains(Vector2 at) const;
  };

  // One layer of a look. Layers of shadow and light stay as they are when the thing moves, and don't count as
  // its picture.
  struct VisualSprite {
    std::string spriteName;
    Ref<Sprite> sprite;
    bool isShadow = false;
    bool isLight = false;  // it only brightens what is below; isShadow is set, too
    int left = 0, right = 0, bottom = 0,
        top = 0;               // both measured downward from the picture's upper edge: top is the lower one
    Vector3 pivotPosition{0};  // the point that it grows from
    int depth = 0;             // higher is in front

    int width() const { return right - left; }
    int height() const { return top - bottom; }
    Vector3 spritePosition() const { return {(left + right) / 2.0f, -(bottom + top) / 2.0f, 0}; }
  };

  struct Variation {
    std::string name;
    std::vector<VisualSprite> sprites;
    Ref<Sprite> thumbnailSprite;
    std::vector<Triangle> hitboxTriangles;
    std::vector<Vector2> outline;  // the thread around it
  };

  class VisualObject {
   public:
    struct HitResult {
      bool isHit = false;
      int hitDepth = 0;
    };

    std::string name;
    std::vector<Variation> variations;          // to choose from; empty for things that aren't for sale
    std::optional<Variation> defaultVariation;  // shown before it is owned
    SceneObjectsDB::SceneObjectInfo sceneObjectInfo;
    Vector3 iconHandlePosition{0};

    void Init(std::shared_ptr<RoomsBackend::RoomAccessor> room) { roomAccessor_ = std::move(room); }

    bool isOwned() { return model().visualObject->isOwned; }
    void SetIsOwned(bool owned);
    int ownedVariationIndex() { return KnownVariationIndex(model().visualObject->selectedVariationIndex); }
    void SetOwnedVariationIndex(int index);
    const Variation* ownedVariation();         // null if the thing has no looks to choose from
    int KnownVariationIndex(int saved) const;  // 0 for a look that only another version of the game has

    bool IsUnlocked(const DecoratingScene& scene);

    std::string displayName() const;
    const std::string& animationSettingsName() const;

    HitResult GetHitResult(Vector2 psdPosition);

    int maxDepth() const;       // of its looks; 0 without any
    int startingDepth() const;  // the lowest, including shadows and the default look
    int depthForMarkerLines() const {
      return sceneObjectInfo.isMarkersAbove ? maxDepth() + 1 : startingDepth() - 1;
    }

   private:
    std::shared_ptr<RoomsBackend::RoomAccessor> roomAccessor_;
    std::shared_ptr<RoomsBackend::VisualObjectAccessor> visualObjectModel_;

    RoomsBackend::RoomAccessor& roomAccessor();
    RoomsBackend::VisualObjectAccessor& model();
  };

  int width = 0, height = 0;  // of the picture
  std::vector<VisualObject> objects;
};
