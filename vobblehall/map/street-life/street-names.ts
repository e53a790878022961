import { slot } from '../../core/slot.ts';
import { isHidden } from '../buildings/occlusion.ts';
import { UPRIGHT } from '../frame/layers.ts';
import { drawLabel, type Label } from '../labels/labels.ts';
import { nameStyle, v3NameCol } from '../labels/owner-names.ts';
import { myKey } from '../plots/identity.ts';
import { v5ShowProfile } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { GP } from '../view/projection.ts';
import { isVisible, type View } from '../view/view.ts';
import { presence } from './car-pictures.ts';
import { placeOf } from './driving.ts';
import { wPos } from './walking.ts';

export const isVip = slot((_handle: string) => false);

/** The zoom from which the names of car owners, and of people, are shown. */
const CARS = 0.7;
const PEOPLE = 1.1;
/** The boxes behind names. VIPs have a golden one. */
const GOLD = 'rgba(245,197,66,.95)';
const GOLD_INK = '#3a2600';
const OWN_VEHICLE_COLOUR = 'rgba(232,65,66,.9)';
const OTHERS_COLOUR = 'rgba(0,0,0,.55)';

/** Shows the names of players above them and their cars, in the style that they have chosen. */
export function install() {
  UPRIGHT.ownerNames.after('names in the streets', (surface, view) => {
    if (ZEZO.nolab || view.zoom < CARS) return;
    if (view.zoom >= PEOPLE)
      for (const walker of ZEZO.walkers ?? [])
        drawPlayerName(surface, view, walker.who, wPos(walker), 17, OTHERS_COLOUR);
    for (const car of ZEZO.cars ?? [])
      if (car.who && presence(car)) drawPlayerName(surface, view, car.who, placeOf(car), 13);
  });
}

/** Shows a player's name above something that is `height` pixels high. */
export function drawPlayerName(
  surface: CanvasRenderingContext2D,
  view: View,
  handle: string,
  place: readonly [x: number, y: number],
  height: number,
  ownColour = OWN_VEHICLE_COLOUR,
) {
  const [x, y] = GP(...place);
  if (isVisible(view, x, y) && !isHidden(...place))
    drawLabel(surface, signOf(handle, ownColour), x, y - height);
}

export function signOf(handle: string, ownColour = OTHERS_COLOUR): Label {
  const { before = '', box, dot } = nameStyle({ handle });
  const isGold = isVip(handle);
  const plain = handle.toLowerCase() === myKey() ? ownColour : OTHERS_COLOUR;
  return {
    text: `${before}${handle}`,
    names: handle,
    open: () => v5ShowProfile(handle),
    font: '700 9.6px "DM Sans", sans-serif',
    ...(dot && box ? { dot, box } : { box: isGold ? GOLD : plain }),
    ink: (...place) => (isGold && !dot ? GOLD_INK : v3NameCol(handle, ...place)),
  };
}
