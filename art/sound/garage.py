"""The effects of the garage, where a car is put together. They are heard again and again, so they are short."""
from materials import air, brass, cloth, cushion, hertz, mix, steel, wood


def car_screw(hertz):
    """One notch of a screwdriver's ratchet."""
    return mix((0, 0.5 * wood(hertz, 0.02)), (0.006, 0.2 * brass(3600, 0.03)), (0.03, 0.25 * wood(hertz * 0.81, 0.02)))


def car_nut():
    """A nut bites into the leather below, and is tight."""
    return mix((0, 0.25 * cloth(0.09, [900, 2600], [0.3, 1, 0.2])),
               (0, 0.8 * cushion(190, 0.1)), (0, 0.5 * wood(520, 0.08)), (0.004, 0.2 * brass(1900, 0.16)))


def car_land():
    """A stuffed piece drops into its place, and its frame knocks back once."""
    return mix((0, 0.6 * cushion(130, 0.16)), (0.004, 1.1 * wood(hertz('G4'), 0.14)),
               (0.09, 0.3 * cushion(150, 0.1)), (0.092, 0.2 * wood(330, 0.07)), (0.02, 0.1 * brass(1500, 0.2)))


def car_open():
    """A press stud lets go, and the lid swings on its hinge."""
    return mix((0, 0.35 * wood(1500, 0.03)), (0.004, 0.15 * brass(2700, 0.06)),
               (0.02, 0.5 * cloth(0.28, [700, 1900, 800], [0.2, 1, 0])))


def car_close():
    """The lid swings back, air is pressed out of the seam, and the stud snaps shut."""
    return mix((0, 0.4 * cloth(0.35, [1400, 600], [0.2, 1, 0])), (0.35, cushion(140, 0.16)),
               (0.354, 0.5 * wood(300, 0.1)), (0.362, 0.2 * brass(2400, 0.07)))


def car_can():
    """The spray can is shaken, and the pea in it knocks at both ends."""
    return mix(*[(start, force * mix((0, 0.5 * steel(hertz, 0.07)), (0, 0.35 * wood(hertz / 3, 0.06)),
                                     (0.012, 0.15 * steel(hertz * 1.3, 0.03))))
                 for start, force, hertz in ((0, 0.6, 1900), (0.085, 1, 1620), (0.18, 0.8, 1900), (0.262, 1, 1620),
                                             (0.35, 0.7, 1900), (0.43, 0.5, 1620))])


def car_spray():
    """Paint leaves the can as long as it is pressed: air through a small hole, and drops that land on cloth."""
    return air(1.5, 5200, 0.9) + 0.5 * air(1.5, 1300, 0.7)


EFFECTS = [
    (car_screw, 0.07, -6, 2000, 2120, 2250, 2380),
    (car_nut, 0.25, 0),
    (car_land, 0.35, 1),
    (car_open, 0.4, -2),
    (car_close, 0.6, 0),
    (car_can, 0.55, -4),
    (car_spray, None, -5),
]
