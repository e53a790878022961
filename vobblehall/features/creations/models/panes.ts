import { type VoxelModel, vxGet, vxHash } from '../../../../records/creations/voxels.ts';

/** The fraction of panes that are lit at night. */
const LIT_SHARE = 0.6;
/** The maximum height of a window, in cells. Higher panes are glass walls with several rooms behind them. */
const STOREY = 5;
/** The size of such a room, in cells. */
const ROOM = 4;

const litCells = new WeakMap<VoxelModel, Uint8Array>();

/**
 * Returns for each cell whether it belongs to a pane that is lit at night. Panes are lit as a whole, and look the same
 * from every side.
 */
export function litPanes(model: VoxelModel) {
  const lit = litCells.get(model) ?? findLit(model);
  litCells.set(model, lit);
  return lit;
}

function findLit(model: VoxelModel) {
  const { X, Y, d, p } = model;
  const lit = new Uint8Array(d.length);
  const isSeen = new Uint8Array(d.length);
  const isOpen = (x: number, y: number, z: number) => !vxGet(model, x, y, z);
  // Only glass on the outside, as glass within a building would join its windows.
  const isGlass = (cell: number) => {
    if (p[d[cell] as number]?.[1] !== 'glass') return false;
    const [x, y, z] = [cell % X, Math.floor(cell / X) % Y, Math.floor(cell / (X * Y))];
    return isOpen(x - 1, y, z) || isOpen(x + 1, y, z) || isOpen(x, y - 1, z) || isOpen(x, y + 1, z);
  };
  for (let first = 0; first < d.length; first++) {
    if (isSeen[first] || !isGlass(first)) continue;
    const pane = paneFrom(first, model, isSeen, isGlass);
    const layers = pane.map((cell) => Math.floor(cell / (X * Y)));
    const isWall = Math.max(...layers) - Math.min(...layers) >= STOREY;
    for (const cell of pane) {
      const [x, y, z] = [cell % X, Math.floor(cell / X) % Y, Math.floor(cell / (X * Y))];
      const room = isWall ? [x, y, z].map((at) => Math.floor(at / ROOM)) : [];
      const [across = first % X, along = Math.floor(first / X) % Y, up = Math.floor(first / (X * Y))] = room;
      lit[cell] = Number(vxHash(across, along, up) < LIT_SHARE);
    }
  }
  return lit;
}

function paneFrom(
  first: number,
  { X, Y, Z }: VoxelModel,
  isSeen: Uint8Array,
  isGlass: (cell: number) => boolean,
) {
  const pane = [first];
  isSeen[first] = 1;
  for (const cell of pane) {
    const [x, y, z] = [cell % X, Math.floor(cell / X) % Y, Math.floor(cell / (X * Y))];
    const neighbours = [
      x > 0 && cell - 1,
      x < X - 1 && cell + 1,
      y > 0 && cell - X,
      y < Y - 1 && cell + X,
      z > 0 && cell - X * Y,
      z < Z - 1 && cell + X * Y,
    ];
    for (const other of neighbours)
      if (other !== false && !isSeen[other] && isGlass(other)) {
        isSeen[other] = 1;
        pane.push(other);
      }
  }
  return pane;
}
