/*
 * Turns a voxel model into a canvas picture of shaded cubes, and lists the painted faces on
 * request. The view from modelView gives the projection, and the inner functions of a call share
 * it along with the palette, the lit panes and the surface. The ground shadow comes first, then
 * the cells from back to front, so that nearer faces simply cover farther ones. Models with glass
 * take an extra pass before that.
 */
import { type VoxelModel, vxRGB } from '../../../../records/creations/voxels.ts';
import { newSurface, type Surface } from '../../../map/shapes/paint.ts';
import { type BlockLook, drawHighlights, paintFace } from './block-faces.ts';
import { CELL_HEIGHT, type ModelView, modelView, type ViewOptions } from './model-view.ts';
import { litPanes } from './panes.ts';
import { pictureOf, type VoxelFace, type VoxelPicture } from './picture.ts';

interface BlockOptions extends ViewOptions {
  /** Also returns the visible faces, to find the one under the pointer. */
  pick?: boolean;
}

type Point = [x: number, y: number];
type Point3D = [x: number, y: number, z: number];

const GOLD = '#e8b923';
const EAST = [1, 0, 0] as const;
const SOUTH = [0, 1, 0] as const;
const TOP = [0, 0, 1] as const;

/** Draws a model as blocks, synchronously. */
export function vxRender(model: VoxelModel, options: BlockOptions = {}): VoxelPicture {
  const { night = false, shadow = true, pick = false } = options;
  const view = modelView(model, options);
  const { a, O, VX, VY, og } = view;
  const surface = newSurface(view.width, view.height);
  const pairs = model.p.map((pair) => {
    const [colour = '', material = 'matte'] = pair ?? [];
    return pair && { colour: vxRGB(material === 'gold' ? GOLD : colour), material };
  });
  const lit = litPanes(model);
  const faces: VoxelFace[] = [];

  // Takes rotated coordinates but returns an index into the unrotated data. Outside the model it
  // gives -1, for which valueAt falls back to 0, so sides at the border count as exposed.
  function cellAt(vx: number, vy: number, z: number) {
    if (vx < 0 || vy < 0 || z < 0 || vx >= VX || vy >= VY || z >= model.Z) return -1;
    const [x, y] = og(vx, vy);
    return (z * model.Y + y) * model.X + x;
  }
  const valueAt = (vx: number, vy: number, z: number) => model.d[cellAt(vx, vy, z)] ?? 0;
  const isGlass = (value: number) => pairs[value]?.material === 'glass';
  const filled = (...places: Point3D[]) => places.filter((place) => valueAt(...place)).length;
  // With a = 8, a step in x moves 8 pixels right and 4 down, one in y 8 left and 4 down, and one
  // in z 9.2 up.
  const point = (x: number, y: number, z: number): Point => [
    O[0] + (x - y) * a,
    O[1] + ((x + y) * a) / 2 - z * CELL_HEIGHT * a,
  ];

  function drawCell([x, y, z]: Point3D, onlyGlass: boolean) {
    const value = valueAt(x, y, z);
    const pair = pairs[value];
    if (!pair || (onlyGlass && !isGlass(value))) return;
    const isLit = Boolean(lit[cellAt(x, y, z)]);
    const look: BlockLook = { ...pair, a, isNight: night, isLit, isBacking: onlyGlass, place: [x, y, z] };
    // A side shows when its neighbour is empty, or is glass in front of something solid. Sides
    // between two glass cells stay hidden.
    const isOpen = (...place: Point3D) => {
      const other = valueAt(...place);
      return !other || (isGlass(other) && !isGlass(value));
    };
    // Sides get darker towards the ground: the factor is about 0.87 at z = 0 and reaches 1 at z =
    // 5.
    const side = 0.84 + 0.16 * Math.min(1, (z + 1) / 6);
    const paint = (n: VoxelFace['n'], light: number, ...p: Point[]) => {
      // Compares by identity, so a top must be passed as the TOP constant itself.
      paintFace(surface, look, p, light, n === TOP);
      if (pick && !onlyGlass) faces.push({ p, v: [x, y, z], n });
    };
    const [east, south, up] = [x + 1, y + 1, z + 1];
    if (isOpen(east, y, z)) {
      const free = 1 - 0.07 * filled([east, y, up], [east, y - 1, z], [east, south, z]);
      const corners = [point(east, y, z), point(east, south, z), point(east, south, up), point(east, y, up)];
      paint(EAST, 0.7 * free * side, ...corners);
    }
    if (isOpen(x, south, z)) {
      const free = 1 - 0.07 * filled([x, south, up], [x - 1, south, z], [east, south, z]);
      const corners = [
        point(x, south, z),
        point(east, south, z),
        point(east, south, up),
        point(x, south, up),
      ];
      paint(SOUTH, 0.86 * free * side, ...corners);
    }
    if (!isOpen(x, y, up)) return;
    const free = 1 - 0.065 * filled([x - 1, y, up], [east, y, up], [x, y - 1, up], [x, south, up]);
    const corners = [
      point(x, y, up),
      point(east, y, up),
      point(east, south, up),
      point(x, south, up),
    ] as const;
    paint(TOP, 1.02 * free, ...corners);
    if (a < 2.5 || isGlass(value)) return;
    // An edge is bright only where the top ends. A block beside it, level with this one or one
    // higher, removes it.
    const edges = [
      ...(filled([x - 1, y, z], [x - 1, y, up]) ? [] : [corners[3]]),
      ...(filled([x, y - 1, z], [x, y - 1, up]) ? [] : [corners[1]]),
    ];
    drawHighlights(surface, look, corners[0], edges);
  }

  if (shadow) drawShadow(surface, view, night, model.Z, valueAt, point);
  // Draws rooms behind the panes first, or the meadow would shine through towers and pools.
  if (pairs.some((pair) => pair?.material === 'glass'))
    fromBack(view, model.Z, (place) => drawCell(place, true));
  fromBack(view, model.Z, (place) => drawCell(place, false));
  return { ...pictureOf(surface, view, false), faces: pick ? faces : null };
}

/** Draws farther diagonals first, and on each the lower layers. */
function fromBack({ VX, VY }: ModelView, Z: number, draw: (place: Point3D) => void) {
  // The diagonal is x + y + z, and only blocks with a larger sum can cover a block. The bounds of
  // x keep y between 0 and VY - 1: with VX = VY = 2, diagonal 2 and z = 0, only x = 1 remains,
  // with y = 1.
  for (let diagonal = 0; diagonal <= VX + VY + Z; diagonal++)
    for (let z = 0; z < Z; z++)
      for (let x = Math.max(0, diagonal - z - VY + 1); x < VX && x <= diagonal - z; x++)
        draw([x, diagonal - z - x, z]);
}

function drawShadow(
  surface: Surface,
  { VX, VY }: ModelView,
  isNight: boolean,
  Z: number,
  valueAt: (...place: Point3D) => number,
  point: (...place: Point3D) => Point,
) {
  surface.fillStyle = isNight ? 'rgba(0,0,0,.35)' : 'rgba(30,20,40,.22)';
  for (let x = 0; x < VX; x++)
    for (let y = 0; y < VY; y++) {
      // Only the lowest four layers count, so a column whose first block is at z = 4 casts no
      // shadow.
      if (![0, 1, 2, 3].some((z) => z < Z && valueAt(x, y, z))) continue;
      const [left, back] = [x + 0.25, y + 0.6];
      surface.beginPath();
      for (const [across, along] of [
        [0, 0],
        [1, 0],
        [1, 1],
        [0, 1],
      ] as const)
        surface.lineTo(...point(left + across, back + along, 0));
      surface.fill();
    }
}
