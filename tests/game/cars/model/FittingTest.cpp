// How the player puts a part onto the car by hand.
#include "tests/game/cars/model/CarInGarage.h"

namespace {

class Fitting : public CarInGarage {
 protected:
  Steps fitting;

  void Begin(const std::string& part) {
    BuyUpTo(part);
    fitting = AnimateIn(*car->GetPart(part), *this);
    fitting.Advance(0);
  }

  // Returns whether the fitting has ended.
  bool Go(float seconds) {
    for (float time = 0; time < seconds; time += frame) {
      Frame(frame);
      if (!fitting.Advance(frame)) return true;
    }
    return false;
  }

  void Press() { isHeld = true, isIgnored = false; }
  void Lift() { isHeld = false; }
};

TEST_F(Fitting, AWheelIsChangedByHand) {
  ASSERT_TRUE(Load("roadster"));
  Begin("Wheels");
  CarModelSubpart &worn = Piece("WornWheelFrontLeft"), &wheel = Piece("WheelFrontLeft");
  EXPECT_TRUE(worn.object().active());
  EXPECT_FALSE(wheel.object().active());
  Press();
  ASSERT_FALSE(Go(1.1f));
  Lift();
  ASSERT_FALSE(Go(0.7f));
  EXPECT_TRUE(worn.object().active() && wheel.object().active())
      << "the new one is there while the old rolls";
  ASSERT_FALSE(Go(1));
  EXPECT_FALSE(worn.object().active()) << "it has rolled away";
  EXPECT_TRUE(wheel.object().active());
  EXPECT_EQ(wheel.transform().LocalPosition(), wheel.localPositionAtStart);
  EXPECT_EQ(told,
            "look from WheelFrontLeft\nsay Off with the old ones!\nhand\nsay Now pull the wheel off.\ndrag "
            "OldWheel\n"
            "look from WheelFrontLeft\nsay Drag the new one\ndrag Wheel\n");

  // The nut of the new one, then the three others.
  for (int i = 0; i < 200 && !Go(0.5f); ++i) {
    Lift();
    Go(frame);
    Press();
  }
  EXPECT_TRUE(told.ends_with("drag Wheel\nlook from Standard\nchoose Wheels\n")) << told;
  for (CarModelSubpart* piece : car->GetPart("Wheels")->subparts) {
    EXPECT_EQ(piece->object().active(), !piece->subpartInfo.removing) << piece->object().name;
    EXPECT_EQ(piece->transform().LocalPosition(), piece->localPositionAtStart) << piece->object().name;
  }
}

TEST_F(Fitting, ANutStopsWhenTheFingerIsLifted) {
  ASSERT_TRUE(Load("roadster"));
  Begin("Engine");
  ASSERT_FALSE(Go(1.5f));
  EXPECT_TRUE(isShownHow);
  auto nut = [&] { return World::Find<CarNut>()->transform().Position().y; };
  const Transform& seat = *Piece("EngineLid").nutTransforms[0];
  const float outside = nut();
  EXPECT_GT(outside, seat.Position().y + 0.1f);
  EXPECT_FALSE(car->nuts.screwdriver->active());
  Press();
  Go(0.4f);
  const float halfIn = nut();
  EXPECT_LT(halfIn, outside - 0.03f);
  EXPECT_TRUE(car->nuts.screwdriver->active());
  EXPECT_FALSE(isShownHow);
  Lift();
  Go(2);
  EXPECT_EQ(nut(), halfIn);
  EXPECT_TRUE(isShownHow) << "the hand appears again when the finger is lifted";
  EXPECT_EQ(words, "Hold your finger down");
  Press();
  Go(0.7f);
  EXPECT_NEAR(nut(), seat.Position().y, 0.001f);
  EXPECT_EQ(words, "");

  // The finger stays down. The next nut waits until the finger has been lifted, and a hand shows what to do.
  told.clear();
  Go(3);
  EXPECT_EQ(told, "hand\n");
  EXPECT_EQ(World::Count<CarNut>(), 2);
  for (int i = 0; i < 2; ++i) {
    Press();
    EXPECT_EQ(Go(1.4f), i == 1);
  }
  EXPECT_EQ(World::Count<CarNut>(), 0) << "the nuts disappear once they are screwed in";
}

TEST_F(Fitting, APieceShootsPastItsSeatAndComesToRestInIt) {
  ASSERT_TRUE(Load("roadster"));
  BuyUpTo("Body");
  CarModelSubpart& shell = Piece("Shell");
  shell.SetOffsetPosition(0.4f);
  Steps coming = shell.InAnimationOffset();
  int turns = 0;  // changes of direction on its way
  float last = 1, way = -1;
  bool hasGiven = false;
  while (coming.Advance(frame)) {
    const float left = glm::distance(shell.transform().LocalPosition(), shell.localPositionAtStart);
    if ((left - last) * way < 0) ++turns, way = -way;
    last = left;
    Frame(frame);
    hasGiven = hasGiven || car->transform().LocalPosition() != Vector3(0);
  }
  EXPECT_GE(turns, 3) << "it swings out, lands, springs back and comes to rest";
  EXPECT_TRUE(hasGiven);
  EXPECT_EQ(shell.transform().LocalPosition(), shell.localPositionAtStart);
  Frames(1);
  EXPECT_EQ(car->transform().LocalPosition(), Vector3(0));
}

// If the program ends while a part is being fitted, the part is on the car at the next start.
TEST_F(Fitting, DroppedHalfWayThePartIsThere) {
  ASSERT_TRUE(Load("roadster"));
  Begin("Doors");
  Go(0.2f);
  fitting = nullptr;
  car->InitForRuntime();
  Frames(1);
  for (CarModelSubpart* piece : car->GetPart("Doors")->subparts) {
    EXPECT_TRUE(piece->object().active());
    EXPECT_EQ(piece->transform().LocalPosition(), piece->localPositionAtStart);
    EXPECT_EQ(piece->transform().scale, Vector3(1));
  }
}

}  // namespace
