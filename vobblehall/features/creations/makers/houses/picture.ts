/*
 * Draws a house design as a picture of fixed size. The bounds of the built cells give the size on
 * the screen, from which the scale and the shift follow, so that small and large houses both fill
 * the picture.
 */
import { type HouseDesign, SIDE, storeysOf } from '../../../../../records/houses/house-design.ts';
import { DAYENV, inLight } from '../../../../map/light/light.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import { drawLot } from '../../../houses/builder/window/lot.ts';
import { at, STOREY } from '../../../houses/drawing/grid.ts';
import { lkHouse } from '../../../houses/drawing/house.ts';

const [WIDTH, HEIGHT] = [640, 480];
/** Pixels above the walls for the roof. */
const ROOF = 60;
const LAWN = '#97cf66';

export function pictureOfHouse(design: HouseDesign) {
  const picture = document.createElement('canvas');
  Object.assign(picture, { width: WIDTH, height: HEIGHT });
  const surface = picture.getContext('2d');
  if (!surface) return picture;
  surface.fillStyle = LAWN;
  surface.fillRect(0, 0, WIDTH, HEIGHT);
  const [left, far, right, near] = builtBounds(design);
  const above = STOREY * storeysOf(design).length + ROOF;
  // The view is diagonal, so both sides add to the width and to the height: 10 by 6 cells are 8 TW
  // wide and 8 TH high.
  const [width, height] = [((right - left + near - far) * TW) / 2, ((right - left + near - far) * TH) / 2];
  const scale = Math.min((0.92 * WIDTH) / width, (0.92 * HEIGHT) / (height + above));
  const [x, y] = at((left + right) / 2, (far + near) / 2);
  // The centre is moved up by half of the storeys and the roof, so they are centred along with the
  // ground.
  surface.setTransform(scale, 0, 0, scale, WIDTH / 2 - scale * x, HEIGHT / 2 - scale * (y - above / 2));
  inLight(DAYENV, () => {
    drawLot(surface);
    lkHouse(surface, design);
  });
  return picture;
}

/** The bounds of everything on the lot, in cells. */
function builtBounds(design: HouseDesign) {
  const parts = storeysOf(design).flatMap(({ w = [], f = [], g = [] }) => [...w, ...f, ...g]);
  // An empty design shows the whole lot. Math.min without values would give Infinity.
  if (!parts.length) return [0, 0, SIDE, SIDE] as const;
  const [across, along] = [parts.map(([x]) => x), parts.map(([, y]) => y)];
  return [Math.min(...across), Math.min(...along), Math.max(...across) + 1, Math.max(...along) + 1] as const;
}
