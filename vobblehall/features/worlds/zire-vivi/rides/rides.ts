import { drawTurned } from '../../../../map/buildings/buildings.ts';
import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { TW } from '../../../../map/plots/grid.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { mRot } from '../../../../map/view/turns.ts';
import type { View } from '../../../../map/view/view.ts';
import { type Built, builtOf, middleOf, moverAt, objectAt, pkP } from '../places.ts';
import { ZIRE_VIVI } from '../state.ts';
import { passengers } from './passengers.ts';
import { drawRide, frameAt, framesOf } from './pictures.ts';

/** The height of the tallest ride, in world pixels. */
const MAX_HEIGHT = 230;

/** Rides only have pictures from the front, so rotated ones are mirrored. */
function isMirrored({ item, entry }: Built) {
  return entry.w === entry.h ? item.rot === 1 : mRot(ZIRE_VIVI) % 2 === 1;
}

function wideOf({ entry }: Built) {
  return ((entry.w + entry.h) * TW) / 4 + 24;
}

/** Rides without animation, and without the vehicles on them. */
export function staticRides() {
  return rideThings((frames) => !frames);
}

/** Animated rides, for taps. They cover all of their frames. */
export function tappableRides() {
  return rideThings(Boolean);
}

function rideThings(isMeant: (frames: number) => boolean): StaticObject[] {
  const selected = builtOf('ride').filter(({ item }) => isMeant(framesOf(item.code)));
  return selected.map((ride) => {
    const { code } = ride.item;
    const frames = Array.from({ length: framesOf(code) }, (_, frame) => `${code}_${frame}`);
    const draw = (surface: Surface, x: number, y: number) =>
      drawTurned(surface, x, Number(isMirrored(ride)), () => {
        for (const picture of frames.length ? frames : [code]) drawRide(surface, picture, x, y);
      });
    return objectAt(middleOf(ride), draw, { wide: wideOf(ride), tall: MAX_HEIGHT, answers: true });
  });
}

/** Animated rides, and the vehicles on all rides. */
export function movingRides(view: View): Moving[] {
  return builtOf('ride')
    .filter((ride) => isNear(ride, view))
    .flatMap((ride) => {
      const { code, x, y } = ride.item;
      const phase = 3 * x + y;
      const inPlace = (draw: (surface: Surface, x: number, y: number) => void, nearer: number) =>
        moverAt(
          middleOf(ride),
          (surface, left, foot) =>
            drawTurned(surface, left, Number(isMirrored(ride)), () => draw(surface, left, foot)),
          { nearer },
        );
      const itself = framesOf(code)
        ? [
            inPlace(
              (surface, left, foot) => drawRide(surface, frameAt(code, view.seconds, phase), left, foot),
              0,
            ),
          ]
        : [];
      const aboard = passengers(code, view.seconds + phase).map(({ picture, across, down }, index) =>
        inPlace(
          (surface, left, foot) => drawRide(surface, picture, left + across, foot + down),
          0.001 * (index + 1),
        ),
      );
      return [...itself, ...aboard];
    });
}

function isNear(ride: Built, { left, top, right, bottom }: View) {
  const [x, y] = pkP(...middleOf(ride));
  const wide = wideOf(ride);
  return x + wide > left && x - wide < right && y + wide / 2 > top && y - MAX_HEIGHT < bottom;
}
